import { useHolder, useWatch } from '../pages/index.ts';
import { showAppDialog } from '../ui/dialog.tsx';
import { Icon } from '../ui/Icon.tsx';
import { isUnitSuggestion, type JobSearchPageProvider } from './JobSearchPageNotifier.ts';
import { JobSuggestions } from './JobSuggestions.tsx';

const hotSearchKeywords = [
  ...['护士', '检验', '康复', '麻醉', '放射', '药剂师', '口腔'],
  ...['儿科', '中医', '骨科', '眼科', '超声', '肿瘤', '急诊'],
];

const unitTag = <span class="shrink-0 px-4 rounded-4 bg-brand/10 text-12 text-brand dark:text-brand-300">单位</span>;

/** What to search for: suggestions for the typed text, else earlier and popular searches. */
export function JobSearchPanel({ provider }: { provider: JobSearchPageProvider }) {
  const page = useHolder(provider);
  const { keyword, suggestions, history } = useWatch(provider);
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
  const askToClear = () =>
    void showAppDialog({
      title: '温馨提示',
      message: '确认清空历史搜索记录吗？',
      cancelText: '取消',
      onConfirm: (close) => {
        page.clearHistory();
        close();
      },
    });
  return (
    <>
      <Words title="历史搜索" words={history} onPick={page.onHistoryOrHotTapped} onClear={askToClear} />
      <Words title="热门搜索" words={hotSearchKeywords} onPick={page.onHistoryOrHotTapped} />
    </>
  );
}

interface WordsProps {
  title: string;
  words: readonly string[];
  onPick: (word: string) => void;
  onClear?: () => void;
}

const Words = ({ title, words, onPick, onClear }: WordsProps) => (
  <section class="px-15 pb-10">
    <div class="h-44 flex items-center justify-between">
      <h2 class="text-15 font-semibold">{title}</h2>
      {onClear && words.length > 0 && (
        <button
          type="button"
          aria-label="清空历史搜索"
          class="size-44 -mr-12 grid place-items-center text-tertiary active:opacity-40"
          onClick={onClear}
        >
          <Icon name="trash" size={18} />
        </button>
      )}
    </div>
    <div class="flex flex-wrap gap-10">
      {words.map((word) => (
        <button
          key={word}
          type="button"
          class="max-w-full min-h-36 px-14 rounded-8 bg-subtle dark:bg-second text-14 truncate active:opacity-50"
          onClick={() => onPick(word)}
        >
          {word}
        </button>
      ))}
    </div>
  </section>
);
