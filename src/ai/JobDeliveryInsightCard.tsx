/*
 * Shows how many people applied for a job lately and how its employer handles resumes. The card
 * waits for the job's insight and stays away when neither part has anything to say. The employer's
 * pace is either drawn as figures or, while locked, replaced by an offer: a purchase for this job
 * where it has a price, otherwise the way to membership.
 */
import type { ComponentChildren } from 'preact';
import { unlockJobInsight } from '../billing/pages.ts';
import { pushLocation } from '../pages/index.ts';
import { jobDeliveryInsightProvider } from '../subjects/jobs/jobInsight.ts';
import type { EmployerPaceStats, JobCastingStats, JobDeliveryInsight } from '../subjects/jobs/jobInsightRecords.ts';
import { InsightCard, WhenLoaded } from '../ui/InsightCard.tsx';
import { useOneAtATime } from '../ui/oneAtATime.ts';
import { perform } from '../ui/perform.ts';
import { showToast } from '../ui/toast.tsx';

/** How crowded a job is, and how fast its employer answers. */
export const JobDeliveryInsightCard = ({ jobId }: { jobId: number }) => (
  <WhenLoaded source={jobDeliveryInsightProvider(jobId)}>
    {(insight) => {
      if (!insight) return null;
      const { casting, pace, window_days } = insight;
      // An empty text from applicationsText means there is nothing to tell of applications.
      // Without this check a title would stand above an empty card.
      if (!applicationsText(casting, window_days) && !pace.available) return null;
      return (
        <InsightCard title="这个岗位的投递情况" note={`近 ${window_days} 天`}>
          <Applications casting={casting} days={window_days} />
          {pace.available && (
            <div class="mt-12 pt-12 border-t border-second">
              {pace.locked ? <LockedPace jobId={jobId} insight={insight} /> : <Pace pace={pace} />}
            </div>
          )}
        </InsightCard>
      );
    }}
  </WhenLoaded>
);

/**
 * The service's hint wins over all else, then the note of few applications, then the count. With
 * neither of the first two, 12 in 30 days reads "近 30 天 12 人投递", and a total of 0 gives an empty
 * text.
 */
function applicationsText({ hint, low_volume, total }: JobCastingStats, days: number): string {
  if (hint) return hint;
  if (low_volume) return '近期投递较少';
  return total > 0 ? `近 ${days} 天 ${total} 人投递` : '';
}

const Applications = ({ casting, days }: { casting: JobCastingStats; days: number }) => {
  // The label goes only with the plain count; a hint or the note of few applications stands alone.
  const { hint, low_volume, competition_label } = casting;
  return (
    <>
      <p class="text-14">{applicationsText(casting, days)}</p>
      {!hint && !low_volume && <p class="mt-2 text-12 text-secondary">{competition_label}</p>}
    </>
  );
};

/** "9.90 元", "10 元"; nothing when a job can't be bought alone. */
function priceText(fen: number): string {
  if (fen < 1) return '';
  // Prices are whole fen: 990 leaves 90 after division by 100 and so gets two decimals, 1000
  // leaves 0 and gets none.
  return `${fen % 100 === 0 ? fen / 100 : (fen / 100).toFixed(2)} 元`;
}

function LockedPace({ jobId, insight }: { jobId: number; insight: JobDeliveryInsight }) {
  // An empty text means the job isn't sold alone. It steers the sentence, the button's label and
  // what a click does, so the three stay in step.
  const price = priceText(insight.single_price);
  const [unlock, running] = useOneAtATime(async () => {
    // Serves for the success text and is also handed to perform for what it has to tell, so both
    // look alike and stay for four seconds.
    const tell = (text: string) => showToast(text, 4000);
    await perform(async () => void tell(await unlockJobInsight(jobId)), { tell });
  });
  return (
    <div class="flex items-center gap-10 text-14">
      <span class="flex-1 min-w-0 text-link">
        {price ? `${price} 解锁该岗位${insight.single_validity_days}天` : '开通会员查看这家单位处理简历的节奏'}
      </span>
      <button
        type="button"
        disabled={running}
        class="shrink-0 -my-10 -mr-15 px-15 min-h-44 font-semibold text-link disabled:text-tertiary"
        onClick={() => void (price ? unlock() : pushLocation('/my/vip'))}
      >
        {running ? '处理中' : price ? '解锁' : '去开通'}
      </button>
    </div>
  );
}

const Pace = ({ pace }: { pace: EmployerPaceStats }) => (
  <>
    <p class="text-12 text-secondary">这家单位处理简历的节奏</p>
    <p class="mt-4 text-14">{pace.label || '这家单位已有处理记录'}</p>
    <div class="mt-10 flex">
      <Figure value={pace.avg_days} unit="天">
        平均处理
      </Figure>
      <Figure value={pace.pct_7d} unit="%">
        7 天内处理
      </Figure>
      <Figure value={pace.sample_size} unit="份">
        样本量
      </Figure>
    </div>
  </>
);

/**
 * A figure of zero or less is left out, unit and caption included; the others share the width. If
 * all three are missing, only the sentence above them remains.
 */
const Figure = ({ value, unit, children }: { value: number; unit: string; children: ComponentChildren }) =>
  value > 0 ? (
    <p class="flex-1 text-12 text-secondary">
      <span class="block text-link">
        <span class="text-20 font-semibold">{value}</span> {unit}
      </span>
      {children}
    </p>
  ) : null;
