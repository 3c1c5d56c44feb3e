/*
 * Shows one job of the company with its counts, text and place, and offers the actions its status
 * allows. The page watches the holder for the job's id and passes the detail to `Sections` and the
 * holder to `Actions`. Actions change the job through that holder, so the page shows the new
 * status without handling it itself. Editing happens on a page of its own.
 */
import { showJobShareSheet } from '../../jobs/pages.ts';
import { pushPage, useHolder, useRoute, useWatch } from '../../pages/index.ts';
import type { EmployerJobDetail } from '../../records/employerJobs.ts';
import type { CompanyAddress, JobRecord } from '../../records/jobs.ts';
import { joined } from '../../records/joined.ts';
import { lookupEducationLabel, lookupExperienceLabel } from '../../records/options.ts';
import { formatJobSalary } from '../../records/salaryRange.ts';
import { isWaiting } from '../../state/index.ts';
import { ActionBar, Employer, JobDescription, JobHeader, Section } from '../../subjects/jobs/jobSections.tsx';
import { jobStatusLabel, ONLINE, REJECTED } from '../../subjects/jobs/jobStatus.ts';
import { confirmed } from '../../ui/dialog.tsx';
import { Page } from '../../ui/Page.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { perform } from '../../ui/perform.ts';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import { TitleAction } from '../../ui/TitleAction.tsx';
import { ConsultantContactPage } from '../pages.ts';
import { type EmployerJobDetailNotifier, employerJobDetailProvider } from './EmployerJobDetailNotifier.ts';
import { JobEditPage } from './JobEditPage.tsx';

/** One of the company's own jobs: how it does, what it says, and what can be done with it. */
export function EmployerJobDetailPage({ jobId }: { jobId: number }) {
  const provider = employerJobDetailProvider(jobId);
  const holder = useHolder(provider);
  const { detail, status, error } = useWatch(provider);
  // Keeps the bottom bar away while the page waits. Without it, a job not yet loaded would look
  // like one that isn't there, and `Actions` would offer the consultant instead.
  const isLoading = isWaiting(status);
  return (
    <Page
      background="subtle"
      right={detail && <TitleAction icon="share" label="分享" onClick={() => showJobShareSheet(detail)} />}
      bottom={!isLoading && <Actions job={detail?.job ?? null} holder={holder} />}
    >
      <PageStateView status={status} error={error} onRetry={holder.load} of={detail?.job}>
        {(job) => <Sections job={job} address={detail?.address} company={detail?.company} />}
      </PageStateView>
    </Page>
  );
}

/**
 * City and district only. The header puts a dot between them, while the address section has them
 * follow the province directly, with the detail after them.
 */
const placeOf = (address: CompanyAddress | null, between = '') =>
  joined(between, address?.city_name, address?.area_name);

/**
 * Address and company may be missing, also as undefined, which the defaults turn into null. The
 * remark is shown only for a rejected job, as the reason for the rejection; with any other status
 * it stays hidden.
 */
const Sections = ({ job, address = null, company = null }: Partial<EmployerJobDetail> & { job: JobRecord }) => (
  <div class="pb-16">
    {job.status === REJECTED && (
      <p class="mx-12 mt-10 px-12 py-10 rounded-8 bg-accent/12 text-12 leading-[1.5] break-words">
        <span class="text-orange">驳回原因: </span>
        {job.remark}
      </p>
    )}
    <Section>
      <dl class="flex text-center divide-x divide-second">
        <Counter label="投递" count={job.resume_all} />
        <Counter label="查看" count={job.view_count} />
        <Counter label="收藏" count={job.collect_count} />
      </dl>
    </Section>
    <JobHeader
      title={job.title}
      salary={formatJobSalary(job)}
      facts={[
        ['location', placeOf(address, ' · ')],
        ['briefcase', lookupExperienceLabel(job.experience)],
        ['education', lookupEducationLabel(job.education)],
      ]}
      status={
        <span
          class={`px-4 rounded-4 border text-11 leading-[1.6] ${
            job.status === ONLINE ? 'border-current text-good' : 'border-outline text-tertiary'
          }`}
        >
          {jobStatusLabel(job.status)}
        </span>
      }
    />
    <Employer company={company} />
    <JobDescription text={job.job_desc} />
    <Section title="工作地点">
      <p class="text-15 leading-[1.6] break-words">
        {address?.province_name}
        {placeOf(address)}
        {address?.detail}
      </p>
    </Section>
  </div>
);

/**
 * The label comes first in the markup, as a description list wants it, and the reversed column
 * puts the number above it. A count that is null shows as 0.
 */
const Counter = ({ label, count }: { label: string; count: number | null }) => (
  <div class="flex-1 flex flex-col-reverse gap-4">
    <dt class="text-13 text-secondary">{label}</dt>
    <dd class="text-20 font-semibold tabular-nums">{count ?? 0}</dd>
  </div>
);

/**
 * The status decides what is offered. Without a job there is only the way to the consultant, a
 * rejected job can only be edited, an online one can be edited or taken offline, and one with any
 * other status can be edited or published again.
 */
function Actions({ job, holder }: { job: JobRecord | null; holder: EmployerJobDetailNotifier }) {
  const route = useRoute();
  // The id is optional only because this function is made before the check for a missing job; the
  // buttons that call it are shown only when there is a job.
  const edit = () => void pushPage(<JobEditPage jobId={job?.id} />);
  // Asks first, then stays on the page: once the holder has the new status, the button changes to
  // publishing again. `offline` can be passed on its own because it is an arrow function and keeps
  // its `this`.
  const takeOffline = async () => {
    if (await confirmed({ message: '确定下线该职位？' }))
      await perform(holder.offline, { running: '下线中..', done: '已下线职位' });
  };
  const publishAgain = async () => {
    // Unlike taking offline, a successful publication closes the page. If `perform` returns
    // nothing true, the page stays open and the recruiter can try again.
    if (await perform(holder.online, { running: '发布中..', done: '发布成功' })) route.close();
  };

  if (!job) {
    return (
      <button
        type="button"
        class="shrink-0 h-60 text-15 text-link active:opacity-60"
        onClick={() => void pushPage(<ConsultantContactPage />)}
      >
        联系专属招聘顾问
      </button>
    );
  }
  // Must come before the general case below, which would offer to publish a rejected job again
  // without any change to it.
  if (job.status === REJECTED) {
    return (
      <ActionBar>
        <ThemedButton label="重新编辑发布" onClick={edit} />
      </ActionBar>
    );
  }
  return (
    <ActionBar>
      <ThemedButton kind="outlined" label="编辑" onClick={edit} />
      {job.status === ONLINE ? (
        <ThemedButton label="下线该职位" onClick={takeOffline} />
      ) : (
        <ThemedButton label="再次发布" onClick={publishAgain} />
      )}
    </ActionBar>
  );
}
