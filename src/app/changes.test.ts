import { describe, expect, test, vi } from 'vitest';
import type { Answer } from '../../server/http/service.ts';
import { NURSE, people } from '../../server/people/data.ts';
import type { SeededRole } from '../../server/people/sessions.ts';
import { keepAttachment } from '../../server/resumes/attachments.ts';
import { resumes } from '../../server/resumes/data.ts';
import { type Parse, Parsing, parsesOf } from '../../server/resumes/parsing.ts';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { announcementDetailProvider } from '../announcements/AnnouncementDetailController.ts';
import { subscriptionsProvider } from '../announcements/subscriptions.ts';
import { attachmentListProvider } from '../attachments/AttachmentListController.ts';
import { fillReviewProvider, isReading } from '../attachments/FillReviewController.ts';
import { uploadAttachment } from '../attachments/uploadAttachment.ts';
import { companyProfileProvider } from '../employer/company/companyProfile.ts';
import { companyDetailProvider } from '../jobs/CompanyDetailNotifier.ts';
import { jobDetailControllerProvider } from '../jobs/JobDetailController.ts';
import { resumeWizardProvider } from '../onboarding/ResumeWizardController.ts';
import { educationStepProvider, workExperienceStepProvider } from '../onboarding/steps/EntryListEditor.ts';
import { storeFile } from '../platform/filesStandIn.ts';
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
import type { Provider } from '../state/index.ts';
import { jobIntentionProvider } from '../subjects/resume/JobIntentionController.ts';
import type { RecordEditor } from '../subjects/resume/RecordEditor.ts';
import * as resume from '../subjects/resume/resumeChanges.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import type { ResumeEntry } from '../subjects/resume/resumeEntrySaver.ts';
import type { Editable } from '../subjects/resume/SectionEditor.ts';

// What stands still on purpose would only take time here.
vi.mock('../platform/host.ts', async (original) => ({ ...(await original<object>()), pause: async () => {} }));

const phone = useAppPhone();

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

const shownBy = <S extends object>(
  who: SeededRole,
  provider: { readonly holder: { readonly state: S; fresh(): Promise<S> }; watch(run: () => void): () => void },
  loads: string,
  part: (state: S) => unknown,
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

const myResume = shownBy('candidate', resumeDetailProvider, 'POST /v3/app/resume/detail', ({ data }) => {
  // What the service counts anew by itself comes with the next load.
  const { completion, diagnosis, resume: basics, ...sections } = { ...data };
  return { ...sections, basics: basics?.with({ perfection: null, age: null, service_year: null }) };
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
const myCompany = shownBy('candidate', company, 'POST /v3/doctor/company/info', ({ data }) => data?.collection);
const subscribed = shownBy('candidate', subscriptionsProvider, 'GET /v3/gongzhao/subscription/list', (s) => s.items);
const profile = shownBy('employer', companyProfileProvider, 'GET /v3/company/companies/', ({ data }) => data);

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
    await older;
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
