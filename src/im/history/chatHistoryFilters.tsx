/*
 * Two pages that each let one filter of the recruiter's chat history be chosen and hand the choice
 * back by closing the route with it. Neither writes the filter into the shared state; that is left
 * to whoever opened the page. The day is a draft until it is confirmed, while a tap on a job
 * closes the page at once.
 */
import { useState } from 'preact/hooks';
import { useHolder, useRoute, useWatch } from '../../pages/index.ts';
import { chatStartRangeOptions } from '../../records/options.ts';
import { PageStatus } from '../../state/index.ts';
import { ChatHistoryJobOption } from '../../subjects/chats/historyRecords.ts';
import { ChoiceRow } from '../../ui/ChoiceRow.tsx';
import { FilterPage } from '../../ui/FilterPage.tsx';
import { FilterChip, FilterChipGrid } from '../../ui/filterChips.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { employerChatHistoryProvider } from './EmployerChatHistoryController.ts';

/** How many days back a chat may have begun. Closes with that number. */
export function ChatHistoryDayFilterPage({ day = 0 }: { day?: number }) {
  const route = useRoute();
  // `day` only gives the first value. Clearing puts 0 here and does not close the route, so
  // nothing is handed back before the confirmation.
  const [chosen, choose] = useState(day);
  return (
    <FilterPage title="筛选" onClear={() => choose(0)} onConfirm={() => route.close(chosen)}>
      <section class="px-20">
        <h2 class="pt-24 pb-16 text-16 font-semibold">开始沟通时间</h2>
        <FilterChipGrid label="开始沟通时间">
          {chatStartRangeOptions.map(({ value, label }) => (
            <FilterChip key={value} chosen={value === chosen} onClick={() => choose(value)}>
              {label}
            </FilterChip>
          ))}
        </FilterChipGrid>
      </section>
    </FilterPage>
  );
}

/**
 * Its row is labelled 全部沟通过的职位, but the option handed back carries the shorter title 职位.
 */
const allJobs = new ChatHistoryJobOption({ id: 0, title: '职位' });

/** Which job the chats were about. Closes with a `ChatHistoryJobOption`; that of all jobs has the id 0. */
export function ChatHistoryJobFilterPage({ jobId = 0 }: { jobId?: number }) {
  const route = useRoute();
  // The jobs are those of the history's own holder; this page itself asks for them only on a
  // retry.
  const { loadJobs } = useHolder(employerChatHistoryProvider);
  const { jobs, jobsError } = useWatch(employerChatHistoryProvider);
  // Jobs that are there win over an error, so a failed reload keeps the list on show. An empty
  // list is truthy and counts as loaded; null without an error gives the initial status.
  const status = jobs ? PageStatus.dataFetchState : jobsError ? PageStatus.errorState : PageStatus.initializedState;
  return (
    <FilterPage title="职位筛选">
      <ChoiceRow label="全部沟通过的职位" selected={jobId === 0} onClick={() => route.close(allJobs)} />
      <PageStateView status={status} error={jobsError} onRetry={loadJobs} of={jobs} empty={null}>
        {(known) =>
          known.map((job) => (
            <ChoiceRow
              key={job.id}
              label={job.title ?? ''}
              selected={job.id === jobId}
              onClick={() => route.close(job)}
            />
          ))
        }
      </PageStateView>
    </FilterPage>
  );
}
