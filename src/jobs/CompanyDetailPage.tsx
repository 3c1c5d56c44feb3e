/*
 * Draws an employer's page: a card about it that scrolls away, a pinned row of categories, and the
 * list of its jobs. The parts are given the employer's id and look up the same provider with it,
 * so each watches just what it shows. Tapping a category restarts the list through the holder, the
 * star changes the favourite mark, and a job opens its own page.
 */
import { useState } from 'preact/hooks';
import { pushPage, useHolder, useWatch } from '../pages/index.ts';
import { shortened } from '../records/characters.ts';
import { companyNatureLabel, companyScaleLabel, hospitalLevelLabel } from '../records/options.ts';
import type { Company } from '../subjects/company/records.ts';
import { JobImpressionTracker } from '../subjects/jobs/JobImpressionTracker.tsx';
import { GradientBackground } from '../ui/GradientBackground.tsx';
import { InfoLine } from '../ui/InfoLine.tsx';
import { NestedHeaderScrollView } from '../ui/NestedHeaderScrollView.tsx';
import { Avatar } from '../ui/NetworkImage.tsx';
import { Page } from '../ui/Page.tsx';
import { PagedListView } from '../ui/PagedListView.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { SmallTagBadge } from '../ui/SmallTagBadge.tsx';
import { TextTag } from '../ui/TextTag.tsx';
import { ALL_CATEGORIES, companyDetailProvider } from './CompanyDetailNotifier.ts';
import type { CompanyInfo, CompanyJobItem } from './companyRecords.ts';
import { FavouriteAction } from './FavouriteAction.tsx';
import { JobDetailPage } from './pages.ts';

/** An employer as candidates see it: who it is, and whom it looks for. */
export function CompanyDetailPage({ companyId }: { companyId: number }) {
  const provider = companyDetailProvider(companyId);
  // Trying again goes through the list, because its first page is what brings the employer while
  // that is missing.
  const { renew } = useHolder(provider).pages;
  // Takes only what the frame needs. The chosen category and the jobs are watched further down, by
  // the parts that draw them.
  const { data, status, error } = useWatch(provider, ({ data, status, error }) => ({ data, status, error }));
  return (
    <GradientBackground variant={1}>
      <Page title="单位详情" background="none" right={data && <Favourite companyId={companyId} />}>
        <PageStateView status={status} error={error} onRetry={renew} of={data}>
          {(info) => (
            <NestedHeaderScrollView
              header={<About company={info.company} />}
              pinned={<JobsHeader companyId={companyId} info={info} />}
            >
              <Jobs companyId={companyId} />
            </NestedHeaderScrollView>
          )}
        </PageStateView>
      </Page>
    </GradientBackground>
  );
}

/**
 * Put in the title bar only once the employer is loaded, so there is something to mark by the time
 * it can be tapped.
 */
function Favourite({ companyId }: { companyId: number }) {
  const provider = companyDetailProvider(companyId);
  const company = useHolder(provider);
  // The mark is the mere presence of a collection; its id plays no part here, so one without an id
  // still fills the star.
  const isFavourite = useWatch(provider, ({ data }) => Boolean(data?.collection));
  return <FavouriteAction isFavourite={isFavourite} add={company.favourite} remove={company.unfavourite} />;
}

/**
 * The reply may lack the company itself. The headings then stand over empty text, and the page
 * still shows the jobs.
 */
const About = ({ company }: { company: Company | null }) => {
  const labels = [
    companyNatureLabel(company?.company_category),
    hospitalLevelLabel(company?.hospital_level),
    companyScaleLabel(company?.company_size),
  ];
  return (
    <div class="mx-12 mt-10 mb-12 p-15 rounded-12 bg-surface dark:bg-second">
      <div class="flex items-center gap-12">
        <Avatar src={company?.logo} name={company?.short_name} size={60} />
        <div class="flex-1 min-w-0">
          <h2 class="text-18 font-semibold leading-[1.35] break-words">{company?.short_name}</h2>
          <InfoLine texts={labels} class="mt-6 text-13" />
        </div>
      </div>
      <h3 class="mt-20 mb-8 text-16 font-semibold">单位简介</h3>
      <Introduction text={company?.company_desc ?? ''} />
      <h3 class="mt-20 mb-8 text-16 font-semibold">单位地址</h3>
      <p class="text-14 leading-[1.5] text-secondary break-words select-text">{company?.address}</p>
    </div>
  );
};

