/*
 * Shows the jobs, companies and announcements that the candidate has saved, one tab for each.
 * OwnListsPage hands the index of a tab to the function inside it, which picks the view from an
 * array, so that array must keep the order of collectionTabs. Each view joins a provider from
 * favourites.ts with a card, and the paged views take care of the loading.
 */
import { showAnnouncementActions } from '../announcements/pages.ts';
import { CompanyDetailPage } from '../jobs/pages.ts';
import { pushPage } from '../pages/index.ts';
import { collectionTabs, companyNatureLabel, companyScaleLabel, hospitalLevelLabel } from '../records/options.ts';
import { AnnouncementListItem } from '../subjects/announcements/AnnouncementListItem.tsx';
import type { FavouriteCompany } from '../subjects/applications/records.ts';
import { timedJobCard } from '../subjects/jobs/RecordJobCard.tsx';
import { InfoLine } from '../ui/InfoLine.tsx';
import { Avatar } from '../ui/NetworkImage.tsx';
import { PagedDaysView } from '../ui/PagedDaysView.tsx';
import { PagedListView } from '../ui/PagedListView.tsx';
import { favouriteAnnouncementsProvider, favouriteCompaniesProvider, favouriteJobsProvider } from './favourites.ts';
import { OwnListsPage } from './OwnListsPage.tsx';

/** What the candidate has kept for later. */
export const CandidateCollectionPage = ({ tab }: { tab?: number | null }) => (
  <OwnListsPage
    title="我的收藏"
    note="当前记录仅自己可见，单位无法看到您所收藏的其他单位信息"
    tabs={collectionTabs}
    tab={tab ?? 0}
  >
    {(index) =>
      [
        <FavouriteJobsTab key="job" />,
        <FavouriteCompaniesTab key="company" />,
        <FavouriteAnnouncementsTab key="gonggao" />,
      ][index]
    }
  </OwnListsPage>
);

/**
 * Jobs go through the view by days, which takes its card as a prop; the other two tabs use the
 * plain paged list and give their card as a child function.
 */
const FavouriteJobsTab = () => <PagedDaysView provider={favouriteJobsProvider} card={timedJobCard} />;

/**
 * The position serves as key only for a company without an id; an id keeps a card tied to its
 * company when the list changes.
 */
const FavouriteCompaniesTab = () => (
  <PagedListView provider={favouriteCompaniesProvider}>
    {(company, index) => <FavouriteCompanyCard key={company.id ?? index} company={company} />}
  </PagedListView>
);

/**
 * The list item only reports the tap on "more"; the actions come from the announcements module,
 * passed in here.
 */
const FavouriteAnnouncementsTab = () => (
  <PagedListView provider={favouriteAnnouncementsProvider}>
    {(item, index) => <AnnouncementListItem key={item.id ?? index} item={item} onMore={showAnnouncementActions} />}
  </PagedListView>
);

/**
 * A company without an id still opens the detail page, with id 0. The width takes off 24px for the
 * side margins of 12 each, because a button doesn't stretch to its container by itself. The text
 * column needs min-w-0, or a long name would widen it instead of being cut off.
 */
const FavouriteCompanyCard = ({ company }: { company: FavouriteCompany }) => (
  <button
    type="button"
    class="w-[calc(100%-24px)] mx-12 mt-10 p-15 flex items-center gap-12 rounded-12 bg-surface text-left active:bg-second"
    onClick={() => void pushPage(<CompanyDetailPage companyId={company.id ?? 0} />)}
  >
    <Avatar src={company.logo} name={company.name} size={50} shape="square" />
    <span class="flex-1 min-w-0">
      <span class="block truncate text-16 font-semibold">{company.name}</span>
      <InfoLine
        class="mt-6 text-12"
        texts={[
          companyNatureLabel(company.company_category),
          hospitalLevelLabel(company.hospital_level),
          companyScaleLabel(company.company_size),
        ]}
      />
    </span>
  </button>
);
