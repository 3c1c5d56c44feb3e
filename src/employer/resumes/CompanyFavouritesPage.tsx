/*
 * Joins the provider of kept resumes, which supplies the days, to `ListedPerson`, which draws each
 * person.
 */
import { Page } from '../../ui/Page.tsx';
import { PagedDaysView } from '../../ui/PagedDaysView.tsx';
import type { TalentFavouriteItem } from '../talent/records.ts';
import { ListedPerson } from './ListedPerson.tsx';
import { favouriteResumesProvider } from './lists.ts';

/** The resumes that the company keeps. */
export const CompanyFavouritesPage = () => (
  <Page title="我收藏的简历" background="subtle">
    <PagedDaysView provider={favouriteResumesProvider} card={favouriteCard} />
  </Page>
);

/**
 * Made once at module level, so every render of the page passes the same function.
 */
const favouriteCard = (person: TalentFavouriteItem) => <ListedPerson person={person} />;
