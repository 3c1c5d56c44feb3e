import { list, record, text } from '../records/index.ts';
import { ResumeBasics, type ResumeDetail, ResumeEducation, ResumeWorkExperience } from '../records/resume.ts';
import { keptHolder, StateHolder } from '../state/index.ts';
import { draftOf } from '../subjects/account/drafts.ts';
import { resumeEntrySaver } from '../subjects/resume/entrySaver.ts';
import { jobIntentionProvider } from '../subjects/resume/JobIntentionController.ts';
import { ResumeApi } from '../subjects/resume/ResumeApi.ts';
import { changeResume, saveAvatar } from '../subjects/resume/resumeChanges.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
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

type BasicFields = Partial<ResumeBasics> & { email?: string };

/** What was answered about the person, the latest job and the latest school. */
interface Answers {
  basics?: BasicFields;
  work?: Partial<ResumeWorkExperience>;
  education?: Partial<ResumeEducation>;
}

/** An answer on its way to the service; the calls for a job or a school take all that is known of it. */
interface Answer {
  call: 'create' | 'basics' | 'description' | 'work' | 'education' | 'hope' | 'finish';
  fields?: BasicFields;
}

const storeBasics = (call: () => Promise<{ data: ResumeBasics | null }>) =>
  changeResume(call, (resume, basics) => resume.with({ resume: basics }));

/**
 * What a new candidate has answered so far. An answer counts at once, and the next question need not wait for the
 * service: answers are sent one after another, and one that could not be sent is tried again with the next, also after
 * the app was closed.
 */
export class ResumeWizardController extends StateHolder<ResumeWizardState> {
  private readonly draft = draftOf('answers');
  private answers: Answers = {};
  /** By the question, in the order in which they were asked: nothing can be saved before the resume is created. */
  private unsent = new Map<string, Answer>();
  private sending: Promise<void> | null = null;

  load = (): void => {
    const kept = this.draft.read() as { answers: Answers; unsent: [string, Answer][] } | undefined;
    if (kept) {
      this.answers = kept.answers;
      this.unsent = new Map(kept.unsent);
    }
    this.ref.listen(resumeDetailProvider, this.show, ({ data }) => data);
    this.show();
    this.settle().catch(() => {});
  };

  /** What was answered lies on top of what is stored. */
  private show = (): void => {
    const { basics, work, education } = this.answers;
    const resume = this.ref.read(resumeDetailProvider).data;
    const person = resume?.resume;
    const job = resume?.job_history_list?.[0];
    const school = resume?.education_list?.[0];
    this.setState(
      this.state.with({
        basics: basics ? (person ?? new ResumeBasics()).with(basics) : person,
        latestWorkExperience: work ? (job ?? new ResumeWorkExperience()).with(work) : job,
        latestEducation: education ? (school ?? new ResumeEducation()).with(education) : school,
      }),
    );
  };

  private take(part: keyof Answers, fields: object): void {
    this.answers = { ...this.answers, [part]: { ...this.answers[part], ...fields } };
    this.show();
  }

  /**
   * Sends an answer after those that still wait; a later answer to the same question takes its place. Throws when the
   * service doesn't have it.
   */
  answer(question: string, answer: Answer): Promise<void> {
    this.unsent.set(question, answer);
    this.keep();
    return this.settle();
  }

  /** Done when the service has every answer. */
  settle = async (): Promise<void> => {
    if (this.unsent.size > 0) this.sending ??= this.sendAll();
    await this.sending;
  };

  private async sendAll(): Promise<void> {
    try {
      for (let [next] = this.unsent; next; [next] = this.unsent) {
        // Somebody else may be signed in by now.
        if (!this.alive) throw new NotSentError();
        const [question, answer] = next;
        await this.calls[answer.call](answer.fields ?? {});
        if (this.unsent.get(question) === answer) this.unsent.delete(question);
        this.keep();
      }
    } catch (failure) {
      throw reasonOf(failure);
    } finally {
      this.sending = null;
    }
  }

