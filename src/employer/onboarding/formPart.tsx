import type { ComponentChildren } from 'preact';
import { Icon } from '../../ui/Icon.tsx';

/** One question of a form, with its answer below. */
export const FormPart = ({ title, children }: { title: string; children: ComponentChildren }) => (
  <section class="mt-30 flex flex-col gap-10">
    <h2 class="text-18 font-semibold leading-[1.3]">{title}</h2>
    {children}
  </section>
);

export const FormNote = ({ children }: { children: ComponentChildren }) => (
  <p class="text-13 leading-[1.4] text-tertiary">{children}</p>
);

interface RowProps {
  label: string;
  value?: string | null;
  placeholder: string;
  onClick: () => unknown;
}

/** An answer that is given on another page. */
export const AnswerRow = ({ label, value, placeholder, onClick }: RowProps) => (
  <button
    type="button"
    aria-label={`${label} ${value || placeholder}`}
    class="w-full min-h-50 py-8 flex items-center gap-10 text-left border-b border-outline active:opacity-60"
    onClick={() => void onClick()}
  >
    <span class={`grow min-w-0 break-words ${value ? 'text-16 font-medium' : 'text-15 text-tertiary'}`}>
      {value || placeholder}
    </span>
    <Icon name="chevronRight" class="text-tertiary" />
  </button>
);
