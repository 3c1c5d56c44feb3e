import { beforeAll, describe, expect, test, vi } from 'vitest';
import { reports } from '../../server/ai/competition.ts';
import { memberships } from '../../server/billing/data.ts';
import { downloads } from '../../server/employer/deeds.ts';
import type { Answer } from '../../server/http/service.ts';
import { interviews } from '../../server/interviews/data.ts';
import { applications } from '../../server/jobs/ownLists.ts';
import { NURSE, people } from '../../server/people/data.ts';
import type { SeededRole } from '../../server/people/sessions.ts';
import { sendCode, sentCodes } from '../../server/people/signInCodes.ts';
import { keepAttachment } from '../../server/resumes/attachments.ts';
import { resumes } from '../../server/resumes/data.ts';
import { type Parse, Parsing, parsesOf } from '../../server/resumes/parsing.ts';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { competitionReportProvider } from '../ai/CompetitionReportController.ts';
import { diagnosisControllerProvider } from '../ai/DiagnosisController.ts';
import { announcementDetailProvider } from '../announcements/AnnouncementDetailController.ts';
import { subscriptionsProvider } from '../announcements/subscriptions.ts';
import { attachmentListProvider } from '../attachments/AttachmentListController.ts';
import { fillReviewProvider, isReading } from '../attachments/FillReviewController.ts';
import { uploadAttachment } from '../attachments/uploadAttachment.ts';
import { companyProfileProvider } from '../employer/company/companyProfile.ts';
import { employerJobDetailProvider } from '../employer/jobs/EmployerJobDetailNotifier.ts';
import { jobEditProvider, jobToEditProvider } from '../employer/jobs/JobEditNotifier.ts';
import type { JobFormState } from '../employer/jobs/JobForm.ts';
import { employerOnboardingProvider } from '../employer/onboarding/EmployerOnboardingNotifier.ts';
import { faceVerifyStatusProvider } from '../employer/onboarding/faceVerifyStatus.ts';
import { resumeViewProvider } from '../employer/resumes/ResumeViewController.ts';
import { interviewContactsProvider } from '../interviews/contacts.ts';
import { candidateInterviewDetailProvider, interviewDetailProvider } from '../interviews/details.ts';
import { companyDetailProvider } from '../jobs/CompanyDetailNotifier.ts';
import { jobDetailControllerProvider } from '../jobs/JobDetailController.ts';
import { loginUserProvider } from '../net/index.ts';
import { resumeWizardProvider } from '../onboarding/ResumeWizardController.ts';
import { educationStepProvider, workExperienceStepProvider } from '../onboarding/steps/EntryListEditor.ts';
import { JobCategoryPick } from '../pickers/JobCategoryPickerNotifier.ts';
import { storeFile } from '../platform/filesStandIn.ts';
import { CompanyAddress } from '../records/jobs.ts';
import {
  awardEditorProvider,
  patentEditorProvider,
  researchProjectEditorProvider,
  thesisEditorProvider,
} from '../resume/editor/achievements.ts';
import {
  basicInfoEditorProvider,
  educationEditorProvider,
  workExperienceEditorProvider,
} from '../resume/editor/background.ts';
import {
  languageCertificateEditorProvider,
  practisingCertificateEditorProvider,
  titleCertificateEditorProvider,
  trainingCertificateEditorProvider,
} from '../resume/editor/certificates.ts';
import { identityEditorProvider } from '../resume/editor/IdentityEditorController.ts';
import {
  candidatePushSettingsProvider,
  employerPushSettingsProvider,
} from '../settings/notices/PushSettingsNotifier.ts';
import type { Provider } from '../state/index.ts';
import { accountInfoProvider } from '../subjects/account/AccountInfoNotifier.ts';
import { setUserType } from '../subjects/account/userType.ts';
import { companyAddressProvider } from '../subjects/company/companyAddresses.ts';
import { myCompanyIndexProvider } from '../subjects/company/myCompanyIndex.ts';
import { onlineJobsProvider } from '../subjects/jobs/onlineJobs.ts';
import { jobIntentionProvider } from '../subjects/resume/JobIntentionController.ts';
import type { RecordEditor } from '../subjects/resume/RecordEditor.ts';
import * as resume from '../subjects/resume/resumeChanges.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import type { ResumeEntry } from '../subjects/resume/resumeEntrySaver.ts';
import type { Editable } from '../subjects/resume/SectionEditor.ts';

