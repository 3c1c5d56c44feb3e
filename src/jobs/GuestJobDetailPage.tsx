/*
 * Shows a job to a guest, read only. The page watches one holder for the job, its status and its
 * error, and trying again calls that holder's load. The button for contacting the employer opens a
 * reminder about consent instead of a conversation.
 */
import { useHolder, useWatch } from '../pages/index.ts';
import { lookupEducationLabel, lookupExperienceLabel } from '../records/options.ts';
import { formatJobSalary } from '../records/salaryRange.ts';
import { showConsentReminder } from '../subjects/account/guestMode.ts';
import { ActionBar, Employer, JobDescription, JobHeader, nameOf } from '../subjects/jobs/jobSections.tsx';
import type { JobDetail } from '../subjects/jobs/records.ts';
import { Page } from '../ui/Page.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { ThemedButton } from '../ui/ThemedButton.tsx';
import { guestJobDetailProvider } from './GuestJobDetailNotifier.ts';
import { Recruiter } from './Recruiter.tsx';

/**
 * Stands in for the chat action, which needs the privacy policy to be accepted first.
 */
const askForConsent = () =>
  showConsentReminder('您好，求职沟通是我们的基础业务功能，需要您同意我们的隐私政策才能继续使用该服务。');

/** A job to read, for somebody who has agreed to nothing yet. */
export function GuestJobDetailPage({ jobId }: { jobId: number }) {
  const provider = guestJobDetailProvider(jobId);
  const { load } = useHolder(provider);
  // Until the job is there, the title is a general one and the bottom bar is left out.
  const { detail, status, error } = useWatch(provider);
  return (
    <Page
      title={detail?.job?.title ?? '职位详情'}
      background="subtle"
      bottom={
        detail && (
          <ActionBar>
            <ThemedButton label="立即沟通" onClick={askForConsent} />
          </ActionBar>
        )
      }
    >
      <PageStateView status={status} error={error} onRetry={load} of={detail}>
        {(job) => <Sections detail={job} />}
      </PageStateView>
    </Page>
  );
}

/**
 * Any part of the reply may be null, and each section copes with that by itself. City and area are
 * joined without a separator, so when one is missing the other stands alone, and with neither the
 * location is an empty string.
 */
const Sections = ({ detail: { job, address, company, hr } }: { detail: JobDetail }) => (
  <div class="pb-16">
    <JobHeader
      title={job?.title}
      salary={formatJobSalary(job)}
      facts={[
        ['location', `${address?.city_name ?? ''}${address?.area_name ?? ''}`],
        ['briefcase', lookupExperienceLabel(job?.experience)],
        ['education', lookupEducationLabel(job?.education)],
      ]}
    />
    <Recruiter hr={hr} unnamed="HR" line={`${nameOf(company)} · ${hr?.post ?? ''}`} />
    <JobDescription text={job?.job_desc} />
    <Employer company={company} />
  </div>
);
