import type { VNode } from 'preact';
import type { OfDay } from '../net/index.ts';
import { type PagedListProps, PagedListView } from './PagedListView.tsx';

interface Props<T> extends Omit<PagedListProps<OfDay<T>>, 'children'> {
  /** Draws one entry. It stays the same function, so that an entry that didn't change isn't drawn anew. */
  card: (entry: T) => VNode;
}

/** Hardly any card of a person or a job is lower. */
const CARD_HEIGHT = 120;

/** Entries under the days on which they came. Each stands for itself in the list: a day can have hundreds. */
export const PagedDaysView = <T,>({ card, ...list }: Props<T>) => (
  <PagedListView entryHeight={CARD_HEIGHT} {...list}>
    {({ id, ...one }, index) => <EntryOfDay key={id || index} {...one} card={card} />}
  </PagedListView>
);

const EntryOfDay = <T,>({ heading, entry, card }: Omit<OfDay<T>, 'id'> & Pick<Props<T>, 'card'>) => (
  <>
    {heading !== undefined && <h2 class="px-12 pt-16 text-13 text-secondary">{heading}</h2>}
    {card(entry)}
  </>
);