// What stands still on purpose would only take time here.
vi.mock('../platform/host.ts', async (original) => ({ ...(await original<object>()), pause: async () => {} }));

const phone = useAppPhone();
// Reports are free for members.
beforeAll(() => void memberships(phone.service.db).set(1001, Date.now() + 86_400_000));

/** What a page shows, and the call that loads it. */
interface Shown {
  who: SeededRole;
  provider: {
    readonly holder: { readonly state: object; fresh(): Promise<object> };
    watch(run: () => void): () => void;
  };
  loads: string;
  /** The part of the state that tells what the service has. */
  part: (state: never) => unknown;
}

const shownBy = <H extends { readonly state: object; fresh(): Promise<object> }>(
  who: SeededRole,
  provider: { readonly holder: H; watch(run: () => void): () => void },
  loads: string,
  part: (state: H['state']) => unknown,
): Shown => ({ who, provider, loads, part });

let count = 0;
/** Another one each time: who saves the same twice changes nothing. */
const another = (text: string) => `${text}${++count}`;
const month = () => `${2000 + (++count % 26)}-05`;

/** As the editor of a section does it: what is entered, and the button below. */
async function edit<R extends Editable>(provider: Provider<R, RecordEditor<R>>, entered?: Partial<R>) {
  const close = provider.watch(() => {});
  const { holder } = provider;
  if (entered) holder.change(entered);
  await (entered ? holder.save() : holder.delete?.())?.finally(close);
}

async function wishForMore() {
  jobIntentionProvider.holder.setSalary(1 + ((stored().resume?.job_salary ?? 0) % 8));
  await jobIntentionProvider.holder.save();
}

/** As a step of the registration does it: the whole list is saved at once. */
async function editList(provider: typeof educationStepProvider | typeof workExperienceStepProvider, changes: object) {
  const close = provider.watch(() => {});
  provider.holder.changeEntry(0, changes);
  await provider.holder.save().finally(close);
}

const nurse = () => people(phone.service.db).find(({ id }) => id === NURSE)!;
const keepFile = async () => {
  resumes(phone.service.db).get(NURSE)!.attachment_list = [];
  keepAttachment(phone.service.db, nurse(), '急诊.pdf', Buffer.from('%PDF-1.4'));
};
async function upload() {
  storeFile('/temporary/急诊.pdf', new Blob(['%PDF-1.4']));
  await uploadAttachment({ path: '/temporary/急诊.pdf', name: '急诊.pdf', size: 8 }, false);
}

/** What the newest file says is suggested anew; or it could not be read. */
const readFile =
  (status: Parse['status'] = Parsing.done): Make =>
  async () => {
    const parse = parsesOf(phone.service.db, nurse()).at(-1)!;
    for (const log of parse.logs) Object.assign(log, { decision: 'waiting', adopted: undefined });
    Object.assign(parse, { status });
  };
async function adoptOne() {
  const { holder } = fillReviewProvider;
  holder.setDecision(holder.state.groups[0]!.suggestions[0]!.log!.fill_log_id, 'adopt');
  await holder.confirm();
}

const stored = () => resumeDetailProvider.read().data!;
const firstAward = () => awardEditorProvider(stored().award_list![0]!.id!);
const firstSubscription = () => subscriptionsProvider.read().items![0]!;
const announcement = announcementDetailProvider(80010);
const job = jobDetailControllerProvider(5002);
const company = companyDetailProvider(4001);
const readResume = resumeViewProvider({ resumeId: 30_102, castingId: 0 });

