import { AnalyticsTracker } from '../net/AnalyticsTracker.ts';
import { apiError, entrySaver, ResponseError, toApiError } from '../net/index.ts';
import { toMomentText } from '../pickers/formatDate.ts';
import { timeOf } from '../records/chinaTime.ts';
import { EmployerJobBrief } from '../records/employerJobs.ts';
import { held, int, list, record, text } from '../records/index.ts';
import { CompanyAddress } from '../records/jobs.ts';
import { InterviewContactsChanged, InterviewsChangedEvent } from '../state/events.ts';
import { EventBus, PageStatus, pageHolder, pageStatus, type Ref, StateHolder } from '../state/index.ts';
import { EmployerJobApi } from '../subjects/jobs/EmployerJobApi.ts';
import { EmployerInterviewApi, type Invitation } from './EmployerInterviewApi.ts';
import { InterviewContactApi } from './InterviewContactApi.ts';
import { InterviewContact, InterviewStatus } from './records.ts';

class InvitationFormState extends record('InvitationFormState', {
  jobs: list(EmployerJobBrief).or([]),
  jobsStatus: pageStatus,
  contacts: list(InterviewContact).or([]),
  contactsStatus: pageStatus,
  job: EmployerJobBrief,
  address: CompanyAddress,
  contactIndex: int.or(0),
  /** What a clock at the place of the interview shows then. */
  time: held<Date | null>(null),
  remark: text.or(''),
  error: apiError,
}) {
  get contact(): InterviewContact | null {
    return this.contacts[this.contactIndex] ?? null;
  }

  get isComplete(): boolean {
    return Boolean(this.job && this.address && textOf(this.address) && this.contact && this.time);
  }
}

const placeOfWork = ({ province_id, city_id, area_id, province_name, city_name, ...rest }: EmployerJobBrief) => {
  const { area_name, detail, lon, lat } = rest;
  return new CompanyAddress({
    ...{ province_id, city_id, area_id, province_name, city_name, area_name },
    ...{ detail, lon, lat },
  });
};

const textOf = ({ province_name, city_name, area_name, detail }: CompanyAddress) =>
  `${province_name ?? ''}${city_name ?? ''}${area_name ?? ''} ${detail ?? ''}`.trim();

export interface Invited {
  resumeId: number | null;
  /** Chosen from the start, if it is still online. */
  jobId: number | null;
  /** The invitation that is changed; without one a new one is sent. */
  interviewId?: number;
}

const findInvitation = async ({ resume_id, job_id, interview_time }: Invitation) => {
  const time = interview_time.replace('T', ' ');
  const days = (await EmployerInterviewApi.byDate()).data?.list ?? [];
  return days
    .flatMap(({ list }) => list ?? [])
    .filter(({ status }) => status === InterviewStatus.invited)
    .find((one) => one.resume_id === resume_id && one.job_id === job_id && time.startsWith(one.interview_time ?? '-'));
};

/** What an invitation to an interview is made of. */
class InvitationForm extends StateHolder<InvitationFormState> {
  private readonly send: (invitation: Invitation) => Promise<unknown>;

  constructor(
    ref: Ref,
    private readonly invited: Invited,
  ) {
    super(ref, new InvitationFormState());
    ref.onDispose(EventBus.on(InterviewContactsChanged, this.loadContacts));
    this.send = entrySaver({
      id: invited.interviewId,
      save: (invitation: Invitation, id) =>
        id === null ? EmployerInterviewApi.create(invitation) : EmployerInterviewApi.update(id, invitation),
      find: findInvitation,
    });
  }

  change = (changes: Parameters<InvitationFormState['with']>[0]): void =>
    this.updateState((state) => state.with(changes));

  /** False when the job that was to be chosen is not online any more. */
  loadJobs = async (): Promise<boolean> => {
    const current = this.begin('jobs');
    this.change({ jobsStatus: PageStatus.busyState });
    try {
      const jobs = (await EmployerJobApi.getOnlineJobs()).data?.list ?? [];
      if (!current()) return true;
      const { jobId } = this.invited;
      const job = this.state.job ?? jobs.find(({ id }) => id === jobId) ?? null;
      const address = this.state.address ?? (job && placeOfWork(job));
      this.change({ jobs, job, address, jobsStatus: PageStatus.dataFetchState });
      return job !== null || jobId === null;
    } catch (failure) {
      if (current()) this.change({ jobsStatus: PageStatus.errorState, error: toApiError(failure) });
      return true;
    }
  };

  /** Whoever was chosen stays chosen, wherever the person stands in the new list. */
  loadContacts = async (): Promise<void> => {
    const current = this.begin('contacts');
    if (!this.state.contact) this.change({ contactsStatus: PageStatus.busyState });
    try {
      const contacts = (await InterviewContactApi.list()).data ?? [];
      if (!current()) return;
      const chosen = contacts.findIndex(({ id }) => id === this.state.contact?.id);
      this.change({ contacts, contactIndex: Math.max(chosen, 0), contactsStatus: PageStatus.dataFetchState });
    } catch (failure) {
      if (!current() || this.state.contact) return;
      this.change({ contactsStatus: PageStatus.errorState, error: toApiError(failure) });
    }
  };

  /** Sends the invitation, or the change of it. */
  submit = async (): Promise<void> => {
    const { job, address, contact, time, remark } = this.state;
    if (!job || !address || !contact || !time) throw new Error('the invitation is not complete');
    const interview_time = toMomentText(time).replace(' ', 'T');
    if (timeOf(interview_time) <= Date.now()) throw new ResponseError(400, '面试时间已过，请重新选择');
    const job_id = job.id ?? 0;
    const resume_id = this.invited.resumeId ?? 0;
    await this.send({
      job_id,
      resume_id,
      address: textOf(address),
      contact_name: contact.name,
      contact_tel: contact.contact,
      interview_time,
      content: remark,
    });
    if (this.invited.interviewId === undefined)
      AnalyticsTracker.track('send_interview_invitation', { job_id, resume_id, source: 'interview_create' });
    EventBus.fire(new InterviewsChangedEvent());
  };
}

/** Each page that is open has a form of its own. */
export const invitationForm = (invited: Invited) => pageHolder((ref) => new InvitationForm(ref, invited));
export type InvitationFormProvider = ReturnType<typeof invitationForm>;
