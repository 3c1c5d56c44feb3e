/*
 * Puts four lists behind tabs and keeps the counts in the tab titles fresh. The caller supplies
 * what differs between the two sides, while both feedback lists are the same for either. The stats
 * are invalidated when an interview changes, a new day begins, the page is shown again or a list
 * is pulled, and the titles are built anew from what they then hold.
 */
import type { ComponentType } from 'preact';
import { useRef, useState } from 'preact/hooks';
import { pushPage, useEvent, useShownAgain, useWatch } from '../pages/index.ts';
import { InterviewsChangedEvent } from '../state/events.ts';
import type { FollowTabs } from '../ui/AppTabBar.tsx';
import { KeepAliveTabs } from '../ui/KeepAliveTabs.tsx';
import { Page } from '../ui/Page.tsx';
import { type PagedListProps, PagedListView } from '../ui/PagedListView.tsx';
import { PillTabBar } from '../ui/PillTabBar.tsx';
import { useNewDay } from '../ui/useNewDay.ts';
import { type InterviewCardProps, PastDay, SingleInterview } from './cards.tsx';
import {
  type employerInterviewHistoryProvider,
  type employerInterviewScheduleProvider,
  type employerInterviewStatsProvider,
  feedbackDoneProvider,
  feedbackWaitProvider,
  titleWithCount,
} from './lists.ts';
import { FeedbackStatus, type InterviewRecord } from './records.ts';

interface Props {
  stats: typeof employerInterviewStatsProvider;
  schedule: typeof employerInterviewScheduleProvider;
  history: typeof employerInterviewHistoryProvider;
  Card: ComponentType<InterviewCardProps>;
  Detail: ComponentType<{ interviewId: number }>;
}

/** All interviews of one side: those to come, those without a result, those with one, and the past. */
export function InterviewManagementPage({ stats, schedule, history, Card, Detail }: Props) {
  const [index, setIndex] = useState(0);
  // The link from the tabs to the tab bar: the bar puts a function here, and KeepAliveTabs calls
  // it as the pages move. As a ref it causes no render, and a move before it is set does nothing.
  const follow = useRef<FollowTabs | null>(null);
  const counted = useWatch(stats, ({ data }) => data);
  // Touches the counts alone, not the four lists.
  const recount = () => stats.invalidate();
  useEvent(InterviewsChangedEvent, recount);
  useNewDay(recount);
  useShownAgain(recount);
  // The order must match that of the lists below, since one index picks from both: 1 is 待反馈 here
  // and feedbackWaitProvider there.
  const titles = [
    '面试日程',
    titleWithCount('待反馈', counted, FeedbackStatus.waiting),
    titleWithCount('已反馈', counted, FeedbackStatus.given),
    '历史面试',
  ];

  const open = ({ id }: InterviewRecord) => void pushPage(<Detail interviewId={id ?? 0} />);
  const single = (one: InterviewRecord) => <SingleInterview key={one.id} interview={one} onTap={open} />;
  // Gives back a function, so the element of a tab is made only when KeepAliveTabs asks for it.
  // The comma in the type parameter keeps TSX from reading it as a tag.
  const list =
    <T,>(provider: PagedListProps<T>['provider'], entry: PagedListProps<T>['children']) =>
    () => (
      <PagedListView class="px-15 pt-10" provider={provider} onPull={recount} followsPagesAbove>
        {entry}
      </PagedListView>
    );
  // The last list holds whole days instead of single interviews, so its entries are keyed by the
  // day and not by an id.
  const lists = [
    list(schedule, (one) => <Card key={one.id} interview={one} onTap={open} />),
    list(feedbackWaitProvider, single),
    list(feedbackDoneProvider, single),
    list(history, (group) => <PastDay key={group.day} group={group} onTap={open} />),
  ];
  return (
    <Page title="面试管理" background="subtle">
      <div class="h-full flex flex-col">
        <PillTabBar labels={titles} index={index} onTap={setIndex} follow={follow} spread />
        <div class="grow min-h-0">
          <KeepAliveTabs
            index={index}
            onIndexChange={setIndex}
            count={titles.length}
            onMove={(place) => follow.current?.(place)}
          >
            {(tab) => lists[tab]?.()}
          </KeepAliveTabs>
        </div>
      </div>
    </Page>
  );
}
