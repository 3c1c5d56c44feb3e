import { deepEqual, list, record } from '../records/index.ts';
import { IntentionCategory, RegionNode, type ResumeBasics } from '../records/resume.ts';
import { isWaiting, keptHolder, StateHolder } from '../state/index.ts';
import { type ResumeDetailState, resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { JobListFilter } from './JobListFilter.ts';

class JobListState extends record('JobListState', {
  /** Where the candidate wants to work. */
  areas: list(RegionNode).or([]),
  filter: JobListFilter,
}) {
  /** The areas to choose from: also a picked one that the resume doesn't name. */
  get chips(): readonly RegionNode[] {
    const picked = this.filter?.job_area;
    return !picked || this.areas.some(({ id }) => id === picked.id) ? this.areas : [picked, ...this.areas];
  }
}

/** The filter that every tab of the job feed follows. */
class JobListController extends StateHolder<JobListState> {
  setFilter(filter: JobListFilter): void {
    this.setState(this.state.with({ filter }));
  }

  pickArea(job_area: RegionNode): void {
    this.setFilter((this.state.filter ?? new JobListFilter()).with({ job_area }));
  }
}

const startingFrom = (resume: ResumeBasics | null) =>
  new JobListState({
    areas: resume?.job_area ?? [],
    filter: new JobListFilter({ job_area: resume?.job_area?.[0] }),
  });

/** A changed resume starts the filter afresh. */
export const jobListProvider = keptHolder(
  (ref) =>
    new JobListController(ref, startingFrom(ref.watch(resumeDetailProvider, ({ data }) => data?.resume ?? null))),
);

const latestJobs = new IntentionCategory({ id: 0, name: '最新职位' });

function feedTabs({ data, status }: ResumeDetailState): readonly IntentionCategory[] | null {
  const intentions = data?.resume?.job_intention_data;
  if (intentions?.length) return intentions;
  const isLoading = isWaiting(status);
  return isLoading ? null : [latestJobs];
}

/** One tab for each position that the candidate looks for; null until the resume has answered for the first time. */
export const feedTabsProvider = keptHolder((ref) => {
  const holder = new StateHolder(ref, feedTabs(ref.read(resumeDetailProvider)));
  ref.listen(resumeDetailProvider, (resume) => {
    const tabs = feedTabs(resume);
    if (tabs && !deepEqual(tabs, holder.state)) holder.setState(tabs);
  });
  return holder;
});
