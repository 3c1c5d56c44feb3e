import { int, list, record, text } from '../../records/index.ts';
import type { ResumeDetail } from '../../records/resume.ts';
import { IntentionCategory, RegionNode } from '../../records/resume.ts';
import { keptHolder } from '../../state/index.ts';
import { ResumeApi, SaveIntentionRequest } from './ResumeApi.ts';
import { SectionEditor } from './SectionEditor.ts';

export class JobIntentionState extends record('JobIntentionState', {
  jobSearchStatus: int,
  positions: list(IntentionCategory),
  areas: list(RegionNode),
  salary: int,
  unitType: int,
  /** Further departments, in the candidate's own words. */
  intentionExtra: text,
  description: text,
}) {}

const idsOf = (picks: readonly { readonly id: number | null }[] | null) => picks?.map(({ id }) => id).join(',') ?? null;

/** The work that a candidate looks for, as it is being edited: by the resume's own page, and by the first steps of a new one. */
class JobIntentionController extends SectionEditor<JobIntentionState> {
  stored({ resume }: ResumeDetail) {
    return new JobIntentionState({
      jobSearchStatus: resume?.job_search_status,
      positions: resume?.job_intention_data,
      areas: resume?.job_area,
      salary: resume?.job_salary,
      unitType: resume?.job_industry,
      intentionExtra: resume?.job_intention_extra,
      description: resume?.description,
    });
  }

  setJobSearchStatus = (jobSearchStatus: number) => this.change({ jobSearchStatus });
  setPositions = (positions: JobIntentionState['positions']) => this.change({ positions });
  setAreas = (areas: JobIntentionState['areas']) => this.change({ areas });
  setSalary = (salary: number) => this.change({ salary });
  setUnitType = (unitType: number) => this.change({ unitType });
  setIntentionExtra = (intentionExtra: string | null) => this.change({ intentionExtra });
  setDescription = (description: string) => this.change({ description });

  /** What the person is told to choose before it can be saved. */
  get missing(): string | false {
    const { jobSearchStatus, positions, areas, salary } = this.state;
    return (
      ((jobSearchStatus ?? 0) < 2 && '请选择求职状态') ||
      (!positions?.length && '请选择期望职位') ||
      (!areas?.length && '请选择期望地区') ||
      (salary === null && '请选择期望薪资')
    );
  }

  save = async (): Promise<void> => {
    if (!this.isChanged) return;
    await this.send(
      ({ jobSearchStatus, positions, areas, salary, unitType, intentionExtra, description }) =>
        ResumeApi.saveHope(
          new SaveIntentionRequest({
            job_search_status: jobSearchStatus,
            job_intention: idsOf(positions),
            job_area: idsOf(areas),
            job_salary: salary,
            job_industry: unitType,
            job_intention_extra: intentionExtra,
            description,
          }),
        ),
      (resume, basics) => resume.with({ resume: basics }),
    );
  };
}

export const jobIntentionProvider = keptHolder(
  (ref) => new JobIntentionController(ref, new JobIntentionState()),
  (editor) => editor.load(),
);