const myResume = shownBy('candidate', resumeDetailProvider, 'POST /v3/app/resume/detail', ({ data }) => {
  // What the service counts anew by itself comes with the next load.
  const { completion, diagnosis, resume: basics, ...sections } = { ...data };
  const counted = { perfection: null, age: null, service_year: null, education: null, education_label: null };
  return { ...sections, basics: basics?.with({ ...counted, refresh_time: null }) };
});
const firstResume = shownBy(
  'new-candidate',
  resumeDetailProvider,
  'POST /v3/app/resume/detail',
  ({ data }) => data?.resume?.real_name,
);
const FILL = '/v1/candidate/resume/attachment/fill';
const review = shownBy('candidate', fillReviewProvider, `GET ${FILL}/pending`, (state) => [
  isReading(state),
  state.groups.flatMap(({ suggestions }) => suggestions.map(({ log }) => log?.fill_log_id)),
  state.applied.map(({ fill_log_id }) => fill_log_id),
]);
const myStar = shownBy('candidate', announcement, 'POST /v3/gonggao/detail', ({ data }) => data?.is_collect);
const myJob = shownBy('candidate', job, 'GET /v3/jobs/:id', ({ data }) => data?.collection);
const myApplication = shownBy('candidate', job, 'GET /v3/jobs/:id', ({ data }) => data?.casting?.length);
const myCompany = shownBy('candidate', company, 'POST /v3/doctor/company/info', ({ data }) => data?.collection);
const subscribed = shownBy('candidate', subscriptionsProvider, 'GET /v3/gongzhao/subscription/list', (s) => s.items);
const diagnosis = shownBy(
  'candidate',
  diagnosisControllerProvider,
  'GET /v1/candidate/resume/diagnosis',
  ({ reportId }) => reportId,
);
const competition = competitionReportProvider(6004);
const comparison = shownBy('candidate', competition, 'GET /v1/candidate/competition/report/:id', ({ report }) =>
  Boolean(report),
);
const profile = shownBy('employer', companyProfileProvider, 'GET /v3/company/companies/', ({ data }) => data);
const seenResume = shownBy('employer', readResume, 'POST /v3/company/resume/view', ({ data }) => [
  data?.isFavourite,
  data?.isReceived,
]);

const contacts = shownBy('employer', interviewContactsProvider, 'GET /v3/company/interview_contacts', (s) => s.items);
const addresses = shownBy('employer', companyAddressProvider, 'GET /v3/company/addresses', (s) => s.items);
const onlineJobs = shownBy('employer', onlineJobsProvider, 'GET /v3/company/jobs/all_online', ({ jobs }) => jobs);
const ownJob = shownBy('employer', employerJobDetailProvider(5001), 'GET /v3/company/jobs/:id', ({ detail }) => [
  ...[detail?.job?.quantity, detail?.job?.status, detail?.job?.job_desc, detail?.address],
]);
const recruiter = shownBy('employer', myCompanyIndexProvider, 'POST /v3/app/mycompany/index', ({ data }) => [
  ...[data?.user, data?.company_auth],
]);
const card = shownBy('employer', employerOnboardingProvider, 'POST /v3/app/mycompany/index', ({ user }) => [
  ...[user?.avatar, user?.post],
]);
const shownName = shownBy(
  'employer',
  faceVerifyStatusProvider,
  'GET /v1/employer/face-verify/status',
  ({ data }) => data?.real_name_display,
);
const invitation = interviewDetailProvider(8002);
const invited = candidateInterviewDetailProvider(8017);
const soon = candidateInterviewDetailProvider(8018);
const past = candidateInterviewDetailProvider(8021);
const ownInvitation = shownBy('employer', invitation, 'GET /v3/company/interview/:id', ({ data }) => [
  ...[data?.interview?.status_label, data?.interview?.address, data?.interview?.interview_time],
]);
const interviewOf = (provider: typeof invited) =>
  shownBy('candidate', provider, 'POST /v3/doctor/interview/detail', ({ data }) => [
    ...[data?.interview?.status_label, data?.interview?.signed, data?.interview?.feedback_status],
  ]);

