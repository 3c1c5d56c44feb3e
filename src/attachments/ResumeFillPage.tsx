/*
 * Lets the candidate decide on suggestions and send the decisions, or says why there is nothing to
 * decide. The page loads the shared holder on opening and looks again at an interval while a file
 * is read. From the loaded state messageFor gives either a message or null, and null brings the
 * list and the submit bar. Cards write their decisions into the holder, and the bar counts them
 * and sends them through confirm.
 */
import { useAfterFirstFrame, useHolder, useRoute, useTimer, useWatch } from '../pages/index.ts';
import { PageStatus } from '../state/index.ts';
import { confirmed } from '../ui/dialog.tsx';
import { Page } from '../ui/Page.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { perform } from '../ui/perform.ts';
import { ThemedButton } from '../ui/ThemedButton.tsx';
import { showToast } from '../ui/toast.tsx';
import { POLL_INTERVAL } from './AttachmentListController.ts';
import { FillCompletedSection } from './FillCompletedSection.tsx';
import {
  countDecidedSuggestions,
  type FillReviewState,
  fillReviewProvider,
  isReading,
  READING_FAILED,
} from './FillReviewController.ts';
import { FillSuggestionCard } from './FillSuggestionCard.tsx';

interface Message {
  title: string;
  text: string;
  action?: { label: string; run: () => unknown };
}

/** What an uploaded resume says and the online resume doesn't, for the candidate to decide on. */
export function ResumeFillPage() {
  const review = useHolder(fillReviewProvider);
  const state = useWatch(fillReviewProvider);
  const reparse = useReparse();
  // Unsent decisions outlast this load, since fetch finds them again by fill_log_id.
  useAfterFirstFrame(() => void review.load());
  // The timer isn't tied to the state here; lookAgain itself asks the service only while isReading
  // holds.
  useTimer(POLL_INTERVAL, () => void review.lookAgain());

  // Has to come before messageFor: the state before the first load has parseStatus 0 and no
  // groups, which would read as "nothing to confirm".
  if (state.pageStatus !== PageStatus.dataFetchState) {
    return (
      <Page title="智能补充确认">
        <PageStateView status={state.pageStatus} error={state.error} onRetry={review.load} />
      </Page>
    );
  }
  // A message takes the place of both the list and the bar, while what was applied before is shown
  // below in either case.
  const message = messageFor(state, reparse);
  return (
    <Page title="智能补充确认" background="subtle" bottom={!message && <FillDecidedBar />}>
      <div class="px-15 pt-10 pb-20">
        {message ? <FillStateMessage {...message} /> : <Suggestions />}
        {state.applied.length > 0 && <FillCompletedSection applied={state.applied} />}
      </div>
    </Page>
  );
}

/** What there is to say in place of suggestions. */
function messageFor(state: FillReviewState, reparse: () => unknown): Message | null {
  // The parse status is judged before the groups, so suggestions still in the state stay hidden
  // while a file is read or after its reading failed.
  if (isReading(state))
    return { title: '正在解析附件简历…', text: '解析完成后本页将展示待确认信息（也可在附件列表查看）' };
  // The one case with a button, as the same file can be read again; the two below ask for another
  // file instead.
  if (state.parseStatus === READING_FAILED)
    return {
      title: '解析失败',
      text: '可能是网络波动或文件内容无法识别，可重新解析',
      action: { label: '重新解析', run: reparse },
    };
  if (state.parseStatus === 6)
    return { title: '该文件未识别为简历', text: '如需完善在线简历，请上传简历文件（PDF/图片/Word）' };
  if (state.parseStatus === 7) return { title: '暂不支持该格式', text: '建议将文件转为 PDF 或图片后重新上传' };
  if (state.groups.length > 0) return null;
  // Also reached when no file was ever read: an answer without data gives parseId 0, parseStatus 0
  // and no groups.
  return { title: '暂无待确认信息', text: '上传新的附件简历并勾选智能解析后，确认信息会出现在这里' };
}

