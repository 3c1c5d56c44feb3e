/*
 * Shows the recruiter's kesto journal with one tab for each entry of kestoJournalTypeOptions. A
 * single index ties the parts together: a tap on a tab or a change reported by KeepAliveTabs sets
 * it, and a tab's position is what assetJournalProvider gets to choose the list. JournalRow then
 * draws the entries, leaving title, amount text and the question of income to journal.ts.
 */
import { useState } from 'preact/hooks';
import { kestoJournalTypeOptions } from '../records/options.ts';
import { KeepAliveTabs } from '../ui/KeepAliveTabs.tsx';
import { Page } from '../ui/Page.tsx';
import { PagedListView } from '../ui/PagedListView.tsx';
import { assetJournalProvider, isJournalIncome, journalAmountText, journalEntryTitle } from './journal.ts';
import type { AssetJournalEntry } from './walletRecords.ts';

/** Where the recruiter's kesto came from, and where it went. */
export function KestoLedgerPage() {
  // A position in kestoJournalTypeOptions, not a type of its own: reordering the options changes
  // which label stands over which provider index.
  const [tab, show] = useState(0);
  return (
    <Page title="岫贝明细">
      <div class="h-full flex flex-col">
        <div role="tablist" class="shrink-0 px-15 py-4 flex">
          {kestoJournalTypeOptions.map(({ label }, index) => (
            <button
              key={label}
              type="button"
              role="tab"
              aria-selected={index === tab}
              class="flex-1 min-h-44 grid place-items-center text-14"
              onClick={() => show(index)}
            >
              <span class={`min-w-80 px-12 py-5 rounded-16 ${index === tab ? 'bg-brand text-on-brand' : ''}`}>
                {label}
              </span>
            </button>
          ))}
        </div>
        <div class="flex-1 min-h-0">
          <KeepAliveTabs index={tab} onIndexChange={show} count={kestoJournalTypeOptions.length}>
            {(index) => (
              <PagedListView provider={assetJournalProvider(index)} empty="暂无岫贝明细">
                {(entry, at) => <JournalRow key={entry.id ?? at} entry={entry} />}
              </PagedListView>
            )}
          </KeepAliveTabs>
        </div>
      </div>
    </Page>
  );
}

/**
 * Income is marked by the link colour alone; everything else keeps the inherited colour, and any
 * sign has to come from journalAmountText.
 */
const JournalRow = ({ entry }: { entry: AssetJournalEntry }) => (
  <article class="ml-16 pr-16 py-14 flex items-center gap-12 border-b-[0.5px] border-outline">
    <div class="grow min-w-0">
      <h2 class="text-15 leading-[1.4] break-words">{journalEntryTitle(entry)}</h2>
      <p class="mt-4 text-12 text-tertiary">{entry.created_at}</p>
    </div>
    <b class={`shrink-0 text-16 font-semibold ${isJournalIncome(entry) ? 'text-link' : ''}`}>
      {journalAmountText(entry)}
    </b>
  </article>
);
