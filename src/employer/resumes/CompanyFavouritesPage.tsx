import { Page } from '../../ui/Page.tsx';
import type { TalentFavouriteItem } from '../talent/records.ts';
import { ListedPerson } from './ListedPerson.tsx';
import { favouriteResumesProvider } from './lists.ts';
import { PeopleByDay } from './PeopleByDay.tsx';

/** The resumes that the company keeps. */
export const CompanyFavouritesPage = () => (
  <Page title="我收藏的简历" background="subtle">
    <PeopleByDay provider={favouriteResumesProvider} card={favouriteCard} />
  </Page>
);

const favouriteCard = (person: TalentFavouriteItem) => <ListedPerson key={person.id} person={person} />;
