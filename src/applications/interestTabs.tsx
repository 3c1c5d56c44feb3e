/*
 * Draws two tabs that have the same build: the tab's own entries on top, and recommended jobs
 * below that load page by page. The own entries are passed as children into the header of a
 * PagedListView, whose items are the recommended jobs. One provider therefore feeds both halves,
 * and scrolling on only makes the lower half longer.
 */
import type { ComponentChildren } from 'preact';
import { hasLoaded, type PagedSource } from '../net/index.ts';
import { useWatch } from '../pages/index.ts';
import type { JobListItem } from '../records/jobs.ts';
import { joined } from '../records/joined.ts';
import { SwitchTabEvent } from '../state/events.ts';
import { EventBus } from '../state/index.ts';
import type { SavedJobItem } from '../subjects/applications/records.ts';
import { JobCard } from '../subjects/jobs/JobCard.tsx';
import { LooksByDay } from '../subjects/jobs/JobViewTrendChart.tsx';
import { RecommendationHeading } from '../subjects/jobs/RecommendationHeading.tsx';
import { RecordJobCard } from '../subjects/jobs/RecordJobCard.tsx';
import { NetworkImage } from '../ui/NetworkImage.tsx';
import { NothingYet } from '../ui/NothingYet.tsx';
import { PagedListView } from '../ui/PagedListView.tsx';
import { SmallTagBadge } from '../ui/SmallTagBadge.tsx';
import { TextTag } from '../ui/TextTag.tsx';
import { interestedCompaniesProvider, viewedMeProvider } from './interactions.ts';
import type { InterestedCompany } from './records.ts';

/** The employers that keep the candidate's resume. */
export function InterestedCompaniesTab() {
  // Only the companies are read here; the jobs of the same state reach the list through the
  // provider. An empty array puts a note in their place, and the recommendations still follow
  // below it.
  const { companies } = useWatch(interestedCompaniesProvider);
  return (
    <AboveRecommendedJobs provider={interestedCompaniesProvider}>
      {companies.map((company, index) => (
        <InterestedCompanyCard key={company.id ?? index} company={company} />
      ))}
      {companies.length === 0 && (
        <NothingYet
          title="还没有单位对你感兴趣哦~"
          note="快去主动联系单位吧"
          action={{ label: '找职位', run: () => EventBus.fire(new SwitchTabEvent(0)) }}
        />
      )}
    </AboveRecommendedJobs>
  );
}

/** The recruiters who looked at the resume, each by the job that they look for somebody for. */
export function ViewedMeTab() {
  // The daily numbers and the viewers come with the first page, so they change on a refresh and
  // not while more jobs are loaded.
  const { views, stat } = useWatch(viewedMeProvider);
  return (
    <AboveRecommendedJobs provider={viewedMeProvider}>
      <LooksByDay title="简历被查看" stat={stat} />
      {views.map((job, index) => (
        <ViewerJobCard key={job.id ?? index} job={job} />
      ))}
    </AboveRecommendedJobs>
  );
}

/**
 * The provider is typed by its paged items, the recommended jobs. That lets one component serve
 * both tabs although their states differ.
 */
interface Props {
  provider: PagedSource<JobListItem>;
  children: ComponentChildren;
}

/** What a tab has of its own, and recommended jobs that go on below it. */
function AboveRecommendedJobs({ provider, children }: Props) {
  // Holds the header back until the provider has loaded. Otherwise the note that no employer is
  // interested would show before the answer is known. `empty` is null because the header already
  // has something to say when there are no jobs.
  const isLoaded = useWatch(provider, hasLoaded);
  return (
    <PagedListView
      provider={provider}
      header={
        isLoaded && (
          <>
            {children}
            <RecommendationHeading>热门职位推荐</RecommendationHeading>
          </>
        )
      }
      empty={null}
    >
      {(job, index) => <JobCard key={job.id ?? index} job={job} />}
    </PagedListView>
  );
}

/**
 * Fields that may be missing are tested first, so no empty picture or paragraph is left behind.
 * The job count uses a ternary with null because `0 && …` would print the 0.
 */
const InterestedCompanyCard = ({ company }: { company: InterestedCompany }) => (
  <article class="mx-12 mt-10 p-15 flex gap-12 rounded-12 bg-surface">
    {company.logo && <NetworkImage src={company.logo} class="size-50 rounded-8" />}
    <div class="flex-1 min-w-0">
      <h3 class="flex items-start gap-8 text-16 font-semibold leading-[1.3]">
        <span class="flex-1 min-w-0 break-words">{company.title}</span>
        <SmallTagBadge text="New" />
      </h3>
      <p class="mt-8 flex flex-wrap gap-6">
        <TextTag text={joined(' ', company.city_name, company.area_name)} />
        <TextTag text={company.company_category} />
        <TextTag text={company.hospital_level} />
        <TextTag text={company.company_size} />
      </p>
      {company.benefit && <p class="mt-8 text-12 text-tertiary line-clamp-2">{company.benefit.join(',')}</p>}
      <p class="mt-8 flex flex-wrap items-baseline gap-x-8">
        {company.job_count ? <span class="text-13 text-link">{company.job_count}个在招职位</span> : null}
        <time class="ml-auto text-12 text-tertiary">{company.create_time}</time>
      </p>
    </div>
  </article>
);

/**
 * Only status 1 counts as recruiting; any other value, or none, does not. The aside names the area
 * and township when there is a township, and just the city otherwise.
 */
const ViewerJobCard = ({ job }: { job: SavedJobItem }) => (
  <RecordJobCard
    job={job}
    isRecruiting={job.status === 1}
    aside={job.township ? joined(' ', job.area_name, job.township) : job.city_name}
    note="查看了你"
  />
);
