import { ApplicationProgressPage } from '../applications/pages.ts';
import { pushLocation, pushPage, useHolder, useRoute, useSetUp, useWatch } from '../pages/index.ts';
import { lookupEducationLabel, lookupExperienceLabel, salaryRangeLabel } from '../records/options.ts';
import { Icon, type IconName } from '../ui/Icon.tsx';
import { Avatar } from '../ui/NetworkImage.tsx';
import { Page } from '../ui/Page.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { ThemedButton } from '../ui/ThemedButton.tsx';
import { showCenterToast } from '../ui/toast.tsx';
import { applyToJob } from './applyToJob.tsx';
import { chatWithRecruiter } from './chatWithRecruiter.ts';
import {
  type JobDetailController,
  type JobDetailState,
  jobDetailControllerProvider,
  jobDetailIsAdHolder,
  jobDetailKeywordHolder,
} from './JobDetailController.ts';
import { JobDescription, JobFacts, nameOf, Recruiter, Section } from './jobSections.tsx';
import { CompanyDetailPage, showJobShareSheet } from './pages.ts';
import type { JobDetail } from './records.ts';

interface Props {
  jobId: number;
  isAd?: number;
  /** What the candidate had searched for. */
  keyword?: string;
}

/** A job with everything about it, and the candidate's two ways to get it: talk to the recruiter, and apply. */
export function JobDetailPage({ jobId, isAd = 0, keyword = '' }: Props) {
  const provider = jobDetailControllerProvider(jobId);
  const controller = useHolder(provider);
  const state = useWatch(provider);
  useSetUp(() => {
    jobDetailIsAdHolder.holder.setState(isAd);
    jobDetailKeywordHolder.holder.setState(keyword);
  });
  const { data, status, error } = state;
  const report = () => void pushLocation(`/job/report?job_id=${jobId}`);
  return (
    <Page
      title="职位详情"
      background="subtle"
      right={data && <TitleActions state={state} controller={controller} onReport={report} />}
      bottom={data && <NextSteps jobId={jobId} state={state} controller={controller} />}
    >
      <PageStateView status={status} error={error} onRetry={controller.load}>
        {data && <Sections detail={data} isOnline={state.isOnline} onReport={report} />}
      </PageStateView>
    </Page>
  );
}

interface ActionProps {
  state: JobDetailState;
  controller: JobDetailController;
}

function TitleActions({ state, controller, onReport }: ActionProps & { onReport: () => void }) {
  const { data, isFavourite } = state;
  const toggleFavourite = async () => {
    const changed = await (isFavourite ? controller.removeFavourite() : controller.addFavourite());
    const { error } = controller.state;
    if (changed) showCenterToast(isFavourite ? '已取消收藏' : '收藏成功');
    else if (error) showCenterToast(error.message);
  };
  return (
    <div class="pr-6 flex">
      <TitleAction icon="star" label="收藏" pressed={isFavourite} onClick={toggleFavourite} />
      <TitleAction icon="warning" label="举报" onClick={onReport} />
      <TitleAction icon="share" label="分享" onClick={() => data && showJobShareSheet(data)} />
    </div>
  );
}

interface TitleActionProps {
  icon: IconName;
  label: string;
  /** For what is on or off. */
  pressed?: boolean;
  onClick: () => unknown;
}

export const TitleAction = ({ icon, label, pressed, onClick }: TitleActionProps) => (
  <button
    type="button"
    aria-label={label}
    aria-pressed={pressed}
    class={`w-40 h-56 grid place-items-center active:opacity-40 ${pressed ? 'text-brand dark:text-brand-300' : ''}`}
    onClick={() => void onClick()}
  >
    <Icon name={icon} size={22} fill={pressed ? 'currentColor' : 'none'} />
  </button>
);

interface SectionsProps {
  detail: JobDetail;
  isOnline: boolean;
  onReport: () => void;
}

