/*
 * Offers words to search for while the results are hidden. Suggestions, when there are some, take
 * the whole panel; otherwise history and popular words stand there, and a tap on one fills the
 * field and searches at once.
 */
import { useHolder, useWatch } from '../pages/index.ts';
import { hotSearchKeywords } from '../records/options.ts';
import { confirmed } from '../ui/dialog.tsx';
import { SearchWords } from '../ui/SearchWords.tsx';
import { isUnitSuggestion, type JobSearchPageProvider } from './JobSearchPageNotifier.ts';
import { JobSuggestions } from './JobSuggestions.tsx';

const unitTag = <span class="shrink-0 px-4 rounded-4 bg-tint text-12 text-link">单位</span>;

/** What to search for: suggestions for the typed text, else earlier and popular searches. */
export function JobSearchPanel({ provider }: { provider: JobSearchPageProvider }) {
  const page = useHolder(provider);
  const { keyword, suggestions, history } = useWatch(provider);
  // Blank text empties the suggestions in the notifier, so clearing the field leads back to the
  // history.
  if (suggestions.length > 0) {
    return (
      <JobSuggestions
        items={suggestions}
        typed={keyword ?? ''}
        tag={(item) => isUnitSuggestion(item) && unitTag}
        onPick={page.onSuggestionTapped}
      />
    );
  }
  const askToClear = async () => {
    // Clearing can't be undone from here, hence the question first.
    if (await confirmed({ title: '温馨提示', message: '确认清空历史搜索记录吗？' })) page.clearHistory();
  };
  return (
    <>
      <SearchWords title="历史搜索" words={history} onPick={page.onHistoryOrHotTapped} onClear={askToClear} />
      <SearchWords title="热门搜索" words={hotSearchKeywords} onPick={page.onHistoryOrHotTapped} />
    </>
  );
}
