/*
 * Makes changes to the resume through the app's own controllers and gives them to testChanges as a
 * table. A row names the view that has to show the change, the request it makes, the change itself
 * and, where needed, a preparation. The changes use the providers as the screens do, while some
 * preparations write straight into the service's database. All rows share one phone, so they take
 * varying values from next and another and look up ids only when they run.
 */
import { vi } from 'vitest';
import { NURSE, people } from '../../server/people/data.ts';
import { keepAttachment } from '../../server/resumes/attachments.ts';
import { resumes } from '../../server/resumes/data.ts';
import { type Parse, Parsing, parsesOf } from '../../server/resumes/parsing.ts';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { another, type Change, type Make, next, shownBy, testChanges } from '../../server/testing/changes.ts';
import { attachmentListProvider } from '../attachments/AttachmentListController.ts';
import { fillReviewProvider, isReading } from '../attachments/FillReviewController.ts';
import { uploadAttachment } from '../attachments/uploadAttachment.ts';
import { resumeWizardProvider } from '../onboarding/ResumeWizardController.ts';
import { educationStepProvider, workExperienceStepProvider } from '../onboarding/steps/EntryListEditor.ts';
import { storeFile } from '../platform/filesStandIn.ts';
import type { Provider } from '../state/index.ts';
import { jobIntentionProvider } from '../subjects/resume/JobIntentionController.ts';
import type { RecordEditor } from '../subjects/resume/RecordEditor.ts';
import * as resume from '../subjects/resume/resumeChanges.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import type { ResumeEntry } from '../subjects/resume/resumeEntrySaver.ts';
import type { Editable } from '../subjects/resume/SectionEditor.ts';
import {
  awardEditorProvider,
  patentEditorProvider,
  researchProjectEditorProvider,
  thesisEditorProvider,
} from './editor/achievements.ts';
import { basicInfoEditorProvider, educationEditorProvider, workExperienceEditorProvider } from './editor/background.ts';
import {
  languageCertificateEditorProvider,
  practisingCertificateEditorProvider,
  titleCertificateEditorProvider,
  trainingCertificateEditorProvider,
} from './editor/certificates.ts';
import { identityEditorProvider } from './editor/IdentityEditorController.ts';

// What stands still on purpose would only take time here.
vi.mock('../platform/host.ts', async (original) => ({ ...(await original<object>()), pause: async () => {} }));

const phone = useAppPhone();

/**
 * The remainder keeps the year between 2000 and 2025: a next() of 27 gives "2001-05".
 */
const month = () => `${2000 + (next() % 26)}-05`;

/** As the editor of a section does it: what is entered, and the button below. */
async function edit<R extends Editable>(provider: Provider<R, RecordEditor<R>>, entered?: Partial<R>) {
  // The watch has no use for the news; it is there so that the provider is being watched while the
  // edit runs, as it would be with the editor open.
  const close = provider.watch(() => {});
  const { holder } = provider;
  if (entered) holder.change(entered);
  // Whether anything was entered decides between the two buttons: edit(firstAward(), { name })
  // saves, edit(firstAward()) deletes. The watch ends once the request has settled, also when it
  // failed.
  await (entered ? holder.save() : holder.delete?.())?.finally(close);
}

async function wishForMore() {
  // Steps through 1 to 8 and never picks the salary already stored: 3 becomes 4, 8 goes back to 1,
  // and none at all gives 1. Choosing the same one would leave no change to see.
  jobIntentionProvider.holder.setSalary(1 + ((stored().resume?.job_salary ?? 0) % 8));
  await jobIntentionProvider.holder.save();
}

/** As a step of the registration does it: the whole list is saved at once. */
async function editList(provider: typeof educationStepProvider | typeof workExperienceStepProvider, changes: object) {
  const close = provider.watch(() => {});
  // Alters the first entry only, so the list must already have one.
  provider.holder.changeEntry(0, changes);
  await provider.holder.save().finally(close);
}

/**
 * Looked up anew on each call, since the database belongs to the phone and isn't at hand when this
 * module is read.
 */
const nurse = () => people(phone.service.db).find(({ id }) => id === NURSE)!;

const keepFile = async () => {
  // Emptied first, so that the file kept next is the only one and the rows for renaming and
  // deleting find it at index 0.
  resumes(phone.service.db).get(NURSE)!.attachment_list = [];
  keepAttachment(phone.service.db, nurse(), '急诊.pdf', Buffer.from('%PDF-1.4'));
};

async function upload() {
  // The path has to be the one given to uploadAttachment below, which is how the upload finds this
  // content.
  storeFile('/temporary/急诊.pdf', new Blob(['%PDF-1.4']));
  // The size agrees with the content stored above: "%PDF-1.4" is eight bytes long.
  await uploadAttachment({ path: '/temporary/急诊.pdf', name: '急诊.pdf', size: 8 }, false);
}

