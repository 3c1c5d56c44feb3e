/** A word about something, on grey; without a text there is none. */
export const TextTag = ({ text }: { text: string | null | undefined }) =>
  text ? <span class="px-6 py-3 rounded-4 bg-chip text-12 text-secondary break-words">{text}</span> : null;
