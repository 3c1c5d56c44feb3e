/*
 * Loads the state of one application by its job id and shows it as two steps, sent and read,
 * followed by cards with further help for the same job. PageStateView gets the loading status and
 * error, and calls the content function with the loaded process. The cards below the progress take
 * only the job id, while the prompt to bind WeChat follows the account information and disappears
 * by itself once that reports a binding.
 */
import { JobDeliveryInsightCard } from '../ai/pages.ts';
import { pushPage, useHolder, useShownAgain, useWatch } from '../pages/index.ts';
import { WechatNoticeSettingsPage } from '../settings/pages.ts';
import { accountInfoProvider } from '../subjects/account/AccountInfoNotifier.ts';
import type { CastingProcess } from '../subjects/applications/records.ts';
import { InsightCard } from '../ui/InsightCard.tsx';
import { Page } from '../ui/Page.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { ThemedButton } from '../ui/ThemedButton.tsx';
import { castingProcessProvider } from './CastingProcessController.ts';
import { AlternativesCard, FollowUpHint, PeersCard } from './jobPeersCards.tsx';
import { SentResumePicture } from './SentResumePicture.tsx';

/** Where an application stands, and what else can be done for that job. */
export function ApplicationProgressPage({ jobId }: { jobId: number }) {
  const provider = castingProcessProvider(jobId);
  // The holder that is watched below also supplies the retry, so a successful retry fills this
  // same page.
  const { load } = useHolder(provider);
  const { data, status, error } = useWatch(provider);
  return (
    <Page title="投递进度" background="subtle">
      <PageStateView status={status} error={error} onRetry={load} of={data}>
        {(process) => (
          <div class="px-12 pt-10 pb-30 flex flex-col gap-10">
            <section class="px-15 py-24 rounded-12 bg-surface text-center">
              <SentResumePicture />
              <h2 class="mt-10 text-20 font-semibold">投递成功</h2>
              <p class="mt-6 text-14 text-secondary">您的简历已投递送达到招聘单位</p>
            </section>
            <Progress process={process} />
            <JobDeliveryInsightCard jobId={jobId} />
            <PeersCard jobId={jobId} />
            <FollowUpHint jobId={jobId} />
            <AlternativesCard jobId={jobId} />
            <BindWechat />
          </div>
        )}
      </PageStateView>
    </Page>
  );
}

/**
 * The one status that counts as read; any other value, a missing one included, is shown as still
 * waiting.
 */
const READ = 1;

/**
 * With status 1 the second step and the line before it light up and the time is read_time;
 * otherwise they stay grey and the time is created_at. The first step is always done, since there
 * is no process without an application. The line is a list item hidden from screen readers, which
 * leaves them the two steps.
 */
function Progress({ process }: { process: CastingProcess }) {
  const isRead = process.status === READ;
  return (
    <InsightCard title="投递状态">
      <ol class="px-15 py-10 flex items-center text-14">
        <Step number={1} done>
          投递简历
        </Step>
        <li aria-hidden="true" class={`flex-1 h-1 mx-12 ${isRead ? 'bg-brand' : 'bg-outline'}`} />
        <Step number={2} done={isRead}>
          查看简历
        </Step>
      </ol>
      <p class="mt-10 pt-12 border-t border-second flex items-baseline gap-10 text-14">
        <span class="flex-1">{isRead ? '单位已查看' : '已投递简历，等待回复'}</span>
        <time class="shrink-0 text-12 text-tertiary">{isRead ? process.read_time : process.created_at}</time>
      </p>
    </InsightCard>
  );
}

/**
 * The number stays in the circle when a step is done; only the colours of border and text change.
 */
const Step = ({ number, done, children }: { number: number; done: boolean; children: string }) => (
  <li class={`flex items-center gap-8 ${done ? '' : 'text-tertiary'}`}>
    <span
      class={`size-22 flex items-center justify-center rounded-full border-[1.5px] text-12 font-semibold ${
        done ? 'border-brand text-link' : 'border-outline'
      }`}
    >
      {number}
    </span>
    {children}
  </li>
);

/** Asked until the service account is bound; who comes back from the settings may have done it. */
function BindWechat() {
  const { load } = useHolder(accountInfoProvider);
  // Account information that hasn't loaded counts as not bound, so the card can show until it
  // arrives.
  const isBound = useWatch(accountInfoProvider, ({ data }) => Boolean(data?.mp));
  // Coming back from the settings page loads the account again, but only while unbound; a binding
  // found then removes the card.
  useShownAgain(() => !isBound && void load());
  // Has to stay below the hooks, which must run in the same order on each render.
  if (isBound) return null;
  return (
    <InsightCard title="绑定微信">
      <p class="text-13 leading-[1.5] text-secondary">绑定微信，第一时间掌握投递进展信息，求职快人一步</p>
      <ThemedButton class="mt-12 w-full" label="立即绑定" onClick={() => void pushPage(<WechatNoticeSettingsPage />)} />
    </InsightCard>
  );
}
