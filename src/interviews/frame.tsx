import type { ComponentChildren } from 'preact';
import { ChatPage } from '../im/pages.ts';
import { pushPage } from '../pages/index.ts';
import { joined } from '../records/joined.ts';
import { CommonTitleBar } from '../ui/CommonTitleBar.tsx';
import { Icon, type IconName } from '../ui/Icon.tsx';
import { Avatar } from '../ui/NetworkImage.tsx';
import { dialPhoneNumber } from '../ui/phoneCall.tsx';
import { ThemedStatusBar } from '../ui/ThemedStatusBar.tsx';
import type { InterviewRecord } from './records.ts';

interface FrameProps {
  /** White on the brand's colour, which fades into the page behind the cards. */
  heading: ComponentChildren;
  bottom?: ComponentChildren;
  children: ComponentChildren;
}

export const InterviewFrame = ({ heading, bottom, children }: FrameProps) => (
  <ThemedStatusBar light>
    <main
      class="h-full flex flex-col"
      style={{ background: 'linear-gradient(var(--color-band), var(--color-subtle) 320px)' }}
    >
      <div class="text-white">
        <CommonTitleBar backgroundColor="transparent" showDivider={false} withStatusBarPadding />
      </div>
      <div class="grow min-h-0 overflow-y-auto overscroll-y-contain px-10 pb-20 flex flex-col gap-10">
        {heading && <h1 class="px-5 text-18 font-semibold leading-[1.4] text-white break-words">{heading}</h1>}
        {children}
      </div>
      <div class="shrink-0 pb-safe bg-surface">{bottom}</div>
    </main>
  </ThemedStatusBar>
);

export const InterviewCard = ({ title, children }: { title?: string; children: ComponentChildren }) => (
  <section class="shrink-0 rounded-12 bg-surface p-15">
    {title && <h2 class="mb-10 text-16 font-semibold leading-[1.4]">{title}</h2>}
    {children}
  </section>
);

interface PersonProps {
  avatar: string | null | undefined;
  /** Whose picture it is. */
  name: string | null | undefined;
  mobile: string | null | undefined;
  /** Where this person is written to. */
  peerUid: string;
  /** The words beside the picture. */
  children: ComponentChildren;
}

/** The other side of an interview, and how to reach it. */
export const PeerCard = ({ avatar, name, mobile, peerUid, children }: PersonProps) => (
  <section class="shrink-0 rounded-12 bg-surface p-15 flex items-center gap-10">
    <Avatar src={avatar} name={name} size={60} />
    <div class="grow min-w-0">{children}</div>
    {mobile && <ReachButton icon="phone" label="电话" class="text-good" onTap={() => void dialPhoneNumber(mobile)} />}
    <ReachButton
      icon="chat"
      label="聊天"
      class="text-link"
      onTap={() => void pushPage(<ChatPage peerUid={peerUid} />)}
    />
  </section>
);

const ReachButton = (props: { icon: IconName; label: string; class: string; onTap: () => void }) => (
  <button
    type="button"
    class="shrink-0 size-44 flex flex-col items-center justify-center gap-4 text-12 active:opacity-60"
    onClick={props.onTap}
  >
    <Icon name={props.icon} class={props.class} />
    {props.label}
  </button>
);

type Told = Pick<
  InterviewRecord,
  'interview_time' | 'job_title' | 'address' | 'contact_name' | 'contact_tel' | 'content'
>;

/** What was agreed on. */
export function InterviewFacts({ interview }: { interview: Told }) {
  const facts = [
    ['时间', interview.interview_time],
    ['职位', interview.job_title],
    ['地点', interview.address],
    ['联系人', joined('/', interview.contact_name, interview.contact_tel) || '/'],
    ...(interview.content ? [['备注', interview.content]] : []),
  ];
  return (
    <InterviewCard title="面试信息">
      <dl>
        {facts.map(([label, value]) => (
          <div key={label} class="min-h-40 py-8 flex items-baseline">
            <dt class="shrink-0 w-80 text-12 text-tertiary">{label}</dt>
            <dd class="grow min-w-0 text-14 font-semibold leading-[1.45] break-words">{value}</dd>
          </div>
        ))}
      </dl>
    </InterviewCard>
  );
}