  /** The intention has a draft of its own. */
  private keep(): void {
    if (!this.alive) return;
    const unsent = [...this.unsent].filter(([, { call }]) => call !== 'hope');
    this.draft.write(unsent.length > 0 ? { answers: this.answers, unsent } : undefined);
  }

  private readonly saveJob = resumeEntrySaver(
    ({ job_history_list }) => job_history_list,
    (job: ResumeWorkExperience) => ResumeApi.saveWorkExperience(job),
  );
  private readonly saveSchooling = resumeEntrySaver(
    ({ education_list }) => education_list,
    (school: ResumeEducation) => ResumeApi.saveEducation(school),
  );

  private storeEntry<E extends { readonly id: number | null }>(
    part: 'work' | 'education',
    save: () => Promise<{ data: readonly E[] | null }>,
    show: (resume: ResumeDetail, entries?: readonly E[]) => ResumeDetail,
  ) {
    return changeResume(async () => {
      const reply = await save();
      // A new entry gets its id here; the next answer then changes it and adds no other.
      this.take(part, { id: this.answers[part]?.id ?? reply.data?.[0]?.id });
      return reply;
    }, show);
  }

  private readonly calls: Record<Answer['call'], (fields: BasicFields) => Promise<void>> = {
    create: (fields) => storeBasics(() => ResumeApi.createResume(fields)),
    basics: (fields) => storeBasics(() => ResumeApi.saveBase(fields)),
    description: ({ description }) => storeBasics(() => ResumeApi.saveDescription(description ?? '')),
    hope: () => jobIntentionProvider.holder.save(),
    // The photo may be another one by the time this is sent.
    finish: () => {
      const { avatar } = this.ref.read(resumeDetailProvider).data?.resume ?? {};
      return storeBasics(() => ResumeApi.saveBase({ avatar, initialized: 1 }));
    },
    work: () =>
      this.storeEntry(
        'work',
        () => this.saveJob(this.state.latestWorkExperience ?? new ResumeWorkExperience()),
        (resume, job_history_list) => resume.with({ job_history_list }),
      ),
    education: () =>
      this.storeEntry(
        'education',
        () => this.saveSchooling(this.state.latestEducation ?? new ResumeEducation()),
        (resume, education_list) => resume.with({ education_list }),
      ),
  };

  private answerBasics(question: string, call: Answer['call'], fields: BasicFields): Promise<void> {
    this.take('basics', fields);
    return this.answer(question, { call, fields });
  }

  createResume = (fields: BasicFields) => this.answerBasics('create', 'create', fields);
  saveBasics = (fields: BasicFields) => this.answerBasics(Object.keys(fields).join(), 'basics', fields);
  saveDescription = (description: string) => this.answerBasics('description', 'description', { description });

  finish = () => this.answer('finish', { call: 'finish' });

  /** Shown only once it is stored, unlike an answer. */
  saveAvatar = async (avatar: string): Promise<void> => {
    await saveAvatar(avatar);
    this.take('basics', { avatar });
  };

  private answerWork(answers: Partial<ResumeWorkExperience>): Promise<void> {
    this.take('work', answers);
    return this.answer('work', { call: 'work' });
  }

  saveCompanyName = (company_name: string) => this.answerWork({ company_name });
  saveJobPosition = (category: number, name: string) => this.answerWork({ category, department: name, job_name: name });
  saveWorkPeriod = (start_time: string, end_time: string, job_end_on: number) =>
    this.answerWork({ start_time, end_time, job_end_on });
  saveJobContent = (job_content: string) => this.answerWork({ job_content });

  private answerEducation(answers: Partial<ResumeEducation>): Promise<void> {
    this.take('education', answers);
    return this.answer('education', { call: 'education' });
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

export const resumeWizardProvider = keptHolder(
  (ref) => new ResumeWizardController(ref, new ResumeWizardState()),
  (wizard) => wizard.load(),
);