/** An interview's answers can't be taken back, except here. */
const unanswered =
  (id: number, answer: 'none' | 'accepted' = 'none') =>
  async () => {
    const found = interviews(phone.service.db).find((one) => one.id === id);
    Object.assign(found!, { answer, signed: '', feedback: 0 });
  };
const addContact = () => interviewContactsProvider.holder.saver(null)({ name: another('沈主任'), contact: '0571' });
const addAddress = () =>
  companyAddressProvider.holder.saver(null)({
    ...{ province_id: 330000, city_id: 330100, area_id: 330106, is_default: 0, detail: another('文二路') },
  });
const lastId = (list: { read(): { items: readonly { id: number | null }[] } }) => list.read().items.at(-1)!.id!;

/** On the page for a new job, or for one that is there already. */
async function saveJob(id: number, entered: Partial<JobFormState>) {
  const form = jobEditProvider(id);
  const close = form.watch(() => {});
  await vi.waitFor(() => expect(jobToEditProvider(id).read().loading).toBe(false), { interval: 1 });
  form.holder.change(entered);
  await form.holder.save().finally(close);
}

const postJob = () =>
  saveJob(0, {
    title: another('助产士'),
    categories: [new JobCategoryPick({ id: 10079, label: '护师/护士' })],
    description: '负责产房的日常护理与母婴观察，参与带教新护士。',
    ...{ experience: 3, education: 3, salaryType: 4, salaryStart: 8000, salaryEnd: 12_000 },
    address: new CompanyAddress({ id: 4001 }),
  }).finally(() => onlineJobsProvider.holder.load());

const moveInterview = () =>
  invitation.holder.update({
    ...{ job_id: 5002, resume_id: invitation.read().data!.interview!.resume_id!, content: '' },
    ...{
      address: another('文一路'),
      contact_name: '周明远',
      contact_tel: '0571',
      interview_time: '2099-01-05T10:30:00.000',
    },
  });
const bindings = shownBy('candidate', accountInfoProvider, 'GET /v3/user/account/index', ({ data }) => data);
/** What the phone keeps of the account, beside what the service has. */
const keptLogin = (part: (user: { type: number | null; mobile: string | null }) => unknown) => {
  const holder = {
    get state() {
      return loginUserProvider.read().user!;
    },
    fresh: async () => (await accountInfoProvider.holder.fresh()).data!.user!,
  };
  const provider = { holder, watch: (run: () => void) => accountInfoProvider.watch(run) };
  return shownBy('new-candidate', provider, 'GET /v3/user/account/index', part);
};
const myNumber = keptLogin(({ mobile }) => mobile);
const myRole = keptLogin(({ type }) => type);
const notices = shownBy(
  'candidate',
  candidatePushSettingsProvider,
  'GET /v3/push/doctor_account/setting',
  ({ data }) => data,
);
const companyNotices = shownBy(
  'employer',
  employerPushSettingsProvider,
  'GET /v3/push/company_account/setting',
  ({ data }) => data,
);

/** A number or an address of the person's own, which the code proves. */
function bind(by: 'bindMobile' | 'bindEmail', account: string) {
  sendCode(phone.service.db, account);
  return accountInfoProvider.holder[by](account, sentCodes(phone.service.db).get(account)!.code);
}
const bindWechat = () => accountInfoProvider.holder.bindWechat(another('wechat-new.'));
const switchNotices = (kind: 'sound' | 'mp') => {
  const { holder } = candidatePushSettingsProvider;
  return holder.switchKind(kind, holder.state.data?.setting?.[kind] !== 1);
};

type Make = () => Promise<unknown>;

type Change = [on: Shown, call: string, make: Make, undo?: Make];

