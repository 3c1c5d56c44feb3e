interface HeadProps {
  name: string | null;
  period: string;
  /** Who has it nowhere else reads a long name to its end. */
  isWhole?: boolean;
}

/** A place of work or a school, and when that was. */
export const EntryHead = ({ name, period, isWhole }: HeadProps) => (
  <h3 class="flex items-start gap-10 leading-[1.4] text-primary">
    <span class={`flex-1 min-w-0 text-15 font-semibold break-words ${isWhole ? 'line-clamp-10' : 'line-clamp-2'}`}>
      {name}
    </span>
    <span class="shrink-0 pt-1 text-13 font-normal text-tertiary">{period}</span>
  </h3>
);

/** A text as it was written, with its line breaks. */
export const WrittenText = ({ text, class: classes = '' }: { text: string | null | undefined; class?: string }) => (
  <span class={`block text-14 leading-[1.6] text-secondary whitespace-pre-line break-words ${classes}`}>{text}</span>
);
