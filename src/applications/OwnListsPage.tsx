/*
 * Lays out a heading, a pinned pill bar and the tab panes in one nested scroll view. The pills and
 * the panes share one index, and the caller renders the content for each index. The scroll offset
 * decides whether the page title is blank or repeats the heading, so that the words are not shown
 * twice.
 */
import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import type { TabOption } from '../records/options.ts';
import { KeepAliveTabs } from '../ui/KeepAliveTabs.tsx';
import { NestedHeaderScrollView } from '../ui/NestedHeaderScrollView.tsx';
import { Page } from '../ui/Page.tsx';
import { PillTabBar } from '../ui/PillTabBar.tsx';

/** How far the heading has to go before the title bar takes its words over. */
const HEADING_GONE = 50;

interface Props {
  title: string;
  note: string;
  tabs: readonly TabOption[];
  /** Opens first. */
  tab: number;
  children: (index: number) => ComponentChildren;
}

/** Lists that only the candidate sees, side by side under one heading. */
export function OwnListsPage({ title, note, tabs, tab, children }: Props) {
  // Clamps the wished tab to those that exist: with three tabs, 7 opens index 2 and -1 opens index
  // 0. It is read for the first render only, so a later change of `tab` does not switch the pane.
  // With no tabs at all the index would be -1.
  const [index, setIndex] = useState(Math.min(Math.max(tab, 0), tabs.length - 1));
  // Turns true above an offset of 50 and false below it. At exactly 50 it keeps its value.
  const [isHeadingGone, setHeadingGone] = useState(false);
  return (
    <Page title={isHeadingGone ? title : ''}>
      <NestedHeaderScrollView
        onScroll={(offset) => offset !== HEADING_GONE && setHeadingGone(offset > HEADING_GONE)}
        header={
          <div class="px-15 pb-12 border-b-[0.5px] border-second">
            <h2 class="text-24 font-semibold leading-[1.3]">{title}</h2>
            <p class="mt-6 text-12 leading-[1.5] text-tertiary text-balance">{note}</p>
          </div>
        }
        pinned={
          <div class="bg-surface">
            <PillTabBar labels={tabs.map(({ label }) => label)} index={index} onTap={setIndex} spread />
          </div>
        }
      >
        <div class="bg-subtle">
          <KeepAliveTabs index={index} onIndexChange={setIndex} count={tabs.length}>
            {children}
          </KeepAliveTabs>
        </div>
      </NestedHeaderScrollView>
    </Page>
  );
}
