/*
 * Asks who may see the resume and stores the answer through changeVisibility. A tap only sets a
 * choice local to the page; the resume itself changes when the choice is saved, and the page
 * closes after a save that succeeded.
 */
import { useState } from 'preact/hooks';
import { useRoute, useWatch } from '../pages/index.ts';
import { resumeVisibilityOptions } from '../records/options.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { Icon } from '../ui/Icon.tsx';
import { Page } from '../ui/Page.tsx';
import { TextAction } from '../ui/TextAction.tsx';
import { changeVisibility } from './visibility.ts';

/** Who may see the resume, as the settings ask it. */
export function ResumeVisibilityPage() {
  const route = useRoute();
  const stored = useWatch(resumeDetailProvider, ({ data }) => data?.resume?.cat_status);
  // Null means that nothing has been tapped yet, which is different from a chosen value of 0.
  const [chosen, choose] = useState<number | null>(null);
  // Until the first tap the selection follows the stored value, even if that arrives or changes
  // later; after it, the tapped one wins. With || in place of ?? a tapped 0 would fall back to the
  // stored value.
  const selected = chosen ?? stored;

  const save = async () => {
    // Does nothing while there is neither a choice nor a stored value. If the change fails the
    // page stays open with the choice kept; otherwise it stays another 600 ms before closing, so
    // the success text isn't cut off at once by the change of page.
    if (selected != null && (await changeVisibility(selected, '设置成功'))) setTimeout(() => route.close(), 600);
  };
  return (
    <Page right={<TextAction label="保存" onClick={save} />}>
      <div class="px-20 pt-10">
        <h1 class="text-22 font-semibold">简历公开状态</h1>
        <p class="mt-10 mb-30 text-14 text-secondary">选择您的简历公开状态</p>
        <div role="radiogroup" aria-label="简历公开状态">
          {resumeVisibilityOptions.map(({ value, label }) => (
            // biome-ignore lint/a11y/useSemanticElements: the row is the button, and it looks like no radio button
            <button
              key={value}
              type="button"
              role="radio"
              aria-checked={value === selected}
              class="w-full py-20 flex items-center gap-10 border-b border-second text-left text-16"
              onClick={() => choose(value)}
            >
              <span class="flex-1">{label}</span>
              <span
                class={`size-22 grid place-items-center rounded-full border border-brand text-white ${value === selected ? 'bg-brand' : ''}`}
              >
                {value === selected && <Icon name="check" size={16} />}
              </span>
            </button>
          ))}
        </div>
      </div>
    </Page>
  );
}