/** What the newest file says is suggested anew; or it could not be read. */
const readFile =
  (status: Parse['status'] = Parsing.done): Make =>
  async () => {
    // The last parse counts as the newest, and there must be one: the exclamation mark only quiets
    // the compiler.
    const parse = parsesOf(phone.service.db, nurse()).at(-1)!;
    // Earlier rows may have adopted or discarded these suggestions. Setting each back to waiting,
    // with nothing adopted, gives the next row something to decide again.
    for (const log of parse.logs) Object.assign(log, { decision: 'waiting', adopted: undefined });
    Object.assign(parse, { status });
  };

async function adoptOne() {
  const { holder } = fillReviewProvider;
  // Takes the first suggestion of the first group, so the review must be loaded and have one with
  // a log. The decision is only noted here; confirm is what sends it.
  holder.setDecision(holder.state.groups[0]!.suggestions[0]!.log!.fill_log_id, 'adopt');
  await holder.confirm();
}

/**
 * A function, not a constant, because every change can replace the stored resume. It must be
 * loaded by the time this is called.
 */
const stored = () => resumeDetailProvider.read().data!;
/**
 * Picks its award at the moment of the call. Inside a row it therefore has to stay within the
 * arrow function, or it would run before any resume is loaded.
 */
const firstAward = () => awardEditorProvider(stored().award_list![0]!.id!);

/**
 * Compares the whole resume apart from its completion and diagnosis, so a change that spoils
 * another section shows up as well. Spreading the data into a new object lets the destructuring
 * work even when there is none.
 */
const myResume = shownBy('candidate', resumeDetailProvider, 'POST /v3/app/resume/detail', ({ data }) => {
  // What the service counts anew by itself comes with the next load.
  const { completion, diagnosis, resume: basics, ...sections } = { ...data };
  // Made null in the compared copy only. A difference in age alone is thereby passed over, while
  // one in the name or the height still counts.
  const counted = { perfection: null, age: null, service_year: null, education: null, education_label: null };
  return { ...sections, basics: basics?.with({ ...counted, refresh_time: null }) };
});

/**
 * Just the name is compared: it is undefined without a resume and filled once one has been
 * created.
 */
const firstResume = shownBy(
  'new-candidate',
  resumeDetailProvider,
  'POST /v3/app/resume/detail',
  ({ data }) => data?.resume?.real_name,
);

const FILL = '/v1/candidate/resume/attachment/fill';

/**
 * Reduces the review to whether it is still reading, the ids waiting in all groups as one flat
 * list, and the ids applied. Groups with logs 1, 2 and 3, 4 give [1, 2, 3, 4], so how they are
 * grouped plays no part.
 */
const review = shownBy('candidate', fillReviewProvider, `GET ${FILL}/pending`, (state) => [
  isReading(state),
  state.groups.flatMap(({ suggestions }) => suggestions.map(({ log }) => log?.fill_log_id)),
  state.applied.map(({ fill_log_id }) => fill_log_id),
]);

/** An entry of this list of the resume is added, and another one deleted. */
function entryChanges<R extends ResumeEntry>(
  section: resume.SectionOf<readonly R[]>,
  path: string,
  editors: (id?: number) => Provider<R, RecordEditor<R>>,
  entry: Partial<R>,
): Change[] {
  // Without an id the editor starts a new entry.
  const add = () => edit(editors(), entry);
  // Relies on an entry just added standing first in its section. It is called within the change,
  // after the preparation, since the id isn't known earlier.
  const newest = () => editors((stored()[section] as readonly ResumeEntry[])[0]!.id!);
  // Deleting has add as its preparation, so it doesn't depend on what the row before left behind
  // and removes an entry made for it.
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

// One request may have several rows where the app reaches it in different ways: an award is saved
// once as a new one and once under another name, and save_base serves the name, the height and the
// picture. Each entryChanges call adds two rows, one for saving and one for deleting. The row that
// creates a resume first deletes the one stored under 1003, so that it can be run with none there.
testChanges(phone, [
  [myResume, 'POST /v3/app/resume/save_description', () => resume.saveDescription(another('会带教'))],
  [myResume, 'POST /v3/app/resume/save_base', () => resume.saveRealName(another('林晓雨'))],
  [myResume, 'POST /v3/app/resume/save_meeting', () => resume.saveMeeting(another('年会'))],
  [myResume, 'POST /v3/app/resume/save_professional', () => resume.saveSkills(another('静脉穿刺'))],
  [myResume, 'POST /v3/app/resume/save_privacy', () => resume.saveVisibility(next())],
  [myResume, 'POST /v3/app/resume/save_training_cert', () => resume.saveTrainingStatus(1 + (next() % 4))],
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
  [myResume, 'POST /v3/app/resume/save_base', () => edit(basicInfoEditorProvider, { height: 150 + next() })],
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
      // The first call only picks the status and returns the preparation; the second one runs it.
      await readFile()();
      // The line above changed the database without the app knowing. Without this load adoptOne
      // would choose from the old suggestions.
      await fillReviewProvider.holder.load();
      // Undoing takes the first applied entry, so one has to be adopted beforehand.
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
]);