/** An entry of this list of the resume is added, and another one deleted. */
function entryChanges<R extends ResumeEntry>(
  section: resume.SectionOf<readonly R[]>,
  path: string,
  editors: (id?: number) => Provider<R, RecordEditor<R>>,
  entry: Partial<R>,
): Change[] {
  const add = () => edit(editors(), entry);
  const newest = () => editors((stored()[section] as readonly ResumeEntry[])[0]!.id!);
  return [
    [myResume, `POST /v3/app/resume/${path}/save`, add],
    [myResume, `POST /v3/app/resume/${path}/delete`, () => edit(newest()), add],
  ];
}

const school = {
  ...{ school: '岚城医科大学', profess: '护理学', education: 3, education_type: 1, training_type: 1 },
  ...{ start_time: '2016-09', end_time: '2019-06' },
};
const oldJob = {
  ...{ company_name: '岚山区人民医院', job_name: '护士', department: '急诊科', job_content: '分诊与抢救' },
  ...{ start_time: '2019-07', end_time: '2020-01' },
};

/** Whatever a person can change: the page that shows it, the call that makes it, what they do, and what undoes it. */
const changes: Change[] = [
  [myResume, 'POST /v3/app/resume/save_description', () => resume.saveDescription(another('会带教'))],
  [myResume, 'POST /v3/app/resume/save_base', () => resume.saveRealName(another('林晓雨'))],
  [myResume, 'POST /v3/app/resume/save_meeting', () => resume.saveMeeting(another('年会'))],
  [myResume, 'POST /v3/app/resume/save_professional', () => resume.saveSkills(another('静脉穿刺'))],
  [myResume, 'POST /v3/app/resume/save_privacy', () => resume.saveVisibility(++count)],
  [myResume, 'POST /v3/app/resume/save_training_cert', () => resume.saveTrainingStatus(1 + (++count % 4))],
  [myResume, 'POST /v3/app/resume/company_black/save', () => resume.blockCompany(another('医院'))],
  [
    myResume,
    'POST /v3/app/resume/company_black/delete',
    () => resume.unblockCompany(stored().company_black_list![0]!.id!),
  ],
  [
    myResume,
    'POST /v3/app/resume/award/save',
    () => edit(awardEditorProvider(undefined), { name: '同样的奖', gain_time: '2025-11' }),
  ],
  [myResume, 'POST /v3/app/resume/award/save', () => edit(firstAward(), { name: another('奖') })],
  [myResume, 'POST /v3/app/resume/award/delete', () => edit(firstAward())],
  [
    myResume,
    'POST /v3/app/resume/save_job_cert',
    () => edit(practisingCertificateEditorProvider, { gain_time: month() }),
  ],
  [myResume, 'POST /v3/app/resume/save_base', () => edit(basicInfoEditorProvider, { height: 150 + ++count })],
  [myResume, 'POST /v3/app/resume/save_base', () => resume.saveAvatar(another('https://img.example/'))],
  [
    myResume,
    'POST /v3/app/resume/save_job_title_cert',
    () => edit(titleCertificateEditorProvider, { level: 2, gain_time: month(), profess: '护理学' }),
  ],
  [
    myResume,
    'POST /v3/app/resume/save_training_cert',
    () =>
      edit(trainingCertificateEditorProvider, { status: 2, start_time: month(), end_time: '2026-01', profess: '内科' }),
  ],
  [
    myResume,
    'POST /v3/app/resume/save_language_cert_list',
    () => edit(languageCertificateEditorProvider, { russian: another('') }),
  ],
  ...entryChanges('patent_list', 'patent', patentEditorProvider, { title: '输液架', content: '可折叠', type: 1 }),
  ...entryChanges('research_list', 'research', researchProjectEditorProvider, {
    ...{ title: '早期活动', content: '方案', level: 2, role: 1 },
  }),
  ...entryChanges('thesis_list', 'thesis', thesisEditorProvider, {
    ...{ journal: 2, title: '导管护理', content: '两年随访', author_order: 1 },
  }),
  ...entryChanges('education_list', 'education', educationEditorProvider, school),
  ...entryChanges('job_history_list', 'experience', workExperienceEditorProvider, oldJob),
  [
    myResume,
    'POST /v3/app/resume/education/save_list',
    () => editList(educationStepProvider, { profess: another('护理学') }),
  ],
  [
    myResume,
    'POST /v3/app/resume/experience/save_list',
    () => editList(workExperienceStepProvider, { department: another('急诊科') }),
  ],
  [
    firstResume,
    'POST /v3/app/resume/create',
    () => resumeWizardProvider.holder.createResume({ real_name: '陈晓雯', sex: 2, birth: '1998-04' }),
    async () => void resumes(phone.service.db).delete(1003),
  ],
  [myResume, 'POST /v1/candidate/resume/attachments', upload, keepFile],
  [
    myResume,
    'POST /v3/app/resume/attachment/rename',
    () => attachmentListProvider.holder.renameAttachment(stored().attachment_list![0]!.id!, another('急诊')),
    keepFile,
  ],
  [
    myResume,
    'POST /v3/app/resume/attachment/delete',
    () => attachmentListProvider.holder.deleteAttachment(stored().attachment_list![0]!.id),
    keepFile,
  ],
  [review, `POST ${FILL}/confirm`, adoptOne, readFile()],
  [review, `POST ${FILL}/discard`, () => fillReviewProvider.holder.discard(), readFile()],
  [
    review,
    `POST ${FILL}/undo`,
    () => fillReviewProvider.holder.undo(fillReviewProvider.read().applied[0]!.fill_log_id),
    async () => {
      await readFile()();
      await fillReviewProvider.holder.load();
      await adoptOne();
    },
  ],
  [
    review,
    'POST /v1/candidate/resume/attachment/:id/reparse',
    () => fillReviewProvider.holder.reparse(),
    readFile(Parsing.failed),
  ],
  [myResume, 'POST /v3/app/resume/save_identity', () => identityEditorProvider.holder.switchIdentity()],
  [myResume, 'POST /v3/app/resume/save_hope', wishForMore],
  [myStar, 'POST /v3/collection/gonggao/toggle_collect', () => announcement.holder.toggleCollect()],
  [myJob, 'POST /v3/collection/doctor/job', () => job.holder.addFavourite(), () => job.holder.removeFavourite()],
  [myJob, 'DELETE /v3/collection/doctor/job/:id', () => job.holder.removeFavourite(), () => job.holder.addFavourite()],
  [
    myApplication,
    'POST /v3/castings',
    () => job.holder.apply({ fillGaps: async () => true, chooseAttachment: async () => null }),
    async () => applications(phone.service.db).pop(),
  ],
  [
    myCompany,
    'POST /v3/collection/doctor/company',
    () => company.holder.favourite(),
    () => company.holder.unfavourite(),
  ],
  [
    myCompany,
    'DELETE /v3/collection/doctor/company/:id',
    () => company.holder.unfavourite(),
    () => company.holder.favourite(),
  ],
  [subscribed, 'POST /v3/gongzhao/subscription/create', () => subscriptionsProvider.holder.subscribe(another('医院'))],
  [
    subscribed,
    'POST /v3/gongzhao/subscription/cancel',
    () => subscriptionsProvider.holder.cancel(firstSubscription().resource!),
  ],
  [
    subscribed,
    'POST /v3/gongzhao/subscription/push',
    () => subscriptionsProvider.holder.setPush(firstSubscription().resource!, firstSubscription().push ? 0 : 1),
  ],
  [diagnosis, 'POST /v1/candidate/resume/diagnosis', () => diagnosisControllerProvider.holder.startDiagnosis()],
  [
    comparison,
    'POST /v1/candidate/competition/report',
    () => competition.holder.createReport(),
    async () => reports(phone.service.db).clear(),
  ],
  [
    profile,
    'PUT /v3/company/companies/:id',
    () => companyProfileProvider.holder.update({ short_name: another('医院') }),
  ],
  [profile, 'POST /v3/company/albums', () => companyProfileProvider.holder.addAlbumPhotos([another('album/')])],
  [
    profile,
    'DELETE /v3/company/albums/:ids',
    () => companyProfileProvider.holder.deleteAlbumPhotos([companyProfileProvider.read().data!.album_list![0]!.id!]),
  ],
  [contacts, 'POST /v3/company/interview_contacts', addContact],
  [
    contacts,
    'PUT /v3/company/interview_contacts/:id',
    () => interviewContactsProvider.holder.saver(8101)({ name: another('周明远'), contact: '0571' }),
  ],
  [
    contacts,
    'DELETE /v3/company/interview_contacts/:id',
    () => interviewContactsProvider.holder.remove(lastId(interviewContactsProvider)),
    addContact,
  ],
  [addresses, 'POST /v3/company/addresses', addAddress],
  [
    addresses,
    'PUT /v3/company/addresses/:id',
    () =>
      companyAddressProvider.holder.saver(4051)({
        ...{ province_id: 330000, city_id: 330100, area_id: 330106, is_default: 1, detail: another('文二路') },
      }),
  ],
  [
    addresses,
    'DELETE /v3/company/addresses/:id',
    () => companyAddressProvider.holder.remove(lastId(companyAddressProvider)),
    addAddress,
  ],
  [onlineJobs, 'POST /v1/employer/jobs', postJob],
  [ownJob, 'PUT /v1/employer/jobs/:id', () => saveJob(5001, { quantity: 1 + (++count % 25) })],
  [
    ownJob,
    'POST /v1/employer/jobs/offline',
    () => employerJobDetailProvider(5001).holder.offline(),
    () => employerJobDetailProvider(5001).holder.online(),
  ],
  [
    ownJob,
    'POST /v1/employer/jobs/online',
    () => employerJobDetailProvider(5001).holder.online(),
    () => employerJobDetailProvider(5001).holder.offline(),
  ],
  [recruiter, 'PUT /v3/users/person_info/:id', () => myCompanyIndexProvider.holder.updatePost(another('护士长'))],
  [recruiter, 'POST /v1/employer/company-auth', () => myCompanyIndexProvider.holder.certify(another('certificate/'))],
  [
    card,
    'POST /v1/employer/company-user/create',
    () => {
      employerOnboardingProvider.holder.setAvatar(another('avatar/'));
      employerOnboardingProvider.holder.setPost('护士长');
      return employerOnboardingProvider.holder.saveRecruiterCard();
    },
  ],
  [
    shownName,
    'POST /v1/employer/face-verify/name-display',
    () => faceVerifyStatusProvider.holder.setNameDisplay(2),
    () => faceVerifyStatusProvider.holder.setNameDisplay(1),
  ],
  [ownInvitation, 'PUT /v3/company/interview/:id', moveInterview, unanswered(8002)],
  [ownInvitation, 'POST /v3/company/interview/cancel', () => invitation.holder.cancel(), unanswered(8002)],
  [interviewOf(invited), 'POST /v3/doctor/interview/agree', () => invited.holder.accept(), unanswered(8017)],
  [interviewOf(invited), 'POST /v3/doctor/interview/refuse', () => invited.holder.decline(), unanswered(8017)],
  [interviewOf(soon), 'POST /v3/doctor/interview/sign', () => soon.holder.signIn(), unanswered(8018, 'accepted')],
  [
    interviewOf(past),
    'POST /v3/doctor/interview/feedback_request',
    () => past.holder.requestFeedback(),
    unanswered(8021, 'accepted'),
  ],
  [bindings, 'POST /v2/user/mobile_bind', () => bind('bindMobile', `1990000${1000 + ++count}`)],
  [bindings, 'POST /v2/user/email_bind', () => bind('bindEmail', another('lin@new.example'))],
  [bindings, 'POST /v3/user/account/bind_wechat_app', bindWechat, () => accountInfoProvider.holder.unbindWechat()],
  [bindings, 'DELETE /v3/user/account/unbind_wechat_app', () => accountInfoProvider.holder.unbindWechat(), bindWechat],
  [myNumber, 'POST /v2/user/mobile_bind', () => bind('bindMobile', `1990000${1000 + ++count}`)],
  [myRole, 'PUT /v2/user/type', () => setUserType(loginUserProvider.read().user?.type === 1 ? 2 : 1)],
  [notices, 'GET /v3/push/doctor_account/:kind/:state', () => switchNotices('sound')],
  [notices, 'GET /v3/push/doctor_account/:kind/:state', () => switchNotices('mp')],
  [
    companyNotices,
    'PUT /v3/push/company_account/disturb_time',
    () => employerPushSettingsProvider.holder.setDisturbTime(++count % 24, (count + 3) % 24),
  ],
  [
    seenResume,
    'POST /v3/collection/company/resume/collect',
    () => readResume.holder.collect(),
    () => readResume.holder.uncollect(),
  ],
  [
    seenResume,
    'POST /v3/collection/company/resume/delete_collect',
    () => readResume.holder.uncollect(),
    () => readResume.holder.collect(),
  ],
  [
    seenResume,
    'POST /v1/employer/resume/download/buy',
    () => readResume.holder.unlock(),
    async () => downloads(phone.service.db).splice(0),
  ],
];

