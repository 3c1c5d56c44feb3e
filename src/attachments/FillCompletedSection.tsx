/*
 * Lists the suggestions already taken into the online resume, each with a button to undo it. A row
 * asks for confirmation and then calls undo on the holder of fillReviewProvider with its
 * fill_log_id. The list itself comes in from the parent and isn't changed here.
 */
import { useHolder } from '../pages/index.ts';
import { confirmed } from '../ui/dialog.tsx';
import { Icon } from '../ui/Icon.tsx';
import { perform } from '../ui/perform.ts';
import { showToast } from '../ui/toast.tsx';
import { fillReviewProvider } from './FillReviewController.ts';
import { ADOPTED } from './FillSuggestionCard.tsx';
import { suggestedText } from './fillTexts.ts';
import type { FillLog } from './records.ts';

/** What went from the attachment into the online resume; each can be taken back. */
export const FillCompletedSection = ({ applied }: { applied: readonly FillLog[] }) => (
  <section class="mt-20 p-12 rounded-12 bg-surface">
    <h3 class="pb-10 text-15 font-semibold">已完成补充（{applied.length}）</h3>
    {applied.map((log) => (
      <CompletedRow key={log.fill_log_id} log={log} />
    ))}
  </section>
);

function CompletedRow({ log }: { log: FillLog }) {
  const review = useHolder(fillReviewProvider);
  const undo = async () => {
    // Without a yes nothing is sent and the row stays as it is.
    if (!(await confirmed({ message: `撤销「${log.field_text ?? ''}」的补充？`, confirmText: '撤销' }))) return;
    const words = { running: '操作中...', done: '已撤销', failed: '撤销失败', tell: showToast };
    // The result isn't used, since there is no page to close: perform is given the words for both
    // outcomes and showToast to tell them with.
    await perform(() => review.undo(log.fill_log_id), words);
  };
  // ADOPTED is shared with FillSuggestionCard, so icon and title match the styling used there.
  return (
    <div class="mb-8 pl-10 py-8 rounded-8 border border-good/50 flex items-center gap-8">
      <Icon name="checkCircle" size={18} class={ADOPTED} />
      <div class="flex-1 min-w-0 break-words">
        <h4 class={`text-14 font-medium leading-[1.4] ${ADOPTED}`}>{log.field_text}</h4>
        <p class="mt-2 text-13 leading-[1.5]">{suggestedText(log)}</p>
        <p class="mt-2 text-12 text-tertiary">{log.decision_text}</p>
      </div>
      <button
        type="button"
        aria-label={`撤销：${log.field_text ?? ''}`}
        class="shrink-0 min-h-44 px-12 text-13 text-link active:opacity-40"
        onClick={() => void undo()}
      >
        撤销
      </button>
    </div>
  );
}
