/*
 * Lets a recruiter pick one of the online jobs, which come from the shared onlineJobsProvider.
 * Typing narrows the list on the spot, without asking the service again. The page hands its result
 * back through route.close: a tapped row closes it with that job, the cross with nothing, so
 * whoever opened it must expect both.
 */
import { useState } from 'preact/hooks';
import { useHolder, useRoute, useWatch } from '../pages/index.ts';
import { OnlineJobRow } from '../subjects/jobs/OnlineJobRow.tsx';
import { onlineJobsProvider } from '../subjects/jobs/onlineJobs.ts';
import { CommonTitleBar } from '../ui/CommonTitleBar.tsx';
import { Icon } from '../ui/Icon.tsx';
import { Page } from '../ui/Page.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { TextField } from '../ui/TextField.tsx';

/** Closes with the chosen one of the company's online jobs, or with nothing. */
export function ChatJobPickerPage({ jobId }: { jobId?: number | null }) {
  const route = useRoute();
  const { load } = useHolder(onlineJobsProvider);
  const { jobs, status, error } = useWatch(onlineJobsProvider);
  const [words, setWords] = useState('');
  // Plain, case-sensitive search in the titles: "java" doesn't find "Java". A job without a title
  // drops out as soon as something is typed, and is back when the field is empty.
  const found = words ? jobs.filter(({ title }) => title?.includes(words)) : jobs;
  // Closes without a value, which leaves the earlier choice to the opener.
  const close = (
    <button type="button" aria-label="关闭" class="w-75 h-56 pl-16 flex items-center" onClick={() => route.close()}>
      <Icon name="close" size={22} />
    </button>
  );
  // Tells a search that found nothing from a company that has no online jobs.
  const none = (
    <p role="status" class="py-60 text-center text-14 text-tertiary">
      {words ? '没有找到相关职位' : '暂无在线职位'}
    </p>
  );
  return (
    <Page bar={<CommonTitleBar title="选择职位" leading={close} showDivider={false} withStatusBarPadding />}>
      <TextField
        look="search"
        type="search"
        label="搜索职位"
        hint="搜索职位"
        value={words}
        onChange={setWords}
        enterKeyHint="search"
        leading={<Icon name="search" size={20} class="text-tertiary" />}
        class="sticky top-0 px-16 py-10 bg-surface"
      />
      <PageStateView status={status} error={error} onRetry={load} of={found} empty={none}>
        {() => (
          <div class="px-16">
            {found.map((job, index) => (
              <OnlineJobRow
                key={job.id ?? index}
                job={job}
                selected={job.id === jobId}
                onTap={() => route.close(job)}
              />
            ))}
          </div>
        )}
      </PageStateView>
    </Page>
  );
}
