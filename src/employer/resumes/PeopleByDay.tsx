/*
 * Draws people from a paged source in groups by day, and offers a whole page with a search and
 * filters above such a list. The source supplies days, `OneDay` turns each into a heading with
 * cards, and the caller's `card` draws the person. `PeopleSearchPage` keeps just the text of the
 * search; the words go to the caller's `search`, and new results come back through the provider.
 * The two meet nowhere else, so `search` has to act on the source that is passed as `provider`.
 */
import type { ComponentChildren, VNode } from 'preact';
import { useState } from 'preact/hooks';
import type { PagedSource } from '../../net/index.ts';
import { CommonTitleBar } from '../../ui/CommonTitleBar.tsx';
import { DayOfCards } from '../../ui/DayHeading.tsx';
import { NestedHeaderScrollView } from '../../ui/NestedHeaderScrollView.tsx';
import { Page } from '../../ui/Page.tsx';
import { PagedListView } from '../../ui/PagedListView.tsx';
import { CardPinnedBar } from '../../ui/PinnedBars.tsx';
import { SearchField } from '../../ui/TextField.tsx';

interface Day<P> {
  /**
   * May be null, so it can't be the key of a day by itself. Joined with the index it can: a day
   * without a date in fourth place gets `null-3`.
   */
  readonly date: string | null;
  /**
   * Null is taken like an empty day: no cards are made.
   */
  readonly list: readonly P[] | null;
}

interface Props<P> {
  provider: PagedSource<Day<P>>;
  /** Stays the same function, so that a day that didn't change isn't drawn anew. */
  card: (person: P) => VNode;
}

/** People under the days on which they came. */
export const PeopleByDay = <P,>({ provider, card }: Props<P>) => (
  <PagedListView provider={provider}>
    {(day, index) => <OneDay key={`${day.date}-${index}`} day={day} card={card} />}
  </PagedListView>
);

/**
 * `map` also hands the index and the whole array to `card`, so a card function mustn't have an
 * optional second parameter that means something else.
 */
const OneDay = <P,>({ day, card }: Pick<Props<P>, 'card'> & { day: Day<P> }) => (
  <DayOfCards date={day.date}>{day.list?.map(card)}</DayOfCards>
);

interface SearchProps<P> extends Props<P> {
  title: string;
  hint: string;
  /**
   * Gets the trimmed words, or an empty text when the search is taken back.
   */
  search: (words: string) => unknown;
  /** What else narrows the list. */
  filters: ComponentChildren;
}

/** Such a list with a search above it. The search scrolls away, the filters stay. */
export function PeopleSearchPage<P>({ title, hint, search, filters, ...list }: SearchProps<P>) {
  const [words, setWords] = useState('');
  // What was last sent, as opposed to `words`, which follows the typing.
  const [searched, setSearched] = useState('');
  const run = (next: string) => {
    setSearched(next);
    void search(next);
  };
  // Emptying the field restores the full list at once, but only after a search: type and delete
  // without pressing the button, and no request is made.
  const change = (next: string) => {
    setWords(next);
    if (next === '' && searched !== '') run('');
  };
  return (
    <Page bar={<CommonTitleBar title={title} showDivider={false} withStatusBarPadding />} background="subtle">
      <NestedHeaderScrollView
        header={
          <div class="pl-12 pt-4 pb-6 flex items-center bg-surface">
            <SearchField label={hint} hint={hint} value={words} onChange={change} enterKeyHint="done" />
            <button
              type="button"
              class="shrink-0 h-44 px-16 text-14 text-secondary active:opacity-40"
              onClick={() => run(words.trim())}
            >
              搜索
            </button>
          </div>
        }
        pinned={
          <CardPinnedBar>
            <div class="h-44 px-16 flex items-center gap-20 text-14">{filters}</div>
          </CardPinnedBar>
        }
      >
        <PeopleByDay {...list} />
      </NestedHeaderScrollView>
    </Page>
  );
}
