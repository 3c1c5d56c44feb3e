/*
 * Draws the cards about a job's competition: who else applied, a hint for the time of waiting, and
 * similar jobs with fewer applicants. Each part gets its data by job id from a provider and
 * renders nothing when there is nothing available. Where details are locked, a link leads to the
 * membership page and, on return, invalidates the source so that the card loads again.
 */
import { pushLocation, useWatch } from '../pages/index.ts';
import { jobDeliveryInsightProvider } from '../subjects/jobs/jobInsight.ts';
import type { AlternativeJob, JobPeers } from '../subjects/jobs/jobInsightRecords.ts';
import { Icon } from '../ui/Icon.tsx';
import { InsightCard, WhenLoaded } from '../ui/InsightCard.tsx';
import { jobAlternativesProvider, jobPeersProvider, type PeerBucketShare, peerShares } from './jobPeers.ts';

interface Props {
  jobId: number;
}

/** Who else applies for such jobs. */
export const PeersCard = ({ jobId }: Props) => {
  // The same source is watched by WhenLoaded and invalidated by the link. When the peers are
  // locked, the summary is still shown and the link takes the place of the distributions.
  const source = jobPeersProvider(jobId);
  return (
    <WhenLoaded source={source}>
      {(peers) =>
        peers?.available ? (
          <InsightCard title="和我一起投这个岗位的人">
            <p class="text-14 leading-[1.5]">{summaryOf(peers)}</p>
            {peers.locked ? (
              <MemberLink onReturn={() => source.invalidate()}>
                开通会员查看同类竞争者的学历、年限、薪资与持证情况
              </MemberLink>
            ) : (
              <>
                {peerShares(peers).map(({ heading, shares }) => (
                  <Distribution key={heading} heading={heading} shares={shares} />
                ))}
                <p class="mt-15 text-12 text-tertiary">
                  分布口径：同科室、同城市近 {peers.window_days} 天投递者简历自填信息
                </p>
              </>
            )}
          </InsightCard>
        ) : null
      }
    </WhenLoaded>
  );
};

/**
 * With 90 days, 7 applicants and 2 processed, the sentence names all three numbers. With 0
 * processed, the second half is left out, so nobody reads that no one got further.
 */
function summaryOf({ window_days, sample_size, processed }: JobPeers): string {
  const applied = `近 ${window_days} 天同科室、同城市共 ${sample_size} 人投递`;
  return processed > 0 ? `${applied}，${processed} 人进入下一轮` : applied;
}

/**
 * The bar stops at 100 percent, as a count above the sample size would give a larger share. The
 * figure beside it is printed as it is.
 */
const Distribution = ({ heading, shares }: { heading: string; shares: PeerBucketShare[] }) => (
  <section class="mt-15">
    <h4 class="mb-8 text-13 font-semibold">{heading}</h4>
    {shares.map(({ label, percent }) => (
      <p key={label} class="mt-6 flex items-center text-12 text-secondary">
        <span class="w-88 shrink-0">{label}</span>
        <span class="flex-1 h-6 rounded-4 overflow-hidden bg-second">
          <span class="block h-full rounded-4 bg-brand" style={{ width: `${Math.min(percent, 100)}%` }} />
        </span>
        <span class="w-36 shrink-0 text-right">{percent}%</span>
      </p>
    ))}
  </section>
);

/** What to do while an employer says nothing. */
export function FollowUpHint({ jobId }: Props) {
  // Missing data counts as 0, so the hint about people getting further does not show before the
  // insight has loaded.
  const passed = useWatch(jobDeliveryInsightProvider(jobId)).data?.casting.passed ?? 0;
  // Undefined until loaded, which the test below treats like a plain no.
  const hasAlternatives = useWatch(jobAlternativesProvider(jobId)).data?.available;
  // The hint needs at least one of the two facts. When both hold, the text about people who got
  // further wins, and the one about other jobs shows only when `passed` is 0.
  if (passed < 1 && !hasAlternatives) return null;
  return (
    <p class="px-15 flex gap-8 text-13 leading-[1.5] text-secondary">
      <Icon name="hint" size={18} class="shrink-0 text-link" />
      {passed > 0 ? '这家单位近 90 天有人进入下一轮，可以再等等看' : '还没收到反馈的话，可以先看看竞争更小的同类岗位'}
    </p>
  );
}

/** Similar jobs with fewer applicants. */
export const AlternativesCard = ({ jobId }: Props) => {
  // The membership link appears only if the list is locked and empty. A locked list that still
  // holds some jobs shows those jobs without the link.
  const source = jobAlternativesProvider(jobId);
  return (
    <WhenLoaded source={source}>
      {(alternatives) =>
        alternatives?.available ? (
          <InsightCard title="看看竞争更小的同类岗位">
            {alternatives.list.map((job) => (
              <AlternativeRow key={job.job_id} job={job} />
            ))}
            {alternatives.list.length === 0 && alternatives.locked && (
              <MemberLink onReturn={() => source.invalidate()}>开通会员查看竞争更小的同类岗位</MemberLink>
            )}
          </InsightCard>
        ) : null
      }
    </WhenLoaded>
  );
};

/**
 * The negative margin and the extra 30px of width let the pressed background reach past the card's
 * padding on both sides, while px-15 keeps the text in line.
 */
const AlternativeRow = ({ job }: { job: AlternativeJob }) => (
  <button
    type="button"
    class="w-[calc(100%+30px)] -mx-15 px-15 py-10 flex items-center gap-10 text-left active:bg-second"
    onClick={() => void pushLocation('/job/detail?is_ad=0', job.job_id)}
  >
    <span class="flex-1 min-w-0">
      <span class="text-15 leading-[1.4] line-clamp-2 break-words">{job.title}</span>
      <span class="mt-2 text-12 text-tertiary line-clamp-2 break-words">{job.company_title}</span>
    </span>
    <span class="shrink-0 text-12 text-secondary">{job.casting_total} 人投递</span>
    <Icon name="chevronRight" size={16} class="shrink-0 text-tertiary" />
  </button>
);

/** Whoever comes back from it may have become a member. */
const MemberLink = ({ onReturn, children }: { onReturn: () => void; children: string }) => (
  <button
    type="button"
    class="w-full mt-4 min-h-44 flex items-center gap-10 text-left text-14 text-link"
    onClick={() => void pushLocation('/my/vip').then(onReturn)}
  >
    <span class="flex-1">{children}</span>
    <Icon name="chevronRight" size={16} class="shrink-0" />
  </button>
);
