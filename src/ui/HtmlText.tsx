import { type ComponentChild, h } from 'preact';
import { useMemo, useRef, useState } from 'preact/hooks';
import { config } from '../platform/config.ts';
import { relayed } from '../platform/http.ts';
import { canLaunch, launch } from '../platform/launcher.ts';
import './htmlText.css';

const names = (text: string) => new Set(text.split(' '));

/** What may stand in a text; of any other element only the text inside is kept. */
const KEPT = names(
  'p div section article span br hr h1 h2 h3 h4 h5 h6 strong b em i u s del sub sup small blockquote pre code ' +
    'ul ol li dl dt dd table caption thead tbody tfoot tr th td a img figure figcaption',
);
/** What is no text at all. */
const DROPPED = names(
  'script style template noscript iframe frame frameset object embed applet svg math canvas video audio form input ' +
    'button select textarea head title meta link base',
);
const EMPTY = names('br hr img');
const TABLE_PARTS = names('table thead tbody tfoot tr');

const LINK = /^(https?|mailto|tel):/;
/** Pasted texts carry their pictures in themselves. */
const PICTURE = /^(https?:|data:image\/(png|jpe?g|gif|webp|bmp)[;,])/i;

/** The whole address when it is allowed; what has no scheme belongs to our web site. */
function safeAddress(address: string | null, allowed: RegExp): string | undefined {
  try {
    const { href } = new URL(address ?? '', `https://${config.webHost}/`);
    return address && allowed.test(href) ? href : undefined;
  } catch {
    return undefined;
  }
}

const span = (element: Element, name: string) => Math.min(Math.max(Number(element.getAttribute(name)) || 1, 1), 50);

/** Emphasis and alignment; sizes, fonts and backgrounds are the app's own. */
function styleOf(element: HTMLElement): Record<string, string> {
  const { textAlign, textIndent, fontWeight, fontStyle, textDecorationLine, color } = element.style;
  const align = textAlign || element.getAttribute('align') || (element.localName === 'center' ? 'center' : '');
  const ink = color || (element.localName === 'font' && element.getAttribute('color')) || '';
  const given = { textAlign: align, textIndent, fontWeight, fontStyle, textDecorationLine, '--ink': ink };
  return Object.fromEntries(Object.entries(given).filter(([, value]) => value));
}

function propsOf(element: HTMLElement, name: string): Record<string, unknown> {
  const style = styleOf(element);
  const common = {
    'data-anchor': element.id || element.getAttribute('name') || undefined,
    class: style['--ink'] ? 'ink' : undefined,
    style,
  };
  if (name === 'a') {
    const target = element.getAttribute('href');
    const href = target?.startsWith('#') ? target : safeAddress(target, LINK);
    return { ...common, href };
  }
  if (name === 'img') {
    const src = safeAddress(element.getAttribute('src'), PICTURE);
    return { ...common, src: src && relayed(src), alt: element.getAttribute('alt') ?? '' };
  }
  if (name === 'td' || name === 'th')
    return { ...common, colSpan: span(element, 'colspan'), rowSpan: span(element, 'rowspan') };
  if (name === 'ol') return { ...common, start: Number(element.getAttribute('start')) || undefined };
  return common;
}

function drawn(node: Node, key: number): ComponentChild {
  if (node.nodeType === Node.TEXT_NODE) {
    const isBetweenCells = TABLE_PARTS.has(node.parentNode?.nodeName.toLowerCase() ?? '');
    return isBetweenCells ? null : node.textContent;
  }
  if (node.nodeType !== Node.ELEMENT_NODE) return null;
  const element = node as HTMLElement;
  const name = element.localName;
  if (DROPPED.has(name)) return null;
  const children = EMPTY.has(name) ? undefined : [...element.childNodes].map(drawn);
  const props = { ...propsOf(element, name), key };
  if (name === 'img') return <Picture {...props} />;
  if (!KEPT.has(name)) return h(name === 'center' ? 'div' : 'span', props, children);
  const view = h(name as 'p', props, children);
  return name === 'table' ? (
    <div key={key} class="html-table">
      {view}
    </div>
  ) : (
    view
  );
}

/** Says so when it can't be had: it may have held what the text is about. */
function Picture(props: { src?: string }) {
  const [failed, setFailed] = useState(!props.src);
  if (failed) return <span class="text-tertiary">［图片加载失败］</span>;
  return <img alt="" {...props} loading="lazy" referrerpolicy="no-referrer" onError={() => setFailed(true)} />;
}

/** Parsed without being run, and drawn anew from what is allowed: nothing of the source reaches the page as it is. */
const cleaned = (html: string): ComponentChild[] =>
  [...new DOMParser().parseFromString(html, 'text/html').body.childNodes].map(drawn);

/** HTML that came from outside. Tables scroll sideways, and links open outside the app. */
export function HtmlText({ html }: { html: string }) {
  const article = useRef<HTMLElement>(null);
  const content = useMemo(() => cleaned(html), [html]);

  const follow = async (event: MouseEvent) => {
    const link = (event.target as Element).closest('a');
    if (!link) return;
    event.preventDefault();
    const target = link.getAttribute('href');
    if (target?.startsWith('#')) {
      const anchors = [...(article.current?.querySelectorAll<HTMLElement>('[data-anchor]') ?? [])];
      const id = target.slice(1);
      anchors.find(({ dataset }) => dataset.anchor === id)?.scrollIntoView({ behavior: 'smooth' });
    } else if (target && (await canLaunch(target))) await launch(target);
  };

  return (
    <article ref={article} class="html-text select-text" onClick={(event) => void follow(event)}>
      {content}
    </article>
  );
}