function useReparse() {
  const review = useHolder(fillReviewProvider);
  const route = useRoute();
  return async () => {
    const words = { running: '操作中...', done: '已重新开始解析', failed: '重试失败', tell: showToast };
    // Only a truthy result closes the page; otherwise it stays open and the button can be used
    // again.
    if (await perform(review.reparse, words)) route.close();
  };
}

const FillStateMessage = ({ title, text, action }: Message) => (
  <div role="status" class="min-h-300 px-20 flex flex-col items-center justify-center text-center">
    <h2 class="text-17 font-semibold leading-[1.4]">{title}</h2>
    <p class="mt-8 text-14 leading-[1.5] text-secondary text-balance">{text}</p>
    {action && <ThemedButton label={action.label} class="mt-24 min-w-120" onClick={action.run} />}
  </div>
);

function Suggestions() {
  // groupByModule makes no group without suggestions, so each heading has at least one card below
  // it.
  const groups = useWatch(fillReviewProvider, (state) => state.groups);
  return (
    <>
      <FillParseHeader />
      {groups.map(({ moduleTitle, suggestions }) => (
        <section key={moduleTitle} aria-label={moduleTitle}>
          <h3 class="pt-15 pb-10 text-15 font-semibold">{moduleTitle}</h3>
          {suggestions.map((suggestion) => (
            <FillSuggestionCard key={suggestion.log?.fill_log_id} suggestion={suggestion} />
          ))}
        </section>
      ))}
    </>
  );
}

function FillParseHeader() {
  const review = useHolder(fillReviewProvider);
  const discard = async () => {
    const message = '将删除本次解析的全部待确认建议（不含已补充到在线简历的内容），确定删除？';
    // Asked first because discard drops decided suggestions along with undecided ones, and
    // decisions not sent yet go with them.
    if (!(await confirmed({ message, confirmText: '删除' }))) return;
    const words = { running: '删除中...', failed: '删除失败，请重试', tell: showToast };
    const discarded = await perform(review.discard, words);
    // Compared with null, since 0 is a count as well and would be told as such.
    if (discarded !== null) showToast(`已删除 ${discarded} 条解析建议`);
  };
  return (
    <header>
      <div class="flex items-center justify-between gap-12">
        <h2 class="text-18 font-semibold leading-[1.3]">附件简历解析结果</h2>
        <button
          type="button"
          class="thumb shrink-0 min-h-32 px-12 rounded-16 border border-outline text-13 text-secondary active:opacity-40"
          onClick={() => void discard()}
        >
          删除解析
        </button>
      </div>
      <p class="mt-6 text-13 leading-[1.5] text-tertiary">
        以下信息建议补充到在线简历，通过卡片右上角按钮选择 采用 / 忽略
      </p>
    </header>
  );
}

function FillDecidedBar() {
  const review = useHolder(fillReviewProvider);
  // Rejected ones count too: with two adopted, one rejected and four undecided the bar shows 3,
  // and those three are sent.
  const decided = useWatch(fillReviewProvider, countDecidedSuggestions);
  // confirm sets this and clears it in a finally block, after its reload, so the button is usable
  // again after a failure as well.
  const submitting = useWatch(fillReviewProvider, (state) => state.submitting);
  const submit = async () => {
    // The button stays enabled at zero so that a tap tells what is missing, and no empty list is
    // sent.
    if (decided === 0) return void showToast('请先选择采用或忽略的项目');
    const applied = await perform(review.confirm, {
      running: '保存中...',
      failed: '提交失败，请重试',
      tell: showToast,
    });
    if (applied !== null) showToast(`已应用 ${applied} 项`);
  };
  return (
    <footer class="shrink-0 px-15 py-10 flex items-center gap-12 bg-surface border-t-[0.5px] border-second">
      <p class="flex-1 text-13 leading-[1.4] text-secondary">
        已决策 <span class="text-16 font-semibold text-primary">{decided}</span> 项（未决策项保留待确认）
      </p>
      <ThemedButton
        label={submitting ? '保存中...' : '提交'}
        class="min-w-110"
        disabled={submitting}
        onClick={submit}
      />
    </footer>
  );
}
