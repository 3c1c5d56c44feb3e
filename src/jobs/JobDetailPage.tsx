/*
 * Lays out one job: title actions above, the job's sections in the middle, and the chat and apply
 * buttons below. JobDetailPage watches the controller's state and passes it down, so the parts
 * keep no state of their own; taps go back to the controller or open another page. The actions
 * above and below are drawn only once `data` is there. Both report buttons lead to the same
 * address.
 */
import { JobDeliveryInsightCard } from '../ai/pages.ts';
import { ApplicationProgressPage } from '../applications/pages.ts';
import { pushLocation, pushPage, useHolder, useRoute, useSetUp, useWatch } from '../pages/index.ts';
import { joined } from '../records/joined.ts';
import { lookupEducationLabel, lookupExperienceLabel } from '../records/options.ts';
import { formatJobSalary } from '../records/salaryRange.ts';
import { ActionBar, Employer, JobDescription, JobHeader, nameOf } from '../subjects/jobs/jobSections.tsx';
import type { JobDetail } from '../subjects/jobs/records.ts';
import { Icon } from '../ui/Icon.tsx';
import { Page } from '../ui/Page.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { ThemedButton } from '../ui/ThemedButton.tsx';
import { TitleAction } from '../ui/TitleAction.tsx';
import { applyToJob } from './applyToJob.ts';
import { chatWithRecruiter } from './chatWithRecruiter.tsx';
import { FavouriteAction } from './FavouriteAction.tsx';
import {
  type JobDetailController,
  type JobDetailState,
  jobDetailControllerProvider,
  jobDetailIsAdHolder,
  jobDetailKeywordHolder,
} from './JobDetailController.ts';
import { CompanyDetailPage, showJobShareSheet } from './pages.ts';
import { Recruiter } from './Recruiter.tsx';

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
  // The controller's trackView reads these two as soon as the detail arrives, so they are stored
  // in the set-up and not once loading is done.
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
      <PageStateView status={status} error={error} onRetry={controller.load} of={data}>
        {(detail) => <Sections jobId={jobId} detail={detail} isOnline={state.isOnline} onReport={report} />}
      </PageStateView>
    </Page>
  );
}

interface ActionProps {
  state: JobDetailState;
  controller: JobDetailController;
}

/**
 * Sharing needs the loaded detail, hence the check on `data`, though the page draws these actions
 * only when there is one.
 */
const TitleActions = ({ state, controller, onReport }: ActionProps & { onReport: () => void }) => (
  <div class="flex">
    <FavouriteAction
      isFavourite={state.isFavourite}
      add={controller.addFavourite}
      remove={controller.removeFavourite}
    />
    <TitleAction icon="warning" label="举报" onClick={onReport} />
    <TitleAction icon="share" label="分享" onClick={() => state.data && showJobShareSheet(state.data)} />
  </div>
);

interface SectionsProps {
  jobId: number;
  /**
   * Typed without null, but the parts within it may be missing, hence the optional chaining in
   * Sections.
   */
  detail: JobDetail;
  isOnline: boolean;
  onReport: () => void;
}

/**
 * A job that isn't online keeps its text but shows no salary. Benefits are trimmed and blank ones
 * dropped, so 'housing ' and ' ' leave a single one. The recruiter's line joins the company's name
 * and the recruiter's post, and falls back to 地区 when that comes out empty. The wrapper of the
 * insight card takes its top margin only when the card has drawn a section, so an empty card
 * leaves no gap.
 */
const Sections = ({ jobId, detail: { job, address, company, hr }, isOnline, onReport }: SectionsProps) => (
  <div class="pb-16">
    <JobHeader
      title={job?.title}
      salary={isOnline ? formatJobSalary(job) : null}
      facts={[
        ['location', joined('-', address?.province_name, address?.city_name)],
        ['briefcase', lookupExperienceLabel(job?.experience)],
        ['education', lookupEducationLabel(job?.education)],
      ]}
      benefits={company?.benefit.map((benefit) => benefit.trim()).filter(Boolean)}
    />
    <Recruiter hr={hr} unnamed="hr" line={joined('  ', nameOf(company), hr?.post) || '地区'} />
    <JobDescription text={job?.job_desc} />
    <div class="mx-12 has-[section]:mt-10">
      <JobDeliveryInsightCard jobId={jobId} />
    </div>
    <Employer company={company} onClick={() => void pushPage(<CompanyDetailPage companyId={company?.id ?? 0} />)} />
    <button type="button" class="mx-12 mt-10 px-15 py-10 flex gap-6 text-left text-13 leading-[1.6]" onClick={onReport}>
      <Icon name="warning" size={16} class="mt-2 text-accent" />
      <span class="text-secondary">
        温馨提示: 求职过程中如遇到招聘单位有收费，扣押证件的违法行为，请提高警惕，谨防上当受骗！
        <span class="text-link whitespace-nowrap">{'我要举报>>'}</span>
      </span>
    </button>
  </div>
);

/**
 * Both buttons are disabled while the job isn't online, whatever their label says.
 */
function NextSteps({ jobId, state, controller }: ActionProps & { jobId: number }) {
  const { isOpen } = useRoute();
  const { data, canApply, chatted, isOnline } = state;
  const chat = async () => {
    await chatWithRecruiter(jobId, data?.job?.user_id ?? 0);
    // The visit to the chat may have started a conversation, so the status is asked for again on
    // return, but only while this page is still open.
    if (isOpen()) void controller.refreshChatStatus();
  };
  // The same canApply picks the label and the action, so they can't disagree. With an empty
  // casting list the tap applies; with one entry, or once `applied` is set, it opens the progress
  // page. applyToJob gets isOpen so that it can ask whether this page is still there.
  const apply = () =>
    canApply ? applyToJob(controller, isOpen) : void pushPage(<ApplicationProgressPage jobId={jobId} />);
  return (
    <ActionBar>
      <ThemedButton
        background={isOnline ? '#51617c' : undefined}
        disabled={!isOnline}
        label={chatted ? '继续沟通' : '立即沟通'}
        onClick={chat}
      />
      <ThemedButton disabled={!isOnline} label={canApply ? '投递简历' : '查看投递进度'} onClick={apply} />
    </ActionBar>
  );
}
