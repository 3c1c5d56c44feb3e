import { AnalyticsTracker, entrySaver, ResponseError } from '../net/index.ts';
import { toMomentText } from '../pickers/formatDate.ts';
import { timeOf } from '../records/chinaTime.ts';
import { EmployerJobBrief } from '../records/employerJobs.ts';
import { deepEqual, held, record, text } from '../records/index.ts';
import { CompanyAddress } from '../records/jobs.ts';
import { InterviewsChangedEvent } from '../state/events.ts';
import { EventBus, pageHolder, type Ref, StateHolder } from '../state/index.ts';
import { onlineJobsProvider } from '../subjects/jobs/onlineJobs.ts';
import { interviewContactsProvider } from './contacts.ts';
import { interviewDetailProvider } from './details.ts';
import { EmployerInterviewApi, type Invitation } from './EmployerInterviewApi.ts';
import { InterviewContact } from './records.ts';

class InvitationFormState extends record('InvitationFormState', {
  job: EmployerJobBrief,
  address: CompanyAddress,
  contact: InterviewContact,
  /** What a clock at the place of the interview shows then. */
  time: held<Date | null>(null),
  remark: text.or(''),
}) {
  get isComplete(): boolean {
    return Boolean(this.job && this.address && textOf(this.address) && this.contact && this.time);
  }
}

const placeOfWork = (job: EmployerJobBrief) => new CompanyAddress({ ...job, id: null });

const textOf = ({ province_name, city_name, area_name, detail }: CompanyAddress) =>
  `${province_name ?? ''}${city_name ?? ''}${area_name ?? ''} ${detail ?? ''}`.trim();

export interface Invited {
  resumeId: number | null;
  /** Chosen from the start, if it is still online. */
  jobId: number | null;
  /** The invitation that is changed; without one a new one is sent. */
  interviewId?: number;
}

/** Sends an invitation once. */
const inviter = () =>
  entrySaver({
    save: (invitation: Invitation, id) =>
      id === null ? EmployerInterviewApi.create(invitation) : EmployerInterviewApi.update(id, invitation),
    alike: async ({ resume_id, job_id }) => {
      const known = (await EmployerInterviewApi.byDate()).data?.interviews ?? [];
      return known.filter((one) => one.resume_id === resume_id && one.job_id === job_id);
    },
  });

/** What an invitation to an interview is made of. */
class InvitationForm extends StateHolder<InvitationFormState> {
  private readonly invite = inviter();
  /** What stood where somebody has chosen or typed something: the form fills in a part by itself. */
  private before: Partial<InvitationFormState> = {};

  constructor(
    ref: Ref,
    private readonly invited: Invited,
  ) {
    super(ref, new InvitationFormState());
    ref.listen(interviewContactsProvider, this.followContacts, ({ items }) => items);
    this.followContacts(ref.read(interviewContactsProvider).items);
  }

  get isChanged(): boolean {
    return !deepEqual(this.state, this.state.with(this.before));
  }

  change = (entered: Partial<InvitationFormState>): void => {
    const fields = Object.keys(entered) as (keyof InvitationFormState)[];
    this.before = { ...Object.fromEntries(fields.map((field) => [field, this.state[field]])), ...this.before };
    this.setState(this.state.with(entered));
  };

  /** Whoever was chosen stays chosen; without a choice it is the first. */
  private followContacts = (contacts: readonly InterviewContact[]): void => {
    const chosen = contacts.find(({ id }) => id === this.state.contact?.id);
    this.setState(this.state.with({ contact: chosen ?? contacts[0] ?? null }));
  };

  /** False when the job that was to be chosen is not online any more. */
  loadJobs = async (): Promise<boolean> => {
    const isKnown = await onlineJobsProvider.holder.load();
    const { jobId } = this.invited;
    const job = this.state.job ?? onlineJobsProvider.read().jobs.find(({ id }) => id === jobId) ?? null;
    this.setState(this.state.with({ job, address: this.state.address ?? (job && placeOfWork(job)) }));
    return !isKnown || job !== null || jobId === null;
  };

  /** Sends the invitation, or the change of it. */
  submit = async (): Promise<void> => {
    const { job, address, contact, time, remark } = this.state;
    if (!job || !address || !contact || !time) throw new Error('the invitation is not complete');
    const interview_time = toMomentText(time).replace(' ', 'T');
    if (timeOf(interview_time) <= Date.now()) throw new ResponseError(400, '面试时间已过，请重新选择');
    const { interviewId, resumeId } = this.invited;
    const job_id = job.id ?? 0;
    const resume_id = resumeId ?? 0;
    const invitation: Invitation = {
      job_id,
      resume_id,
      address: textOf(address),
      contact_name: contact.name,
      contact_tel: contact.contact,
      interview_time,
      content: remark,
    };
    if (interviewId !== undefined) return interviewDetailProvider(interviewId).holder.update(invitation);
    await this.invite(invitation);
    AnalyticsTracker.track('send_interview_invitation', { job_id, resume_id, source: 'interview_create' });
    EventBus.fire(new InterviewsChangedEvent());
  };
}

/** Each page that is open has a form of its own. */
export const invitationForm = (invited: Invited) => pageHolder((ref) => new InvitationForm(ref, invited));
export type InvitationFormProvider = ReturnType<typeof invitationForm>;
