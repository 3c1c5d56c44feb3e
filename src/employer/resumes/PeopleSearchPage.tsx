/*
 * Puts a search field and filters above a list of people by day. Typing changes nothing but the
 * field; the button sends the trimmed words to `search`, and the list follows through its own
 * provider. All props that aren't named here go on to `PagedDaysView` untouched.
 */
import type { ComponentChildren, ComponentProps } from 'preact';
import { useState } from 'preact/hooks';
import { CommonTitleBar } from '../../ui/CommonTitleBar.tsx';
import { NestedHeaderScrollView } from '../../ui/NestedHeaderScrollView.tsx';
import { Page } from '../../ui/Page.tsx';
import { PagedDaysView } from '../../ui/PagedDaysView.tsx';
import { CardPinnedBar } from '../../ui/PinnedBars.tsx';
import { SearchField } from '../../ui/TextField.tsx';

/**
 * Built on the props of `PagedDaysView`, so a change to what that list needs reaches the callers
 * of this page through the types.
 */
interface Props<P> extends ComponentProps<typeof PagedDaysView<P>> {
  title: string;
  hint: string;
  search: (words: string) => unknown;
  /** What else narrows the list. */
  filters: ComponentChildren;
}

/** People by day, with a search above them. The search scrolls away, the filters stay. */
export function PeopleSearchPage<P>({ title, hint, search, filters, ...list }: Props<P>) {
  const [words, setWords] = useState('');
  // Remembers the last words sent, so that `change` can tell whether the list is narrowed by a
  // search.
  const [searched, setSearched] = useState('');
  const run = (next: string) => {
    setSearched(next);
    void search(next);
  };
  // After a search for `Li`, deleting both letters runs one empty search and `searched` is empty
  // again. Further edits then wait for the button.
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
        <PagedDaysView {...list} />
      </NestedHeaderScrollView>
    </Page>
  );
}
