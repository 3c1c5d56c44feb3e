import { characterCount, charactersOf, firstCharacters } from '../records/characters.ts';

type Canvas = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D;

interface Style {
  size: number;
  colour: string;
  bold?: boolean;
}

interface Run extends Style {
  text: string;
}

const use = (canvas: Canvas, { size, colour, bold }: Style) => {
  canvas.font = `${bold ? 700 : 400} ${size}px "PingFang SC", "Noto Sans SC", "Noto Sans CJK SC", sans-serif`;
  canvas.fillStyle = colour;
};

/** Draws with the top of its line at `y`, as a text view would stand there. */
function drawRun(canvas: Canvas, run: Run, x: number, y: number, lineHeight?: number): void {
  use(canvas, run);
  const { fontBoundingBoxAscent: ascent, fontBoundingBoxDescent: descent } = canvas.measureText(run.text);
  const above = lineHeight === undefined ? 0 : (lineHeight - ascent - descent) / 2;
  canvas.fillText(run.text, x, y + above + ascent);
}

const widthOf = (canvas: Canvas, run: Run) => {
  use(canvas, run);
  return canvas.measureText(run.text).width;
};

/** The longest beginning that fits; never half a character. */
function fitting(canvas: Canvas, run: Run, width: number): string {
  const letters = charactersOf(run.text);
  while (letters.length > 0 && widthOf(canvas, { ...run, text: letters.join('') }) > width) letters.pop();
  return letters.join('');
}

interface TextOptions {
  bold?: boolean;
  align?: 'left' | 'center' | 'right';
  width?: number;
}

/** One line of text in a box that begins at (x, y); returns how wide the text is. */
export function drawPosterText(
  canvas: Canvas,
  text: string,
  colour: string,
  x: number,
  y: number,
  size: number,
  { bold = false, align = 'left', width = 750 }: TextOptions = {},
): number {
  if (!text) return 0;
  const run: Run = { text, colour, size, bold };
  run.text = fitting(canvas, run, width);
  const taken = widthOf(canvas, run);
  const share = { left: 0, center: 0.5, right: 1 }[align];
  drawRun(canvas, run, x + (width - taken) * share, y);
  return taken;
}

/** Words and numbers stay whole, and no line begins with a mark that closes what stands before it. */
const unbreakable = /(?:[\w.%+-]+|.)[，。、；：！？）】》”’,.;:!?)\]]*/gu;

function breakLines(canvas: Canvas, runs: Run[], width: number): Run[][] {
  const lines: Run[][] = [[]];
  let used = 0;
  for (const run of runs) {
    for (const text of run.text.match(unbreakable) ?? []) {
      // Something longer than a whole line breaks wherever the line ends.
      const pieces = widthOf(canvas, { ...run, text }) > width ? charactersOf(text) : [text];
      for (const piece of pieces) {
        const taken = widthOf(canvas, { ...run, text: piece });
        if (used + taken > width && used > 0) {
          lines.push([]);
          used = 0;
        }
        const line = lines.at(-1)!;
        const last = line.at(-1);
        if (last && last.bold === run.bold) last.text += piece;
        else line.push({ ...run, text: piece });
        used += taken;
      }
    }
  }
  return lines;
}

const MOST_LINES = 5;

/** A paragraph of at most five lines; a long text ends with where to read on. Returns its height. */
export function drawPosterSummary(canvas: Canvas, text: string, y: number): number {
  const flowing = text.replace(/\r\n|\r|\n/g, ' ');
  const plain = { size: 28, colour: '#666666' };
  const runs: Run[] = [{ ...plain, text: firstCharacters(flowing, 90) || ' ' }];
  if (characterCount(flowing) > 90)
    runs.push({ size: 28, colour: '#2B6BE4', bold: true, text: '长按二维码查看全部 !' });

  const lineHeight = 28 * 1.4;
  const lines = shortened(canvas, breakLines(canvas, runs, 670), MOST_LINES, 670);
  drawLines(canvas, lines, 40, y, lineHeight);
  return lines.length * lineHeight;
}

/** The first lines; when there are more, the last one says so. */
function shortened(canvas: Canvas, lines: Run[][], most: number, width: number): Run[][] {
  const shown = lines.slice(0, most);
  if (lines.length <= most) return shown;
  const last = shown.at(-1)!.at(-1)!;
  const before = shown
    .at(-1)!
    .slice(0, -1)
    .reduce((sum, run) => sum + widthOf(canvas, run), 0);
  const room = width - before - widthOf(canvas, { ...last, text: '...' });
  last.text = `${fitting(canvas, last, room)}...`;
  return shown;
}

function drawLines(canvas: Canvas, lines: Run[][], left: number, y: number, lineHeight: number): void {
  lines.forEach((line, i) => {
    let x = left;
    for (const run of line) {
      drawRun(canvas, run, x, y + i * lineHeight, lineHeight);
      x += widthOf(canvas, run);
    }
  });
}

interface Heading extends Run {
  x: number;
  y: number;
  width: number;
  /** What doesn't fit into so many lines is left out. */
  lines: number;
}

export function drawPosterHeading(canvas: Canvas, { x, y, width, lines, ...run }: Heading): void {
  drawLines(canvas, shortened(canvas, breakLines(canvas, [run], width), lines, width), x, y, run.size * 1.4);
}

let measuring: Canvas | null = null;

/** How wide the text of a tag is. */
function measurePosterText(text: string): number {
  measuring ??= new OffscreenCanvas(1, 1).getContext('2d')!;
  return text ? widthOf(measuring, { text, size: 24, colour: '#000000' }) : 0;
}

const [LEFT, RIGHT, GAP, PADDING, HEIGHT] = [75, 675, 12, 14, 53.6];

/** As many tags as fit in one row; of more than four the rest is told as "+N". */
export function fitPosterTags(tags: readonly string[], measure = measurePosterText): string[] {
  const given = tags.filter((tag) => tag !== '');
  const overflows = given.length > 4;
  const chip = (text: string) => measure(text) + 2 * PADDING;
  for (let count = Math.min(given.length, 4); count > 0; count--) {
    const row = [...given.slice(0, count), ...(overflows ? [`+${given.length - count}`] : [])];
    const width = row.reduce((sum, text) => sum + chip(text), 0) + GAP * (row.length - 1);
    if (LEFT + width <= RIGHT) return row;
  }
  return overflows ? [`+${given.length}`] : [];
}

/** A row of tags; returns where the next part of the poster begins. */
export function drawPosterTagRow(canvas: Canvas, tags: readonly string[] | null | undefined, y: number): number {
  if (!tags?.some((tag) => tag !== '')) return y;
  let x = LEFT;
  for (const tag of fitPosterTags(tags)) {
    const width = measurePosterText(tag) + 2 * PADDING;
    canvas.fillStyle = '#F5F7F7';
    canvas.beginPath();
    canvas.roundRect(x, y, width, HEIGHT, 6);
    canvas.fill();
    drawPosterText(canvas, tag, '#666666', x + PADDING, y + 10, 24);
    x += width + GAP;
  }
  return y + HEIGHT;
}
