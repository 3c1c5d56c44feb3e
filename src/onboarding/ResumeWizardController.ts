import { apiError, isUnexplained, toApiError } from '../net/index.ts';
import { list, record, text } from '../records/index.ts';
import { ResumeBasics, type ResumeDetail, ResumeEducation, ResumeWorkExperience } from '../records/resume.ts';
import { keptHolder, PageStatus, pageStatus } from '../state/index.ts';
import { ResumeApi } from '../subjects/resume/ResumeApi.ts';
import { SectionEditor } from '../subjects/resume/SectionEditor.ts';
import { reasonOf } from './reasonOf.ts';
import { PositionSearchHit } from './records.ts';

export class ResumeWizardState extends record('ResumeWizardState', {
  basics: ResumeBasics,
  latestWorkExperience: ResumeWorkExperience,
  latestEducation: ResumeEducation,
  positionHits: list(PositionSearchHit).or([]),
  advantageTags: list(text).or([]),
  personalityTags: list(text).or([]),
  status: pageStatus,
  error: apiError,
}) {}

type BasicFields = Partial<ResumeBasics> & { email?: string };

/**
 * What a new candidate has answered so far. An answer counts at once, and the next question need not wait for the
 * service: answers are sent one after another, and one that could not be sent is tried again with the next.
 */
export class ResumeWizardController extends SectionEditor<ResumeWizardState> {
  private answered: BasicFields = {};
  /** By the question, in the order in which they were asked: nothing can be saved before the resume is created. */
  private readonly unsent = new Map<string, () => Promise<unknown>>();
  private sending: Promise<boolean> | null = null;

  protected stored({ resume, job_history_list, education_list }: ResumeDetail) {
    return this.state.with({
      basics: resume,
      latestWorkExperience: job_history_list?.[0] ?? null,
      latestEducation: education_list?.[0] ?? null,
      status: PageStatus.dataFetchState,
    });
  }

  /** Sends an answer after those that still wait; a later answer to the same question takes its place. */
  answer(question: string, send: () => Promise<unknown>): Promise<boolean> {
    this.unsent.set(question, send);
    return this.settle();
  }

  /** True when the service has every answer. Otherwise `error` says why not. */
  settle = (): Promise<boolean> => {
    if (this.unsent.size === 0) return Promise.resolve(true);
    this.sending ??= this.sendAll();
    return this.sending;
  };

  private async sendAll(): Promise<boolean> {
    try {
      for (let [next] = this.unsent; next; [next] = this.unsent) {
        // Somebody else may be signed in by now.
        if (!this.alive) return false;
        const [question, send] = next;
        await send();
        if (this.unsent.get(question) === send) this.unsent.delete(question);
      }
      return true;
    } catch (failure) {
      return this.fail(failure);
    } finally {
      this.sending = null;
    }
  }

  private fail(failure: unknown): false {
    this.setState(this.state.with({ status: PageStatus.errorState, error: reasonOf(failure) }));
    return false;
  }

  private takeBasics(basics: ResumeBasics | null): void {
    // The reply doesn't know what was answered since.
    const newest = (basics ?? this.state.basics ?? new ResumeBasics()).with(this.answered);
    this.edit(this.state.with({ basics: newest, status: PageStatus.dataFetchState }));
  }

  private answerBasics(
    question: string,
    fields: BasicFields,
    save: (fields: BasicFields) => Promise<{ data: ResumeBasics | null }>,
  ) {
    this.answered = { ...this.answered, ...fields };
    this.takeBasics(null);
    return this.answer(question, async () => this.takeBasics((await save(fields)).data));
  }

  createResume = (fields: BasicFields) => this.answerBasics('create', fields, ResumeApi.createResume);
  saveBasics = (fields: BasicFields) => this.answerBasics(Object.keys(fields).join(), fields, ResumeApi.saveBase);
  saveDescription = (description: string) =>
    this.answerBasics('description', { description }, () => ResumeApi.saveDescription(description));

  /** Shown only once it is stored, unlike an answer. */
  saveAvatar = async (avatar: string): Promise<void> => {
    const { data } = await ResumeApi.saveBase({ avatar });
    this.answered = { ...this.answered, avatar };
    this.takeBasics(data);
  };

  private answerWork(answers: Partial<ResumeWorkExperience>) {
    const latest = () => this.state.latestWorkExperience ?? new ResumeWorkExperience();
    this.edit(this.state.with({ latestWorkExperience: latest().with(answers) }));
    return this.answer('work', async () => {
      const { data } = await ResumeApi.saveWorkExperience(latest());
      // A new entry gets its id here; the next answer then changes it and adds no other.
      const id = latest().id ?? data?.[0]?.id;
      this.setState(this.state.with({ latestWorkExperience: latest().with({ id }) }));
    });
  }

  /** The page promises that this employer won't see the resume. */
  saveCompanyName = (company_name: string) => {
    void this.answerWork({ company_name });
    return this.answer('blocked employer', async () => {
      try {
        await ResumeApi.saveBlockedCompany(company_name);
      } catch (failure) {
        // A refusal means that it is blocked already.
        if (isUnexplained(toApiError(failure))) throw failure;
      }
    });
  };
  saveJobPosition = (category: number, name: string) => this.answerWork({ category, department: name, job_name: name });
  saveWorkPeriod = (start_time: string, end_time: string, job_end_on: number) =>
    this.answerWork({ start_time, end_time, job_end_on });
  saveJobContent = (job_content: string) => this.answerWork({ job_content });

  private answerEducation(answers: Partial<ResumeEducation>) {
    const latest = () => this.state.latestEducation ?? new ResumeEducation();
    this.edit(this.state.with({ latestEducation: latest().with(answers) }));
    return this.answer('education', async () => {
      const { data } = await ResumeApi.saveEducation(latest());
      const id = latest().id ?? data?.[0]?.id;
      this.setState(this.state.with({ latestEducation: latest().with({ id }) }));
    });
  }

  saveDegree = (answers: Pick<ResumeEducation, 'education' | 'upgrading' | 'education_type' | 'training_type'>) =>
    this.answerEducation(answers);
  saveSchool = (school: string) => this.answerEducation({ school });
  saveMajor = (profess: string) => this.answerEducation({ profess });
  saveStudyPeriod = (start_time: string, end_time: string) => this.answerEducation({ start_time, end_time });

  /** An empty text leaves the last hits in sight. */
  searchPositions = async (query: string): Promise<void> => {
    const current = this.begin('search');
    if (!query) return;
    const { findPositions } = await import('./positionSearch.ts');
    if (current()) this.setState(this.state.with({ positionHits: findPositions(query) }));
  };
  clearPositionSearch = (): void => {
    this.begin('search');
    this.setState(this.state.with({ positionHits: [] }));
  };

  setAdvantageTags = (advantageTags: readonly string[]) => this.setState(this.state.with({ advantageTags }));
  setPersonalityTags = (personalityTags: readonly string[]) => this.setState(this.state.with({ personalityTags }));
}

export const resumeWizardProvider = keptHolder(
  (ref) => new ResumeWizardController(ref, new ResumeWizardState()),
  (wizard) => wizard.load(),
);
