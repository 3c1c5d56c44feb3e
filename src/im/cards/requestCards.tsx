/*
 * Draws the cards that ask for something, send a résumé or share a job. The three requests leave
 * their lower end to CardAnswer: a received card that still waits has buttons, any other tells its
 * outcome. A button's answer goes out through onAction with the message's id, and the card keeps
 * no state of its own, so it changes only when a message with a new state is drawn.
 */
import { CardState, customMessageState, textOf } from './CustomMessage.ts';
import { CardAnswer, type CardProps, CardText } from './cardParts.tsx';
import { MessageCardFrame } from './MessageCardFrame.tsx';

/**
 * In pixels, and the same for all cards here, so that they line up in the chat.
 */
const WIDTH = 240;

/**
 * The message's id is all that an answer carries here; the job isn't passed along.
 */
export const ResumeRequestCard = (card: CardProps) => (
  <MessageCardFrame width={WIDTH}>
    <CardText>我想要一份您的附件简历，是否同意？</CardText>
    <CardAnswer
      {...card}
      texts={{
        agreed: ['对方已同意发送附件简历', '你已同意向对方发送附件简历'],
        rejected: ['对方已拒绝发送附件简历', '你已拒绝向对方发送附件简历'],
        cancelled: '该请求已取消',
        expired: '该请求已过期',
      }}
      onAnswer={(agree) =>
        card.onAction(agree ? 'resume.request.agree' : 'resume.request.reject', { msgId: card.message.msg_id })
      }
    />
  </MessageCardFrame>
);

/**
 * The job's title is sent only with a consent: spreading false adds no key, so a refusal carries
 * just msgId and jobId.
 */
export const CastingInviteCard = (card: CardProps) => (
  <MessageCardFrame width={WIDTH}>
    <CardText>我想邀请您投递职位【{textOf(card.custom, 'jobTitle')}】，是否同意？</CardText>
    <CardAnswer
      {...card}
      texts={{
        agreed: ['对方已投递该职位', '你已投递该职位'],
        rejected: ['对方已拒绝投递该职位', '你已拒绝投递该职位'],
        cancelled: '该邀约已取消',
        expired: '该邀约已过期',
      }}
      onAnswer={(agree) =>
        card.onAction(agree ? 'casting.invite.agree' : 'casting.invite.reject', {
          msgId: card.message.msg_id,
          jobId: textOf(card.custom, 'jobId'),
          ...(agree && { jobTitle: textOf(card.custom, 'jobTitle') }),
        })
      }
    />
  </MessageCardFrame>
);

/**
 * The order here is the order on the card, and each key must be one that the tables for
 * 'interview.invite' in CustomMessage.ts produce.
 */
const lines: [label: string, key: string][] = [
  ['面试职位', 'jobTitle'],
  ['面试时间', 'time'],
  ['面试方式', 'mode'],
  ['面试地点', 'address'],
  ['备注', 'note'],
];

/**
 * The sender sees one sentence and the outcome; the details are listed only for the receiver. No
 * lifetime is set for this type, so it reads as expired only when its status says so.
 */
export const InterviewInviteCard = (card: CardProps) => (
  <MessageCardFrame width={WIDTH}>
    {card.isMine ? (
      <CardText icon="calendar">您向对方发送了一个面试邀请</CardText>
    ) : (
      <>
        <h3 class="text-16 font-semibold leading-[1.3]">面试邀请</h3>
        {lines.map(([label, key]) => {
          const value = textOf(card.custom, key);
          // Rows without a value are left out, except the job's title, whose label stays even when
          // empty.
          return (
            (value || key === 'jobTitle') && (
              <p key={key} class="mt-6 flex gap-6 text-13">
                <span class="shrink-0 text-tertiary">{label}:</span>
                <span class="min-w-0 [overflow-wrap:anywhere]">{value}</span>
              </p>
            )
          );
        })}
      </>
    )}
    <CardAnswer
      {...card}
      texts={{
        agreed: ['对方已同意面试邀请', '你已同意面试邀请'],
        rejected: ['对方已拒绝面试邀请', '你已拒绝面试邀请'],
        cancelled: '该面试邀请已取消',
        expired: '该面试邀请已过期',
      }}
      onAnswer={(agree) =>
        card.onAction(agree ? 'interview.invite.agree' : 'interview.invite.reject', {
          msgId: card.message.msg_id,
          interviewId: textOf(card.custom, 'interviewId'),
        })
      }
    />
  </MessageCardFrame>
);

/**
 * Has no buttons to agree or refuse. The lower bar is for the receiver alone, who gets either the
 * preview or a line saying that it is no longer possible.
 */
export function ResumeSentCard({ message, custom, isMine, onAction }: CardProps) {
  // Trimming serves only to detect a blank name; a real one is shown and passed on with its
  // spaces.
  const fileName = textOf(custom, 'resumeName').trim() ? textOf(custom, 'resumeName') : '附件简历';
  const url = textOf(custom, 'url').trim();
  // Needs both an address and a card that hasn't expired, which 'resume.send' does after 30 days.
  // A missing address therefore shows the same words as an expired card.
  const canPreview = url !== '' && customMessageState(message, custom) !== CardState.expired;
  const bar = 'mt-10 -mb-12 h-44 w-full border-t border-second text-14';
  return (
    <MessageCardFrame width={WIDTH}>
      <CardText icon="document">
        {isMine ? '您向对方' : '对方向您'}发送了附件简历【{fileName}】
      </CardText>
      {!isMine &&
        (canPreview ? (
          <button
            type="button"
            class={`${bar} text-link active:opacity-40`}
            onClick={() => onAction('resume.send.preview', { msgId: message.msg_id, url, fileName })}
          >
            预览简历文件
          </button>
        ) : (
          <p class={`${bar} grid place-items-center text-tertiary`}>已过期，无法预览</p>
        ))}
    </MessageCardFrame>
  );
}

export function JobShareCard({ custom, isMine, onAction }: CardProps) {
  // Without an id the frame gets no onTap and is drawn as a plain box.
  const jobId = textOf(custom, 'jobId');
  return (
    <MessageCardFrame width={WIDTH} onTap={jobId ? () => onAction('job.detail', { jobId }) : undefined}>
      <CardText icon="briefcase">
        {isMine ? '你' : '对方'}分享了职位【{textOf(custom, 'jobTitle')}】，点击查看
      </CardText>
    </MessageCardFrame>
  );
}
