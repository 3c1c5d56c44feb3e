/*
 * Builds the bar under a resume: a line that says how the resume came to the company, one main
 * button that depends on how far things have gone, and the chat button. `MainStep` picks that
 * button from the resume's data alone, while the context carries the controller and the job to the
 * actions. Nothing is stored here, so a new state of the resume is enough to change the bar.
 */
import { SendInterviewInvitationPage } from '../../interviews/pages.ts';
import { pushPage } from '../../pages/index.ts';
import { ActionBar } from '../../subjects/jobs/jobSections.tsx';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import { ConsultantContactPage } from '../pages.ts';
import { type ResumeContext, startChat, unlockResume } from './resumeActions.tsx';
import type { ResumeViewData } from './resumeRecords.ts';

interface Props {
  context: ResumeContext;
  data: ResumeViewData;
  /** The recruiter talks with the candidate already. */
  chatted: boolean;
}

/** What the company may do with this resume next. */
export const NextSteps = ({ context, data, chatted }: Props) => (
  <div class="shrink-0 bg-surface">
    <WhyItIsHere data={data} />
    <ActionBar>
      <MainStep context={context} data={data} />
      <ThemedButton
        class={compact}
        background="#1f8e3e"
        label={chatted ? '继续沟通' : '立即沟通'}
        onClick={() => startChat(context)}
      />
    </ActionBar>
  </div>
);

/** The longest label keeps to its line on a narrow phone. */
const compact = 'px-4! text-14!';

/**
 * Draws nothing for a resume that the company hasn't received. When there is both an application
 * and a download, the application is the one named.
 */
function WhyItIsHere({ data: { isReceived, casting, download } }: { data: ResumeViewData }) {
  const application = casting?.casting;
  if (!isReceived) return null;
  return (
    <p class="px-15 py-8 bg-tint text-12 leading-[1.5] break-words">
      {application ? (
        <>
          {application.created_at} 投递了
          <span class="text-link">【{application.job_title}】</span>职位
        </>
      ) : (
        <>{download?.created_at} 下载了该简历</>
      )}
    </p>
  );
}

/**
 * The order of the tests decides. A resume not yet received can only be bought; an interview comes
 * before the download or contact, so someone already invited gets a disabled button with the time
 * instead of a second invitation.
 */
function MainStep({ context, data }: Omit<Props, 'chatted'>) {
  const { resume, casting, download, interview, contact } = data;
  const application = casting?.casting;
  if (!data.isReceived)
    return <ThemedButton class={compact} label="下载简历（20岫贝）" onClick={() => unlockResume(context)} />;
  if (interview)
    return (
      <ThemedButton class={compact} disabled label={<TwoLines text="已邀请面试" note={interview.interview_time} />} />
    );
  if (download || contact) {
    // The job applied for goes before the one for which the page was opened: with an application
    // for job 12 on a page opened for job 7, the invitation is for 12. A 0, which stands for no
    // job, becomes null below.
    const jobId = application ? application.job_id : context.jobId;
    const invite = () =>
      pushPage(
        <SendInterviewInvitationPage
          candidateName={resume?.real_name ?? ''}
          resumeId={resume?.id ?? null}
          jobId={jobId || null}
        />,
      );
    return <ThemedButton class={compact} label="邀请面试" onClick={invite} />;
  }
  // Left for a resume that was received but has no interview, download or contact. The button
  // leads to the consultant, not to an invitation.
  return (
    <ThemedButton
      class={compact}
      background="#6b7280"
      label={<TwoLines text="会员过期后的投递" note="（开通会员操作）" />}
      onClick={() => pushPage(<ConsultantContactPage />)}
    />
  );
}

/**
 * A null note leaves the second line empty.
 */
const TwoLines = ({ text, note }: { text: string; note: string | null }) => (
  <span class="block leading-[1.25]">
    {text}
    <span class="block text-11 font-normal">{note}</span>
  </span>
);