const Sections = ({ detail, isOnline, onReport }: SectionsProps) => {
  const { job, hr, company } = detail;
  const employer = [nameOf(company), hr?.post].filter(Boolean).join('  ');
  return (
    <div class="pb-16">
      <Header detail={detail} isOnline={isOnline} />
      <Section>
        <Recruiter hr={hr} unnamed="hr" line={employer || '地区'} />
      </Section>
      <Section title="职位详情">
        <JobDescription text={job?.job_desc} />
      </Section>
      <Employer detail={detail} />
      <button
        type="button"
        class="mx-12 mt-10 px-15 py-10 flex gap-6 text-left text-13 leading-[1.6]"
        onClick={onReport}
      >
        <Icon name="warning" size={16} class="mt-2 text-accent" />
        <span class="text-secondary">
          温馨提示: 求职过程中如遇到招聘单位有收费，扣押证件的违法行为，请提高警惕，谨防上当受骗！
          <span class="text-brand dark:text-brand-300">我要举报&gt;&gt;</span>
        </span>
      </button>
    </div>
  );
};

function Header({ detail: { job, address, company }, isOnline }: Pick<SectionsProps, 'detail' | 'isOnline'>) {
  const benefits = company?.benefit.map((benefit) => benefit.trim()).filter(Boolean) ?? [];
  return (
    <Section>
      <div class="flex items-start gap-12">
        <h2 class="flex-1 min-w-0 text-20 font-semibold leading-[1.35] line-clamp-4 break-words">{job?.title}</h2>
        {isOnline ? (
          <span class="shrink-0 text-20 font-semibold leading-[1.35] text-urgent">{salaryRangeLabel(job?.salary)}</span>
        ) : (
          <span class="shrink-0 text-16 leading-[27px] text-tertiary">职位已下线</span>
        )}
      </div>
      <JobFacts
        facts={[
          ['location', [address?.province_name, address?.city_name].filter(Boolean).join('-')],
          ['briefcase', lookupExperienceLabel(job?.experience)],
          ['education', lookupEducationLabel(job?.education)],
        ]}
      />
      {benefits.length > 0 && (
        <ul class="mt-12 flex flex-wrap gap-6">
          {benefits.map((benefit) => (
            <li key={benefit} class="px-8 py-3 rounded-4 bg-subtle text-12 text-secondary break-words">
              {benefit}
            </li>
          ))}
        </ul>
      )}
    </Section>
  );
}

function Employer({ detail: { company } }: Pick<SectionsProps, 'detail'>) {
  const about = [company?.company_category, company?.company_size].filter(Boolean).join(' · ');
  return (
    <button
      type="button"
      class="w-[calc(100%-24px)] mx-12 mt-10 p-15 rounded-12 bg-surface flex items-center gap-10 text-left active:bg-second"
      onClick={() => void pushPage(<CompanyDetailPage companyId={company?.id ?? 0} />)}
    >
      <Avatar src={company?.logo} name={nameOf(company)} size={44} />
      <span class="flex-1 min-w-0">
        <span class="text-16 font-semibold leading-[1.3] line-clamp-2 break-words">{nameOf(company)}</span>
        {about && <span class="mt-4 block text-13 text-secondary">{about}</span>}
      </span>
      <Icon name="chevronRight" class="text-tertiary" />
    </button>
  );
}

function NextSteps({ jobId, state, controller }: ActionProps & { jobId: number }) {
  const { isOpen } = useRoute();
  const { data, canApply, chatted, isOnline } = state;
  const chat = async () => {
    await chatWithRecruiter(jobId, data?.job?.user_id ?? 0, isOpen);
    if (isOpen()) void controller.refreshChatStatus();
  };
  const apply = () =>
    canApply ? applyToJob(controller, isOpen) : void pushPage(<ApplicationProgressPage jobId={jobId} />);
  return (
    <div class="shrink-0 px-15 py-10 flex gap-10 bg-surface border-t-[0.5px] border-outline">
      <ThemedButton class="flex-1" disabled={!isOnline} label={chatted ? '继续沟通' : '立即沟通'} onClick={chat} />
      <ThemedButton
        class="flex-1"
        disabled={!isOnline}
        label={canApply ? '投递简历' : '查看投递进度'}
        onClick={apply}
      />
    </div>
  );
}
