/*
 * Draws one suggestion as a card and turns taps on it into decisions in the shared holder of
 * fillReviewProvider. The card keeps no state of its own: the chips and the take-back button go
 * through setDecision, the edit link through openEditForm and then applyEdit. The changed decision
 * comes back as a new suggestion prop, which sets border, colours, controls and the value shown.
 * Nothing here reaches the service as a decision; that happens when the page sends them all.
 */
import { useHolder } from '../pages/index.ts';
import { Icon } from '../ui/Icon.tsx';
import { perform } from '../ui/perform.ts';
import { showModalSheet } from '../ui/sheet.tsx';
import { showToast } from '../ui/toast.tsx';
import { FillForm } from './FillForm.tsx';
import { type FillDecision, fillReviewProvider } from './FillReviewController.ts';
import { currentText, suggestedText } from './fillTexts.ts';
import type { FillLog } from './records.ts';

/** Adopted, and what is good about it. */
export const ADOPTED = 'text-good';

export function FillSuggestionCard({ suggestion }: { suggestion: FillDecision }) {
  const { log, decision, editedDisplay } = suggestion;
  // Everything below reads from the log, so a suggestion without one draws nothing, and EditLink
  // can count on a log being there.
  if (!log) return null;
  const isUpdate = log.action === 'update';
  const isRejected = decision === 'reject';
  // An edit counts as adopted too: '' and 'reject' give false, 'adopt' and 'edit' give true.
  const isAdopted = decision !== '' && !isRejected;
  return (
    <article
      aria-label={log.field_text ?? undefined}
      class={`mb-10 px-12 pt-6 pb-2 rounded-12 bg-surface ${isAdopted ? 'border-[1.2px] border-good' : 'border border-outline'}`}
    >
      <header class="min-h-44 flex items-center gap-8 text-wrap">
        <h4 class={`flex-1 min-w-0 text-15 font-medium leading-[1.4] break-words ${isRejected ? 'text-tertiary' : ''}`}>
          {log.field_text}
          {log.action_text && (
            <span class={`inline-block ml-6 text-12 font-normal ${isRejected ? '' : 'text-link'}`}>
              {log.action_text}
            </span>
          )}
        </h4>
        <FillDecisionControls suggestion={suggestion} />
      </header>
      <dl class="text-14 leading-[1.5]">
        {isUpdate && <ValueRow label="在线简历" value={currentText(log) || '（空）'} isFaint />}
        <ValueRow
          label={isUpdate ? '附件建议' : '建议值'}
          value={editedDisplay ?? suggestedText(log)}
          isFaint={isRejected}
        />
      </dl>
      {log.evidence && <p class="mt-6 text-12 leading-[1.5] text-tertiary">“{log.evidence}”</p>}
      <EditLink log={log} isFaint={isRejected} />
    </article>
  );
}

/**
 * Line breaks in the value are kept. In "2019-07-01" both hyphens get a word joiner after them,
 * because the lookahead leaves the digit behind a hyphen free to begin the next match.
 */
const ValueRow = ({ label, value, isFaint }: { label: string; value: string; isFaint: boolean }) => (
  <div class="py-3 flex gap-10">
    <dt class="shrink-0 min-w-56 text-12 leading-[21px] text-tertiary">{label}</dt>
    <dd class={`flex-1 min-w-0 break-words whitespace-pre-line ${isFaint ? 'text-tertiary' : ''}`}>
      {/* A line ends with the dot, and never begins with it; a month stays whole. */}
      {value.replaceAll(' · ', '\u00a0· ').replaceAll(/(\d-)(?=\d)/g, '$1\u2060')}
    </dd>
  </div>
);

function FillDecisionControls({ suggestion: { log, decision } }: { suggestion: FillDecision }) {
  const { setDecision } = useHolder(fillReviewProvider);
  // Makes a click handler for one decision. 'edit' can't be passed, as setDecision doesn't take
  // it: an edit needs values and comes through applyEdit.
  const decide = (next: Parameters<typeof setDecision>[1]) => () => setDecision(log?.fill_log_id ?? null, next);
  // Taking back sets '', and setDecision clears the edited value with it, so the card shows the
  // suggested value and both chips again.
  if (decision)
    return (
      <div class="shrink-0 flex items-center text-13">
        {decision === 'reject' ? <span class="text-tertiary">✕ 将忽略</span> : <span class={ADOPTED}>✓ 将采用</span>}
        <button type="button" class="min-h-44 pl-10 text-12 text-secondary active:opacity-40" onClick={decide('')}>
          取消
        </button>
      </div>
    );
  const chip = 'thumb min-h-30 px-8 rounded-15 border border-current flex items-center gap-4 text-13 active:opacity-40';
  return (
    <div class="shrink-0 flex gap-8">
      <button type="button" class={`${chip} ${ADOPTED}`} onClick={decide('adopt')}>
        <Icon name="checkCircle" size={15} />
        采用
      </button>
      <button type="button" class={`${chip} text-urgent`} onClick={decide('reject')}>
        <Icon name="clear" size={15} />
        忽略
      </button>
    </div>
  );
}

function EditLink({ log, isFaint }: { log: FillLog; isFaint: boolean }) {
  const review = useHolder(fillReviewProvider);
  const edit = async () => {
    const words = { running: '', otherwise: '加载表单失败', tell: showToast };
    // The schema is asked for at each tap and filled with an earlier edit, if there is one.
    // Without a schema the sheet isn't opened.
    const schema = await perform(() => review.openEditForm(log.fill_log_id), words);
    if (!schema) return;
    void showModalSheet(
      (close) => (
        <FillForm
          schema={schema}
          onClose={() => close()}
          onConfirm={(values) => {
            // Sets the decision to 'edit' whatever it was before, so a rejected suggestion becomes
            // an adopted one this way.
            review.applyEdit(log, schema, values);
            close();
          }}
        />
      ),
      { label: schema.title ?? undefined, class: 'rounded-t-16 bg-surface' },
    );
  };
  return (
    <button
      type="button"
      class={`ml-auto min-h-44 flex items-center gap-4 text-13 active:opacity-40 ${isFaint ? 'text-tertiary' : 'text-link'}`}
      onClick={() => edit()}
    >
      <Icon name="edit" size={14} />
      编辑后采用
    </button>
  );
}
