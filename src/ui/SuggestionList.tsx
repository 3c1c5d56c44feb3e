interface Props<T> {
  items: readonly T[] | null;
  /** Its characters stand out in the titles. */
  typed: string;
  onPick: (item: T) => void;
}

/** The names that the service offers for a typed text. */
export const SuggestionList = <T extends { title: string }>({ items, typed, onPick }: Props<T>) => (
  <ul>
    {items?.map((item, index) => (
      <li key={index}>
        <button
          type="button"
          class="w-full min-h-44 px-15 py-10 text-left text-16 leading-[1.4] text-tertiary break-words active:bg-subtle"
          onClick={() => onPick(item)}
        >
          <MarkedText text={item.title} marks={typed} />
        </button>
      </li>
    ))}
  </ul>
);

/** Text in which every character that was typed has the brand colour, wherever it stands. */
export function MarkedText({ text, marks }: { text: string; marks: string }) {
  const typed = new Set(marks);
  const runs: { marked: boolean; text: string }[] = [];
  for (const character of text) {
    const marked = typed.has(character);
    const last = runs.at(-1);
    if (last?.marked === marked) last.text += character;
    else runs.push({ marked, text: character });
  }
  return (
    <>
      {runs.map((run, index) =>
        run.marked ? (
          <span key={index} class="text-link">
            {run.text}
          </span>
        ) : (
          run.text
        ),
      )}
    </>
  );
}
