import type { ComponentChildren } from 'preact';

/** Told of a tap on a link: its text and its target. */
export type FollowLink = (text: string, target: string) => void;

interface Props {
  text: string;
  class?: string;
  onLink?: FollowLink;
}

/** Bold, a link, or the two blanks that break a line inside a table. */
const MARKS = /\*\*(.+?)\*\*|\[(.+?)\]\((.+?)\)| {2}/g;

function marked(text: string, onLink?: FollowLink): ComponentChildren[] {
  const parts: ComponentChildren[] = [];
  let done = 0;
  for (const { 0: whole, 1: bold, 2: link, 3: target = '', index } of text.matchAll(MARKS)) {
    parts.push(text.slice(done, index));
    done = index + whole.length;
    if (bold) parts.push(<strong>{marked(bold, onLink)}</strong>);
    else if (link) {
      const follow = (event: Event) => {
        event.preventDefault();
        onLink?.(link, target);
      };
      parts.push(
        <a href={target} onClick={follow}>
          {link}
        </a>,
      );
    } else parts.push(<br />);
  }
  return [...parts, text.slice(done)];
}

const cellsOf = (row: string) =>
  row
    .split('|')
    .slice(1, -1)
    .map((cell) => cell.trim());

const HEADING = /^(#{1,6}) /;
/** Notes below the title: dates and versions. */
const SMALL_PRINT = 6;

const levelOf = (block: string) => HEADING.exec(block)?.[1]?.length ?? 0;

interface BlockProps extends Props {
  /** The levels of heading that the document has: their order says how deep a heading lies, their number how large it is. */
  levels: readonly number[];
}

function Block({ text, levels, onLink }: BlockProps) {
  const level = levelOf(text);
  if (level > 0) {
    const Heading = `h${level}` as 'h1';
    const rank =
      level === SMALL_PRINT ? { role: 'presentation' as const } : { 'aria-level': 2 + levels.indexOf(level) };
    return <Heading {...rank}>{marked(text.slice(level + 1), onLink)}</Heading>;
  }
  const lines = text.split('\n');
  if (text.startsWith('- '))
    return (
      <ul>
        {lines.map((line) => (
          <li key={line}>{marked(line.slice(2), onLink)}</li>
        ))}
      </ul>
    );
  if (text.startsWith('|')) {
    const [head = [], , ...rows] = lines.map(cellsOf);
    return (
      <table>
        <thead>
          <tr>
            {head.map((cell) => (
              <th key={cell}>{marked(cell, onLink)}</th>
            ))}
          </tr>
        </thead>
        <tbody>
          {rows.map((row) => (
            <tr key={row[0]}>
              {row.map((cell) => (
                <td key={cell}>{marked(cell, onLink)}</td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
    );
  }
  return <p>{marked(text, onLink)}</p>;
}

/** Draws the app's own documents: headings, paragraphs, lists, tables, bold and links, with an empty line between blocks. */
export function Markdown({ text, class: classes, onLink }: Props) {
  const blocks = text.trim().split(/\n{2,}/);
  const levels = [1, 2, 3, 4, 5].filter((level) => blocks.some((block) => levelOf(block) === level));
  return (
    <article class={`markdown ${classes ?? ''}`}>
      {blocks.map((block) => (
        <Block key={block} text={block} levels={levels} onLink={onLink} />
      ))}
    </article>
  );
}
