import type { ComponentChildren } from 'preact';

/** Short facts about somebody side by side, parted by thin strokes; what is missing leaves no gap. */
export const InfoLine = ({ texts, class: classes }: { texts: ComponentChildren[]; class: string }) => (
  <span class={`block overflow-hidden text-secondary ${classes}`}>
    {/* Each fact has its stroke before it; that of the first one in a line lies outside. */}
    <span class="-ml-[6.5px] flex flex-wrap gap-y-2">
      {texts.filter(Boolean).map((text, index) => (
        <span key={index} class="pr-6 flex items-center gap-6 whitespace-nowrap">
          <span class="w-[0.5px] h-12 bg-tertiary" />
          {text}
        </span>
      ))}
    </span>
  </span>
);
