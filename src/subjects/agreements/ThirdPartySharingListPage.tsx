import { DocumentPage } from './DocumentPage.tsx';
import thirdPartySharingList from './thirdPartySharingList.md?raw';

/** Its links are there to be read and copied: nothing leads out of the app. */
export const ThirdPartySharingListPage = () => (
  <DocumentPage
    title="岚岫通第三方共享清单"
    text={thirdPartySharingList}
    onLink={(text, target) => console.log(`onTapLink ${text} ${target}`)}
  />
);
