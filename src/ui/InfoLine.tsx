import type { ComponentChildren } from 'preact';

/** Short facts about somebody in one line, parted by thin strokes; what is missing leaves no gap. */
export const InfoLine = ({ texts, class: classes = '' }: { texts: ComponentChildren[]; class?: string }) => (
  <span class={`flex items-center gap-6 text-12 text-secondary ${classes}`}>
    {texts.filter(Boolean).map((text, index) => (
      <span key={index} class="flex items-center gap-6 whitespace-nowrap">
        {index > 0 && <span class="w-[0.5px] h-12 bg-tertiary" />}
        {text}
      </span>
    ))}
  </span>
);