const fates: [how: string, answer: Answer][] = [
  ['answered', {}],
  ['never arrived', { drop: true }],
  ['lost', { lost: true }],
  ['told late', { late: 40 }],
];

const wasDone = (work: Promise<unknown>) =>
  work.then(
    () => true,
    () => false,
  );

describe.each(changes)('$1 $#', ({ who, provider, loads, part }, call, make, undo) => {
  test.each(fates)('%s', async (_, answer) => {
    await phone.start({ role: who });
    const close = provider.watch(() => {});
    const fresh = async () => JSON.stringify(part((await provider.holder.fresh()) as never));
    await fresh();
    if (undo) await wasDone(undo());
    const before = await fresh();
    // This load is answered before the change, and arrives after it.
    phone.service.answerNext(loads, { late: 30 });
    const asked = phone.service.requests.length;
    const older = provider.holder.fresh();
    await vi.waitFor(() => expect(phone.service.requests.length).toBeGreaterThan(asked), { interval: 1 });
    phone.service.answerNext(call, answer);
    const isToldDone = await wasDone(make());
    await wasDone(older);
    const shown = JSON.stringify(part(provider.holder.state as never));
    const now = await fresh();
    close();
    expect(shown).toBe(now);
    expect(isToldDone).toBe(now !== before);
  });
});