/**
 * The length limit handed to shortened for an introduction that hasn't been opened.
 */
const SHORT = 200;

/**
 * Shows the beginning of a long text with a button for the rest. Opening it is one way: nothing
 * here folds the text again, short of the component being mounted anew.
 */
function Introduction({ text }: { text: string }) {
  const [expanded, setExpanded] = useState(false);
  const beginning = shortened(text, SHORT, '...');
  // A text that comes back from shortened unchanged had nothing cut off, so it counts as whole and
  // gets no button. One that was cut differs from the original and keeps the button until it is
  // tapped.
  const isWhole = expanded || beginning === text;
  return (
    <p class="text-14 leading-[1.6] text-secondary whitespace-pre-line break-words">
      {isWhole ? text : beginning}
      {!isWhole && (
        <button type="button" class="-my-12 py-12 px-4 text-12 font-medium text-link" onClick={() => setExpanded(true)}>
          查看更多
        </button>
      )}
    </p>
  );
}

/**
 * The title and the categories above the jobs. The total comes from the employer's record, not
 * from the list below, so it stays the same when another category is chosen.
 */
function JobsHeader({ companyId, info }: { companyId: number; info: CompanyInfo }) {
  const provider = companyDetailProvider(companyId);
  const { selectCategory } = useHolder(provider);
  const chosen = useWatch(provider, ({ category }) => category);
  // Shaped like a category from the server so that it can lead the row and be drawn by the same
  // code. With a jobs_count of 12 it reads '全部 (12)'; a count of 0 or null leaves the brackets
  // out.
  const all = { name: '全部', id: ALL_CATEGORIES, count: info.jobs_count };
  return (
    <div class="pt-15 pb-10 rounded-t-12 bg-surface">
      <h3 class="px-15 text-16 font-semibold">热招职位 · {info.jobs_count ?? 0}</h3>
      {info.categories && (
        <div class="mt-6 py-6 px-15 flex gap-8 overflow-x-auto no-scrollbar">
          {[all, ...info.categories].map(({ name, id, count }) => (
            <button
              key={id}
              type="button"
              aria-pressed={id === chosen}
              class={`thumb shrink-0 min-h-32 px-10 rounded-4 border text-13 ${
                id === chosen ? 'border-brand/40 bg-tint font-semibold text-link' : 'border-outline text-secondary'
              }`}
              onClick={() => void selectCategory(id ?? ALL_CATEGORIES)}
            >
              {name} {count ? `(${count})` : ''}
            </button>
          ))}
        </div>
      )}
    </div>
  );
}

/**
 * Uses the same provider as the header, which is why a category chosen there changes the jobs
 * listed here.
 */
const Jobs = ({ companyId }: { companyId: number }) => (
  <PagedListView provider={companyDetailProvider(companyId)} class="min-h-full bg-surface">
    {(job) => <JobItem key={job.job_id} job={job} />}
  </PagedListView>
);

/**
 * One job in the list, wrapped so that its being seen is reported with this page as the source. A
 * job without an id is still drawn, but a tap on it does nothing. Only a quick of exactly 1 brings
 * the urgent badge.
 */
const JobItem = ({ job }: { job: CompanyJobItem }) => (
  <JobImpressionTracker
    jobId={job.job_id}
    extraProperties={{ source: 'company_detail', position: 'company_job_list', is_ad: 0 }}
  >
    <button
      type="button"
      class="w-full p-15 border-b-[0.5px] border-second text-left active:bg-second"
      onClick={() => job.job_id && void pushPage(<JobDetailPage jobId={job.job_id} />)}
    >
      <span class="flex items-baseline text-16 font-semibold leading-[1.4]">
        <span class="flex-1 min-w-0 line-clamp-2 break-words">
          {job.quick === 1 && <SmallTagBadge text="急" />} {job.job_name}
        </span>
        <span class="shrink-0 ml-4 text-urgent">{job.job_salary}</span>
      </span>
      <span class="mt-8 flex flex-wrap gap-8">
        <TextTag text={job.job_city} />
        <TextTag text={job.experience} />
        <TextTag text={job.education} />
      </span>
    </button>
  </JobImpressionTracker>
);
