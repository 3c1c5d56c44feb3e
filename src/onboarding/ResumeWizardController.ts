import { list, record, text } from '../records/index.ts';
import { ResumeBasics, ResumeEducation, ResumeWorkExperience } from '../records/resume.ts';
import { pageHolder, type Ref, type Source, StateHolder, together } from '../state/index.ts';
import { draftOf } from '../subjects/account/drafts.ts';
import { JobIntentionState, jobIntentionProvider } from '../subjects/resume/JobIntentionController.ts';
import { ResumeApi } from '../subjects/resume/ResumeApi.ts';
import { changeResume, saveAvatar, saveBasics, saveDescription } from '../subjects/resume/resumeChanges.ts';
import { type ResumeDetailState, resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { BasicInfo, basicInfoProvider, latestJobProvider, latestSchoolProvider } from './answers.ts';
import { keepDraft } from './keepDraft.ts';
import { NotSentError, reasonOf } from './reasonOf.ts';
import { PositionSearchHit } from './records.ts';

class ResumeWizardState extends record('ResumeWizardState', {
  basics: ResumeBasics,
  latestWorkExperience: ResumeWorkExperience,
  latestEducation: ResumeEducation,
  positionHits: list(PositionSearchHit).or([]),
  advantageTags: list(text).or([]),
  personalityTags: list(text).or([]),
}) {}

type Answer = 'create' | 'basics' | 'description' | 'work' | 'education' | 'hope' | 'finish';

/**
 * What a new candidate has answered so far. An answer counts at once, and the next question need not wait for the
 * service: answers are sent one after another, and one that could not be sent is tried again with the next. What they say
 * lies in the forms alone: a form that is opened again drops what the resume says newer, so that is never sent.
 */
export class ResumeWizardController extends StateHolder<ResumeWizardState> {
  /** In the order in which they were given: nothing can be saved before the resume is created. */
  private unsent: readonly Answer[];
  private readonly draft = draftOf('unsent answers');

  constructor(ref: Ref) {
    super(ref, new ResumeWizardState());
    this.unsent = (this.draft.read() ?? []) as Answer[];
    const shown: Source<unknown>[] = [resumeDetailProvider, basicInfoProvider, latestJobProvider, latestSchoolProvider];
    for (const source of shown) ref.listen(source, this.show);
    this.show();
    const isKnown = ({ data }: ResumeDetailState) => data !== null;
    if (isKnown(resumeDetailProvider.read())) this.goOn();
    else ref.listen(resumeDetailProvider, this.goOn, isKnown);
  }

  /** With what was entered before the app ended. */
  private goOn = (): void => {
    keepDraft(this.ref, 'basics', basicInfoProvider, BasicInfo);
    keepDraft(this.ref, 'latest job', latestJobProvider, ResumeWorkExperience);
    keepDraft(this.ref, 'latest school', latestSchoolProvider, ResumeEducation);
    keepDraft(this.ref, 'hope', jobIntentionProvider, JobIntentionState);
  };

  private show = (): void => {
    const basics = this.ref.read(resumeDetailProvider).data?.resume ?? new ResumeBasics();
    this.setState(
      this.state.with({
        basics: basics.with(this.ref.read(basicInfoProvider)),
        latestWorkExperience: this.ref.read(latestJobProvider),
        latestEducation: this.ref.read(latestSchoolProvider),
      }),
    );
  };

  /** Sends an answer after those that still wait. Throws when the service doesn't have it. */
  answer(answer: Answer): Promise<void> {
    this.keep([...this.unsent, answer]);
    return this.settle();
  }

  /** Done when the service has every answer. */
  settle = together(async (): Promise<void> => {
    if (!this.unsent[0]) return;
    const letGo = this.ref.hold();
    try {
      // Only a resume that is there can tell which entries are new, and what it says newer.
      if (!this.ref.read(resumeDetailProvider).data) await resumeDetailProvider.holder.fresh();
      while (this.unsent[0]) {
        await this.calls[this.unsent[0]]();
        // Somebody else may be signed in by now.
        if (!this.alive) throw new NotSentError();
        this.keep(this.unsent.slice(1));
      }
    } catch (failure) {
      throw reasonOf(failure);
    } finally {
      letGo();
    }
  });

  private keep(unsent: readonly Answer[]): void {
    this.unsent = unsent;
    this.draft.write(unsent.length > 0 ? unsent : undefined);
  }

  private readonly calls: Record<Answer, () => Promise<void>> = {
    create: async () => {
      const { state, entered, isChanged } = basicInfoProvider.holder;
      if (!isChanged) return;
      const { job_search_status: _, ...fields } = state;
      // Who comes back sends what is new: the rest may be older than what another phone has saved.
      const isBack = Boolean(this.ref.read(resumeDetailProvider).data?.resume);
      await changeResume(
        () => (isBack ? ResumeApi.saveBase(entered) : ResumeApi.createResume({ ...fields, ...entered })),
        (resume, basics = (resume.resume ?? new ResumeBasics()).with(entered)) => resume.with({ resume: basics }),
      );
    },
    basics: () => basicInfoProvider.holder.save(),
    work: () => latestJobProvider.holder.save(),
    education: () => latestSchoolProvider.holder.save(),
    hope: () => jobIntentionProvider.holder.save(),
    description: async () => {
      const { description } = jobIntentionProvider.holder.entered;
      if (description) await saveDescription(description);
    },
    // The photo may be another one by the time this is sent.
    finish: () => saveBasics({ avatar: this.ref.read(resumeDetailProvider).data?.resume?.avatar, initialized: 1 }),
  };

  createResume = (fields: Partial<BasicInfo>): Promise<void> => {
    basicInfoProvider.holder.change(fields);
    return this.answer('create');
  };
  saveBasics = (fields: Partial<BasicInfo>): Promise<void> => {
    basicInfoProvider.holder.change(fields);
    return this.answer('basics');
  };
  saveDescription = (description: string): Promise<void> => {
    jobIntentionProvider.holder.setDescription(description);
    return this.answer('description');
  };
  /** Shown only once it is stored, unlike an answer. */
  saveAvatar = saveAvatar;
  finish = () => this.answer('finish');

  private answerWork(answers: Partial<ResumeWorkExperience>): Promise<void> {
    latestJobProvider.holder.change(answers);
    return this.answer('work');
  }

  saveCompanyName = (company_name: string) => this.answerWork({ company_name });
  saveJobPosition = (category: number, name: string) => this.answerWork({ category, department: name, job_name: name });
  saveWorkPeriod = (start_time: string, end_time: string, job_end_on: number) =>
    this.answerWork({ start_time, end_time, job_end_on });
  saveJobContent = (job_content: string) => this.answerWork({ job_content });

  private answerEducation(answers: Partial<ResumeEducation>): Promise<void> {
    latestSchoolProvider.holder.change(answers);
    return this.answer('education');
  }

  saveDegree = (answers: Pick<ResumeEducation, 'education' | 'upgrading' | 'education_type' | 'training_type'>) =>
    this.answerEducation(answers);
  saveSchool = (school: string) => this.answerEducation({ school });
  saveMajor = (profess: string) => this.answerEducation({ profess });
  saveStudyPeriod = (start_time: string, end_time: string) => this.answerEducation({ start_time, end_time });

  /** An empty text finds nothing. */
  searchPositions = async (query: string): Promise<void> => {
    const current = this.begin('search');
    const { findPositions } = await import('./positionSearch.ts');
    if (current()) this.setState(this.state.with({ positionHits: query ? findPositions(query) : [] }));
  };
  clearPositionSearch = (): void => {
    this.begin('search');
    this.setState(this.state.with({ positionHits: [] }));
  };

  setAdvantageTags = (advantageTags: readonly string[]) => this.setState(this.state.with({ advantageTags }));
  setPersonalityTags = (personalityTags: readonly string[]) => this.setState(this.state.with({ personalityTags }));
}

export const resumeWizardProvider = pageHolder((ref) => new ResumeWizardController(ref));
