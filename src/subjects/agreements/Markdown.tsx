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

function Block({ text, onLink }: Props) {
  const [, marks, heading = ''] = /^(#{1,6}) (.+)/.exec(text) ?? [];
  if (marks) {
    const Heading = `h${marks.length}` as 'h1';
    return <Heading>{marked(heading, onLink)}</Heading>;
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
export const Markdown = ({ text, class: classes, onLink }: Props) => (
  <article class={`markdown ${classes ?? ''}`}>
    {text
      .trim()
      .split(/\n{2,}/)
      .map((block) => (
        <Block key={block} text={block} onLink={onLink} />
      ))}
  </article>
);
