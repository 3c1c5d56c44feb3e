import { IntentionCategory, RegionNode } from '../records/account.ts';
import { int, list, record, text } from '../records/index.ts';
import { keptHolder, PageStatus, pageStatus, type Ref, StateHolder } from '../state/index.ts';
import { apiError } from './errors.ts';
import { resumeDetailProvider } from './sessionHolders.ts';

export class JobIntentionState extends record('JobIntentionState', {
  jobSearchStatus: int,
  positions: list(IntentionCategory),
  areas: list(RegionNode),
  salary: int,
  unitType: int,
  /** Further departments, in the candidate's own words. */
  intentionExtra: text,
  description: text,
  status: pageStatus,
  error: apiError,
}) {}

/** The work that a candidate looks for, as it is being edited; a resume that arrives anew takes its place. */
export class JobIntentionController extends StateHolder<JobIntentionState> {
  constructor(ref: Ref) {
    const resume = ref.watch(resumeDetailProvider).data?.resume;
    super(
      ref,
      new JobIntentionState({
        jobSearchStatus: resume?.job_search_status,
        positions: resume?.job_intention_data,
        areas: resume?.job_area,
        salary: resume?.job_salary,
        unitType: resume?.job_industry,
        intentionExtra: resume?.job_intention_extra,
        description: resume?.description,
        status: PageStatus.dataFetchState,
      }),
    );
  }

  setPositions = (positions: JobIntentionState['positions']): void => this.setState(this.state.with({ positions }));
  setAreas = (areas: JobIntentionState['areas']): void => this.setState(this.state.with({ areas }));
}

export const jobIntentionProvider = keptHolder((ref) => new JobIntentionController(ref));