/** The same numbers for the same seed. */
function dice(seed: number) {
  let state = seed;
  return (sides: number) => {
    state = (state * 48_271) % 2_147_483_647;
    return state % sides;
  };
}

// Several at once, each with an answer of its own, while the page loads anew.
test.each(Array.from({ length: 60 }, (_, i) => i + 1))('changes in any order, %i', async (seed) => {
  const roll = dice(seed * 7919);
  const [{ who, provider, part }] = changes[roll(changes.length)]!;
  const own = changes.filter(([on]) => on.provider === provider);
  await phone.start({ role: who });
  const close = provider.watch(() => {});
  await provider.holder.fresh();
  const steps = Array.from({ length: 4 }, async () => {
    const [, call, make] = own[roll(own.length)]!;
    const [, answer] = fates[roll(fates.length)]!;
    const isLoad = roll(3) === 0;
    await new Promise((done) => setTimeout(done, roll(60)));
    if (isLoad) return provider.holder.fresh();
    phone.service.answerNext(call, answer);
    return make();
  });
  await Promise.allSettled(steps);
  await new Promise((done) => setTimeout(done, 100));
  const shown = JSON.stringify(part(provider.holder.state as never));
  phone.service.clear();
  const now = JSON.stringify(part((await provider.holder.fresh()) as never));
  close();
  expect(shown).toBe(now);
});
