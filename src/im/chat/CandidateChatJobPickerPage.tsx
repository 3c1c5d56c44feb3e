import { useRoute } from '../../pages/index.ts';
import { userIdOf } from '../../records/imAccounts.ts';
import { joined } from '../../records/joined.ts';
import { asyncValue, family } from '../../state/index.ts';
import { CandidateChatApi } from '../../subjects/chats/CandidateChatApi.ts';
import { AsyncView } from '../../ui/AsyncView.tsx';
import { Page } from '../../ui/Page.tsx';

/** A recruiter's open jobs, by the messaging account, to choose what a chat is about. */
const chatJobChoicesProvider = family((account: string) =>
  asyncValue(async () => (await CandidateChatApi.selectChatJobs(userIdOf(account))).data?.list, { kept: false }),
);

/** Closes with the chosen job's id. */
export function CandidateChatJobPickerPage({ peerUid }: { peerUid: string }) {
  const route = useRoute();
  return (
    <Page title="选择沟通职位" background="subtle">
      <AsyncView provider={chatJobChoicesProvider(peerUid)} empty="该单位暂无在招职位">
        {(jobs) => (
          <ul class="p-12">
            {jobs.map(({ job_id, title, salary, education, experience }, i) => (
              <li key={job_id ?? i} class="mb-12">
                <button
                  type="button"
                  class="w-full p-16 rounded-12 bg-surface text-left active:opacity-60"
                  onClick={() => route.close(job_id ?? 0)}
                >
                  <span class="flex items-start gap-12 text-16 font-semibold leading-[1.4]">
                    <span class="flex-1 min-w-0 line-clamp-2">{title}</span>
                    <span class="shrink-0 text-urgent">{salary}</span>
                  </span>
                  <span class="mt-8 block min-h-18 text-13 text-tertiary">{joined(' | ', education, experience)}</span>
                </button>
              </li>
            ))}
          </ul>
        )}
      </AsyncView>
    </Page>
  );
}
