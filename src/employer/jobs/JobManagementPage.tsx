import { useRef, useState } from 'preact/hooks';
import { pushPage } from '../../pages/index.ts';
import type { EmployerJobListItem } from '../../records/employerJobs.ts';
import { joined } from '../../records/joined.ts';
import { jobStatusFilterOptions } from '../../records/options.ts';
import { ONLINE } from '../../subjects/jobs/jobStatus.ts';
import type { FollowTabs } from '../../ui/AppTabBar.tsx';
import { KeepAliveTabs } from '../../ui/KeepAliveTabs.tsx';
import { Page } from '../../ui/Page.tsx';
import { PagedListView } from '../../ui/PagedListView.tsx';
import { PillTabBar } from '../../ui/PillTabBar.tsx';
import { PrimaryButtonBar } from '../../ui/PrimaryButtonBar.tsx';
import { EmployerJobDetailPage } from './EmployerJobDetailPage.tsx';
import { employerJobListProvider } from './EmployerJobListNotifier.ts';
import { JobEditPage } from './JobEditPage.tsx';

/** The company's jobs: all, those that look for people, and those that don't any more. */
export function JobManagementPage() {
  const [index, setIndex] = useState(0);
  const follow = useRef<FollowTabs | null>(null);
  return (
    <Page
      title="职位管理"
      background="subtle"
      bottom={<PrimaryButtonBar caption="发布新职位" onClick={() => void pushPage(<JobEditPage />)} />}
    >
      <div class="h-full flex flex-col">
        <PillTabBar
          labels={jobStatusFilterOptions.map(({ label }) => label)}
          index={index}
          onTap={setIndex}
          follow={follow}
          spread
        />
        <div class="grow min-h-0">
          <KeepAliveTabs
            index={index}
            onIndexChange={setIndex}
            count={jobStatusFilterOptions.length}
            onMove={(place) => follow.current?.(place)}
          >
            {(place) => (
              <PagedListView
                provider={employerJobListProvider(jobStatusFilterOptions[place]?.value ?? 0)}
                entryHeight={82}
                followsPagesAbove
              >
                {(job) => <ManagedJobCard key={job.id} job={job} />}
              </PagedListView>
            )}
          </KeepAliveTabs>
        </div>
      </div>
    </Page>
  );
}

function ManagedJobCard({ job }: { job: EmployerJobListItem }) {
  const isOnline = job.status === ONLINE;
  const facts = joined(' | ', job.education, job.experience, job.salary);
  return (
    <button
      type="button"
      class="block w-[calc(100%-20px)] mx-10 mt-10 px-16 py-12 rounded-8 bg-surface text-left active:bg-second"
      onClick={() => void pushPage(<EmployerJobDetailPage jobId={job.id ?? 0} />)}
    >
      <span class="flex items-center gap-12">
        <span class={`grow min-w-0 truncate text-16 font-semibold ${isOnline ? '' : 'text-tertiary'}`}>
          {job.title}
        </span>
        <span class={`shrink-0 ${isOnline ? 'text-13 text-good' : 'text-12 text-tertiary'}`}>{job.status_label}</span>
      </span>
      <span class="mt-8 flex flex-wrap items-center gap-x-12 gap-y-4 text-12">
        <span class={`grow min-w-0 flex gap-4 ${isOnline ? 'text-secondary' : 'text-tertiary'}`}>
          {job.city_name && <span class="min-w-0 truncate">{job.city_name}</span>}
          <span class="shrink-0">
            {job.city_name && facts && '| '}
            {facts}
          </span>
        </span>
        <span class="shrink-0 text-11 text-tertiary">{job.created_at}</span>
      </span>
    </button>
  );
}
