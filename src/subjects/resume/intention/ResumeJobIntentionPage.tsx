/*
 * Lets a candidate pick several positions or whole departments from the catalogue. Taps go to the
 * position picker's holder, which changes the unsaved positions; these come back through the
 * watched provider as chips. Saving hands them to the job intention and closes the page. Until the
 * resume is there, the catalogue isn't offered.
 */
import { useRoute, useSetUp, useWatch } from '../../../pages/index.ts';
import { CataloguePickerPage } from '../../../pickers/CataloguePickerPage.tsx';
import { PickedChips } from '../../../pickers/PickedChips.tsx';
import { tellPick } from '../../../pickers/tellPick.ts';
import { Page } from '../../../ui/Page.tsx';
import { jobIntentionProvider } from '../JobIntentionController.ts';
import { ResumeView } from '../ResumeView.tsx';
import { resumeDetailProvider } from '../resumeDetail.ts';
import {
  POSITION_LIMIT,
  positionGroupIndex,
  positionPickerProvider,
  positionSearchTextProvider,
} from './PositionPickerController.ts';
import { pickedIntentionPositionsProvider, shownIntentionPositionsProvider } from './pickedIntention.ts';

/** What a candidate wants to work as. Only "保存" hands the choice to the job intention. */
export function ResumeJobIntentionPage() {
  const route = useRoute();
  const positions = useWatch(shownIntentionPositionsProvider);
  // Forgets unsaved picks of an earlier visit, so the stored positions show first.
  useSetUp(() => pickedIntentionPositionsProvider.holder.setState(null));

  const tell = (taken: boolean) => tellPick(taken, `最多选择${POSITION_LIMIT}个`);
  const save = () => {
    // Null means untouched and skips the hand-over; an empty list is truthy, so taking away all
    // positions counts as a change.
    if (pickedIntentionPositionsProvider.read()) jobIntentionProvider.holder.setPositions(positions);
    route.close();
  };
  // Watches just whether there is a resume, not its contents. It has to stand above the early
  // return, as hooks must run in the same order on every render.
  const isKnown = useWatch(resumeDetailProvider, ({ data }) => data !== null);
  // Leaves the page to `ResumeView` while there is no resume to start from.
  if (!isKnown)
    return (
      <Page>
        <ResumeView>{() => null}</ResumeView>
      </Page>
    );
  return (
    <CataloguePickerPage
      picker={positionPickerProvider}
      searchText={positionSearchTextProvider}
      groupIndex={positionGroupIndex}
      followsScroll
      onPosition={(position) => tell(positionPickerProvider.holder.togglePosition(position))}
      onDepartment={(department) => tell(positionPickerProvider.holder.toggleDepartment(department))}
      onHit={({ position }) => tell(positionPickerProvider.holder.togglePosition(position))}
      onSave={save}
    >
      <PickedChips
        picks={positions}
        labelOf={({ name }) => name}
        limit={POSITION_LIMIT}
        onRemove={(pick) => positionPickerProvider.holder.removePick(pick)}
      />
    </CataloguePickerPage>
  );
}
