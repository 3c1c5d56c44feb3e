/*
 * Shows the state of the diagnosis as one wide button that leads to its page.
 * `diagnosisEntryTexts` turns the diagnosis, which may be missing, into the texts and the running
 * state, so this component only lays them out. The button stays usable while a diagnosis is
 * running.
 */
import { pushLocation } from '../pages/index.ts';
import type { DiagnosisReportResult } from '../records/diagnosis.ts';
import { Icon } from '../ui/Icon.tsx';
import { ActivitySpinner } from '../ui/Spinner.tsx';
import { diagnosisEntryTexts } from './resumeTexts.ts';

/** The way to the AI's opinion of the resume, and how far it is. */
export function DiagnosisEntry({ diagnosis }: { diagnosis: DiagnosisReportResult | null | undefined }) {
  // `score` is undefined when there is none to show. The markup tests for exactly that, so a score
  // of 0 still appears with its unit.
  const { running, title, score, subtitle, action } = diagnosisEntryTexts(diagnosis);
  return (
    <div class="px-20 py-12 bg-surface border-b border-second">
      <button
        type="button"
        class="w-full px-15 py-12 flex items-center gap-12 rounded-12 border border-[#d6e4ff] bg-linear-to-r from-[#e8f0fe] to-[#fff7e6] text-left active:opacity-80 dark:border-[#33405a] dark:from-[#232f45] dark:to-[#38322a]"
        onClick={() => void pushLocation('/my/resume/diagnosis')}
      >
        {running ? <ActivitySpinner size={22} /> : <Icon name="sparkles" size={22} class="text-on-tint" />}
        <span class="flex-1 min-w-0 leading-[1.4]">
          <span class="block text-15 font-semibold">
            {title}
            {score !== undefined && (
              <>
                <span class="font-bold text-on-tint">{score}</span> 分
              </>
            )}
          </span>
          <span class="mt-2 block text-12 text-secondary">{subtitle}</span>
        </span>
        <span class="shrink-0 text-13 text-on-tint">{action}</span>
      </button>
    </div>
  );
}
