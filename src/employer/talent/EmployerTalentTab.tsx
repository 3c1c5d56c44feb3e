/*
 * Lays out the recruiter's home as one tab per online job, or a prompt to post one when there are
 * none. The jobs come from a shared provider that is loaded again on each resume. Within the tabs
 * a single index drives the tab bar, the swiped pages and the job picker, and all three change it
 * through the same function.
 */
import { useRef, useState } from 'preact/hooks';
import { pushPage, pushSlideUpRoute, useHolder, useResumed, useWatch } from '../../pages/index.ts';
import type { EmployerJobBrief } from '../../records/employerJobs.ts';
import { educationLevelLabel, lookupExperienceLabel } from '../../records/options.ts';
import { formatJobSalary } from '../../records/salaryRange.ts';
import { myCompanyIndexProvider } from '../../subjects/company/myCompanyIndex.ts';
import { onlineJobsProvider } from '../../subjects/jobs/onlineJobs.ts';
import { AppTabBar, type FollowTabs } from '../../ui/AppTabBar.tsx';
import { CommonTitleBar } from '../../ui/CommonTitleBar.tsx';
import { Icon, type IconName } from '../../ui/Icon.tsx';
import { KeepAliveTabs } from '../../ui/KeepAliveTabs.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { EmptyPicture } from '../../ui/placeholderPictures.tsx';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import { ThemedStatusBar } from '../../ui/ThemedStatusBar.tsx';
import { hideLoading, showCustomToast } from '../../ui/toast.tsx';
import { ChatJobPickerPage, JobManagementPage } from '../pages.ts';
import { EmployerHomeTalentTab } from './EmployerHomeTalentTab.tsx';

/** The recruiter's home: candidates for each of the company's online jobs. */
export function EmployerTalentTab() {
  const online = useHolder(onlineJobsProvider);
  const company = useHolder(myCompanyIndexProvider);
  // The jobs decide first: while some are known the tabs stay, whatever the status or error of a
  // later load. Status and error matter only when the list is empty.
  const { jobs, status, error } = useWatch(onlineJobsProvider);
  useResumed(() => {
    company.reloadOnResume();
    // Colleagues change the company's jobs too.
    void online.load();
  });
  // The key joins the ids, as in "4,9". A job added, removed or moved makes a new key and so a new
  // `JobTabs` at index 0; without it the old index could point past the end of a shorter list. A
  // changed title alone keeps the key and the chosen tab.
  return (
    <ThemedStatusBar>
      <div class="h-full pt-safe flex flex-col bg-surface">
        {jobs.length > 0 ? (
          // Other jobs begin at the first one again.
          <JobTabs key={jobs.map(({ id }) => id).join()} jobs={jobs} />
        ) : (
          <>
            <CommonTitleBar title="岚岫通" leading={null} showDivider={false} />
            <div class="flex-1 min-h-0">
              <PageStateView status={status} error={error} onRetry={online.load} empty={<NoJobs />} />
            </div>
          </>
        )}
      </div>
    </ThemedStatusBar>
  );
}

/**
 * Passed as the empty view of `PageStateView`, which is also given the status and error to tell
 * the cases apart.
 */
const NoJobs = () => (
  <div class="h-full px-30 flex flex-col items-center justify-center text-center">
    <EmptyPicture />
    <ThemedButton label="发布职位" class="mt-24 px-40" onClick={() => void pushPage(<JobManagementPage />)} />
    <p class="mt-16 text-13 text-tertiary">发布职位后，将为您匹配推荐人才！</p>
  </div>
);

function JobTabs({ jobs }: { jobs: readonly EmployerJobBrief[] }) {
  const [index, setIndex] = useState(0);
  // Carries the position of a swipe from the pages to the tab bar without rendering this component
  // for each move. It is null at first, hence the optional call in `onMove`.
  const follow = useRef<FollowTabs>(null);
  // Taps, swipes and the picker all end here. Choosing the current tab again returns early, so the
  // job's summary is not shown a second time.
  const select = (next: number) => {
    if (next === index) return;
    setIndex(next);
    // Takes away a loading sign before the summary is shown.
    hideLoading();
    showCustomToast(<JobSummary job={jobs[next]!} />);
  };
  // The picker gives back a job, which is looked up by id because the tabs work with places.
  // Nothing happens when the picker is closed without a choice, or when the job is not among these
  // tabs and `findIndex` gives -1.
  const chooseJob = async () => {
    const chosen = await pushSlideUpRoute<EmployerJobBrief>(<ChatJobPickerPage />);
    const place = jobs.findIndex(({ id }) => id === chosen?.id);
    if (chosen && place >= 0) select(place);
  };
  return (
    <>
      <div class="shrink-0 pr-4 flex items-center">
        <div class="flex-1 min-w-0">
          <AppTabBar
            tabs={jobs.map(({ id, title }) => (
              <span key={id} class="block max-w-200 truncate">
                {title}
              </span>
            ))}
            index={index}
            onTap={select}
            follow={follow}
            indicatorClass={null}
          />
        </div>
        <BarButton icon="list" label="选择职位" onClick={chooseJob} />
        <BarButton icon="briefcase" label="职位管理" onClick={() => pushPage(<JobManagementPage />)} />
      </div>
      <div class="flex-1 min-h-0">
        <KeepAliveTabs
          index={index}
          onIndexChange={select}
          onMove={(place) => follow.current?.(place)}
          count={jobs.length}
        >
          {(i) => <EmployerHomeTalentTab job={jobs[i]!} />}
        </KeepAliveTabs>
      </div>
    </>
  );
}

/**
 * The icon has no visible text, so the label is there for screen readers.
 */
const BarButton = ({ icon, label, onClick }: { icon: IconName; label: string; onClick: () => unknown }) => (
  <button
    type="button"
    aria-label={label}
    class="shrink-0 size-44 grid place-items-center active:opacity-40"
    onClick={onClick}
  >
    <Icon name={icon} size={20} />
  </button>
);

/** Says for a moment which job's candidates these are. */
const JobSummary = ({ job }: { job: EmployerJobBrief }) => (
  <div class="toast w-3/5 rounded-6 px-20 py-15 text-center">
    <b class="block text-14 font-semibold">{job.title}</b>
    <span class="block mt-12 text-12">
      {[
        job.city_name ?? '',
        educationLevelLabel(job.education),
        lookupExperienceLabel(job.experience),
        formatJobSalary(job),
      ].join('·')}
    </span>
  </div>
);
