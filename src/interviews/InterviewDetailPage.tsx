/*
 * Shows one interview and offers what its status allows: an open invitation can be cancelled or
 * changed, a renewable one sent again, and other statuses bring no buttons. What is shown comes
 * from the provider for this id, and the holder behind it does the loading and the cancelling.
 * Changing and inviting again happen on pages pushed on top of this one.
 */
import { ResumeViewPage } from '../employer/pages.ts';
import { pushPage, useHolder, useWatch } from '../pages/index.ts';
import { candidateImUid } from '../records/imAccounts.ts';
import { showAppDialog } from '../ui/dialog.tsx';
import { Icon } from '../ui/Icon.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { perform } from '../ui/perform.ts';
import { ThemedButton } from '../ui/ThemedButton.tsx';
import { interviewDetailProvider } from './details.ts';
import { InterviewFacts, InterviewFrame, PeerCard } from './frame.tsx';
import { EditInterviewInvitationPage, SendInterviewInvitationPage } from './invitationPages.tsx';
import { InterviewStatus } from './records.ts';

/** One interview, as the recruiter sees it. */
export function InterviewDetailPage({ interviewId }: { interviewId: number }) {
  const provider = interviewDetailProvider(interviewId);
  const holder = useHolder(provider);
  const { data, status, error } = useWatch(provider);
  const interview = data?.interview;

  // Opens the question only; the call is made once the recruiter confirms.
  const askToCancel = () =>
    showAppDialog({
      title: '取消与求职者的面试？',
      message: '取消面试后，求职者将不会收到面试邀请',
      cancelText: '我再想想',
      confirmText: '立即取消',
      // The outcome is read from holder.state, because the interview above belongs to the render
      // that opened the dialog and would still say invited. If the call fails and the status stays
      // invited, the dialog remains open for another try.
      onConfirm: async (close) => {
        await perform(holder.cancel, { running: '正在取消...', done: '取消成功' });
        // It may have been answered meanwhile: then there is nothing left to ask.
        if (holder.state.data?.interview?.status !== InterviewStatus.invited) close();
      },
    });
  // Passes on the name, the résumé and the job, but not the id of this interview.
  const inviteAgain = () =>
    void pushPage(
      <SendInterviewInvitationPage
        candidateName={interview?.real_name ?? ''}
        resumeId={interview?.resume_id ?? null}
        jobId={interview?.job_id ?? null}
      />,
    );

  // Both a cancelled and a declined interview have this status, so either can be followed by a new
  // invitation. Until the data is there the comparison is false and no button appears.
  const bottom = interview?.status === InterviewStatus.renewable && (
    <ThemedButton kind="outlined" label="重新邀约" onClick={inviteAgain} />
  );
  const pending = interview?.status === InterviewStatus.invited && (
    <>
      <ThemedButton kind="outlined" label="取消面试" onClick={askToCancel} />
      <ThemedButton
        label="修改面试"
        onClick={() => void pushPage(<EditInterviewInvitationPage interview={interview} />)}
      />
    </>
  );
  // Heading and buttons sit outside PageStateView and must cope with an interview that isn't
  // loaded yet. Inside it, the parameter of the same name hides the outer variable and is there
  // for certain.
  return (
    <InterviewFrame
      heading={interview?.status_label}
      bottom={(bottom || pending) && <div class="px-15 py-10 flex justify-end gap-10">{bottom || pending}</div>}
    >
      <PageStateView status={status} error={error} onRetry={holder.load} of={interview}>
        {(interview) => (
          <>
            <PeerCard
              avatar={interview.avatar}
              name={interview.real_name}
              mobile={data?.user?.mobile}
              peerUid={candidateImUid(data?.user?.id ?? 0)}
            >
              <button
                type="button"
                class="max-w-full min-h-44 flex items-center gap-4 active:opacity-60"
                onClick={() => void pushPage(<ResumeViewPage resumeId={interview.resume_id ?? 0} />)}
              >
                <span class="truncate text-16 font-semibold">{interview.real_name}</span>
                <Icon name="chevronRight" size={16} class="text-tertiary" />
              </button>
            </PeerCard>
            <InterviewFacts interview={interview} />
          </>
        )}
      </PageStateView>
    </InterviewFrame>
  );
}
