/*
 * Lets a guest type a job title, pick an area and open the result list. The typed text lives
 * twice, in the page's state for the field and in jobTitleInputTextProvider outside the page, and
 * `write` changes both. `search` leaves the words and the area in pendingGuestSearch, opens the
 * list and waits; the string that the list closes with becomes the new text.
 */
import { useRef, useState } from 'preact/hooks';
import { pushLocation, useAfterFirstFrame, useRoute, useWatch } from '../pages/index.ts';
import type { RegionNode } from '../records/resume.ts';
import type { JobTitleSuggestion } from '../records/suggestions.ts';
import { jobTitleInputTextProvider, jobTitleSuggestProvider } from '../subjects/writing/suggestions.ts';
import { useSuggestions } from '../subjects/writing/useSuggestions.ts';
import { CommonTitleBar } from '../ui/CommonTitleBar.tsx';
import { Page } from '../ui/Page.tsx';
import { TextField } from '../ui/TextField.tsx';
import { GuestSearchBar } from './GuestSearchBar.tsx';
import { GuestSearchRequest, jobSearchResultsProvider, pendingGuestSearch } from './JobSearchResultsController.ts';
import { JobSuggestions } from './JobSuggestions.tsx';

/** A search for people who have no account; the list that it opens may send them back to change their words. */
export function GuestSearchPage() {
  const { isOpen } = useRoute();
  const field = useRef<HTMLInputElement>(null);
  // The list keeps the place of the last search, and goes on there.
  const kept = useWatch(jobSearchResultsProvider, (list) => list.area);
  // Null means that nothing was picked here since the page opened or the list last closed, and
  // `area` then follows the list's own.
  const [chosen, setChosen] = useState<RegionNode | null>(null);
  const area = chosen ?? kept;
  const [text, setText] = useState('');

  const write = (next: string) => {
    setText(next);
    jobTitleInputTextProvider.holder.setState(next);
  };
  // The shared text is reset too, so that it starts out equal to the empty field.
  useAfterFirstFrame(() => write(''));

  const search = async (keyword: string) => {
    // Has to be set before the push, since the address of the list carries neither words nor area.
    pendingGuestSearch.holder.setState(new GuestSearchRequest({ keyword: keyword.trim(), area }));
    // Whoever comes back goes on typing.
    field.current?.focus({ preventScroll: true });
    const edited = await pushLocation<string>('/guest/job_list');
    // The page may have closed while the list was open; then nothing is written.
    if (!isOpen()) return;
    // The area may have been changed in the list; dropping the choice made here lets that one
    // show.
    setChosen(null);
    // Null leaves the text as typed, whereas '' from the list's cancel button empties the field,
    // which also hides the suggestions.
    if (edited !== null) write(edited);
  };
  const pickSuggestion = ({ title }: JobTitleSuggestion) => {
    write(title);
    // The title is passed on directly, because `text` in this render still holds what was typed
    // before.
    void search(title);
  };

  const searchField = (
    <TextField
      class="flex-1 min-w-0 pl-10"
      look="bare"
      label="搜索职位"
      hint="搜索职位"
      value={text}
      onChange={write}
      enterKeyHint="search"
      onEnter={() => search(text)}
      fieldRef={field}
      focusOnOpen
    />
  );
  return (
    <Page
      bar={
        <CommonTitleBar
          titleFills
          titleView={
            <div class="pr-15">
              <GuestSearchBar area={area} onPickArea={setChosen}>
                {searchField}
                <button
                  type="button"
                  class="thumb shrink-0 h-36 ml-10 mr-4 px-15 rounded-18 bg-brand text-on-brand font-medium active:opacity-80"
                  onClick={() => search(text)}
                >
                  搜索
                </button>
              </GuestSearchBar>
            </div>
          }
          withStatusBarPadding
        />
      }
    >
      {text !== '' && <Suggestions typed={text} onPick={pickSuggestion} />}
    </Page>
  );
}

function Suggestions({ typed, onPick }: { typed: string; onPick: (item: JobTitleSuggestion) => void }) {
  const items = useSuggestions(jobTitleSuggestProvider);
  // Null and an empty list both end in the hint.
  if (!items?.length) return <p class="pt-40 text-center text-13 text-tertiary">输入关键词获取联想</p>;
  return <JobSuggestions items={items} typed={typed} ignoreCase onPick={onPick} />;
}
