interface Props {
  text: string;
  /** What was typed; it is looked for as it stands, without its outer blanks. */
  match: string;
  ignoreCase?: boolean;
}

/** Text in which a searched word has the brand colour. */
export function MatchedText({ text, match, ignoreCase = false }: Props) {
  return (
    <>
      {splitAtMatches(text, match, ignoreCase).map((part, index) =>
        index % 2 === 1 ? (
          <span key={index} class="font-semibold text-link">
            {part}
          </span>
        ) : (
          part
        ),
      )}
    </>
  );
}

/** The matches stand at the odd places, what lies between them at the even ones. */
export function splitAtMatches(text: string, match: string, ignoreCase: boolean): string[] {
  const literal = match.trim().replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');
  return literal ? text.split(new RegExp(`(${literal})`, ignoreCase ? 'i' : '')) : [text];
}
