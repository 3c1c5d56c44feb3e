/*
 * Tests upload, attachment list and suggestion review by driving the shared holders directly,
 * without drawing a page, against a service started before each test. Checks look at the holders'
 * state, at the requests sent and at what the service stored. answerNext replaces a single answer
 * to play refusals, failures and lost connections. Where a holder starts a reload without awaiting
 * it, the test waits for the effect with vi.waitFor.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { sentMails } from '../../server/resumes/attachments.ts';
import { reading } from '../../server/resumes/parsing.ts';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { storeFile } from '../platform/filesStandIn.ts';
import { PageStatus } from '../state/index.ts';
import { userIndexProvider } from '../subjects/account/userIndex.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { attachmentListProvider } from './AttachmentListController.ts';
import { countDecidedSuggestions, fillReviewProvider, isReading } from './FillReviewController.ts';
import { openFields, valuesOf } from './fillFields.ts';
import { FillEditSchema } from './fillSchema.ts';
import { refusalOf, uploadAttachment } from './uploadAttachment.ts';

const phone = useAppPhone();
const SUMMARY = 'GET /v1/candidate/resume/attachment/fill/summary';
const CONFIRM = 'POST /v1/candidate/resume/attachment/fill/confirm';

beforeEach(async () => {
  await phone.start({ role: 'candidate' });
  // With zero seconds a file is done by the next look; the last test raises this to catch a file
  // still being read.
  reading(phone.service.db).seconds = 0;
});

const fileNames = () => resumeDetailProvider.read().data?.attachment_list?.map((file) => file.file_origin_name);

async function upload(name: string, readIt = false) {
  // The content is stored under the path that the upload is then given; 8 is the length of
  // "%PDF-1.4" in bytes.
  const path = `/temporary/${name}`;
  storeFile(path, new Blob(['%PDF-1.4']));
  await uploadAttachment({ path, name, size: 8 }, readIt);
}

// 10_485_760 is 10 × 1024 × 1024 and still passes, one byte more doesn't. Upper case in the ending
// is fine, and only the last ending counts, so ".pdf.exe" is refused.
test.each([
  ['简历.PDF', 10_485_760, null],
  ['简历.pdf', 10_485_761, '文件大小不能超过10M'],
  ['照片.jpeg', 1, null],
  ['简历', 1, '仅支持PDF、DOC、DOCX、JPG、PNG格式'],
  ['简历.pdf.exe', 1, '仅支持PDF、DOC、DOCX、JPG、PNG格式'],
])('%s of %i bytes: %s', (name, size, refusal) => expect(refusalOf({ name, size })).toBe(refusal));

test('files come, get another name, are mailed and go; a refusal leaves them as they are', async () => {
  const { holder } = attachmentListProvider;
  await vi.waitFor(() => expect(fileNames()).toEqual(['林晓雨_护士_简历.pdf']));
  // One file is there from the start, so these three make four and the next is refused. They go up
  // one after another, which fixes the order checked below: newest first.
  for (const name of ['二.pdf', '三.pdf', '四.pdf']) await upload(name);
  await expect(upload('五.pdf')).rejects.toThrow('最多可上传4份附件简历');
  await vi.waitFor(() => expect(userIndexProvider.read().attachmentCount).toBe(4));
  await vi.waitFor(() => expect(fileNames()?.[0]).toBe('四.pdf'));

  const [newest] = resumeDetailProvider.read().data!.attachment_list!;
  // The checks after renaming and deleting don't wait, so the list has to be up to date once the
  // call resolves.
  await holder.renameAttachment(newest!.id!, '急诊.pdf');
  expect(fileNames()?.[0]).toBe('急诊.pdf');
  await holder.sendAttachmentByEmail(newest!.id, 'hr@renhe.example');
  expect(sentMails(phone.service.db)).toEqual([{ to: 'hr@renhe.example', file: '急诊.pdf' }]);
  await holder.deleteAttachment(newest!.id);
  expect(fileNames()).toEqual(['三.pdf', '二.pdf', '林晓雨_护士_简历.pdf']);
  // A refused delete must reach the caller with the service's own text and leave the three files
  // in the list.
  phone.service.answerNext('POST /v3/app/resume/attachment/delete', { status: 500, msg: '暂时无法删除' });
  const [oldest] = resumeDetailProvider.read().data!.attachment_list!.slice(-1);
  await expect(holder.deleteAttachment(oldest!.id)).rejects.toThrow('暂时无法删除');
  expect(fileNames()).toHaveLength(3);
});

test('a file whose answer got lost is there once; another one of its name is no proof of it', async () => {
  const UPLOAD = 'POST /v1/candidate/resume/attachments';
  await vi.waitFor(() => expect(fileNames()).toBeDefined());
  // Here the file arrives and only the answer is missing: the upload must resolve, and the file
  // must not be there twice.
  phone.service.answerNext(UPLOAD, { lost: true });
  await upload('急诊.pdf');
  await vi.waitFor(() => expect(fileNames()?.filter((name) => name === '急诊.pdf')).toHaveLength(1));
  // Now the upload itself fails while a file of the same name from the step before is listed.
  // Taking that one for the new file would hide the failure.
  phone.service.answerNext(UPLOAD, { drop: true });
  await expect(upload('急诊.pdf')).rejects.toThrow();
  await attachmentListProvider.holder.deleteAttachment(resumeDetailProvider.read().data!.attachment_list![0]!.id);
});

test('as long as a file is read the summary is asked for, also after a try that failed', async () => {
  // Only these two are faked, so the test moves the waits between requests on by hand while Date
  // and setInterval stay real.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  const { holder } = attachmentListProvider;
  // The first parse has status 2 each time and the second the given one. With undefined there the
  // holder is still parsing, with 2 it is done, so one unfinished parse is enough to go on asking.
  const summary = (status: number | undefined, pending_count = 0) =>
    phone.service.answerNext(SUMMARY, { data: { pending_count, parses: [{ status: 2 }, { status }] } });
  const asked = () => phone.sent('/fill/summary').length;
  summary(undefined);
  await holder.loadParseSummary();
  expect(holder.state).toMatchObject({ parsing: true, pendingCount: 0 });
  // This failed answer is the second request; the third can only come if the failure doesn't end
  // the asking.
  phone.service.answerNext(SUMMARY, { status: 500 });
  const passTimeUntil = (done: () => boolean) =>
    vi.waitUntil(() => {
      vi.advanceTimersByTime(5000);
      return done();
    });
  await passTimeUntil(() => asked() === 2);
  summary(2, 5);
  await passTimeUntil(() => !holder.state.parsing);
  expect(holder.state.pendingCount).toBe(5);
  // A further minute brings no fourth request, so the asking has stopped with the last parse.
  vi.advanceTimersByTime(60_000);
  expect(asked()).toBe(3);
});

test('decisions outlast a reload and a failure, are sent once, and change the resume', async () => {
  const { holder } = fillReviewProvider;
  await holder.load();
  const suggestions = () => holder.state.groups.flatMap((group) => group.suggestions);
  // Gives the whole log, from which the calls below take fill_log_id; a title that isn't there
  // throws here.
  const idOf = (title: string) => suggestions().find(({ log }) => log?.field_text === title)!.log!;
  // The groups follow fillModuleOrder, not the order of the items in the answer.
  expect(holder.state.groups.map(({ moduleTitle }) => moduleTitle).slice(0, 3)).toEqual([
    '基本信息',
    '教育经历',
    '工作经历',
  ]);

  const job = idOf('东篱医学院附属医院');
  const schema = await holder.openEditForm(job.fill_log_id);
  const entered = { company_name: '东篱医学院附属医院', job_name: '护士', start_time: '2019-07', end_time: '' };
  holder.applyEdit(job, schema, { ...entered, job_name: '护士长' });
  // The edit is stored with '至今' for the empty end_time, yet the form opened again has to show it
  // empty, as it was entered.
  const again = await holder.openEditForm(job.fill_log_id);
  expect(valuesOf(openFields(again))).toMatchObject({ ...entered, job_name: '护士长' });
  // Replaces the first edit, so '护士' is what must be sent below, not '护士长'.
  holder.applyEdit(job, again, entered);
  holder.setDecision(idOf('参加工作时间').fill_log_id, 'adopt');
  holder.setDecision(idOf('英语证书').fill_log_id, 'reject');
  // This reload builds the suggestions anew; the edit, the adoption and the rejection must all be
  // found again.
  await holder.load();
  expect(countDecidedSuggestions(holder.state)).toBe(3);

  // A confirm that fails must leave all three decisions in place for another try.
  phone.service.answerNext(CONFIRM, { drop: true });
  await expect(holder.confirm()).rejects.toThrow();
  expect(countDecidedSuggestions(holder.state)).toBe(3);
  phone.service.clear();
  phone.service.answerNext(CONFIRM, { lost: true });
  // Two of the three sent: the adopted and the edited one count, the rejected one doesn't.
  expect(await holder.confirm()).toBe(2);
  // The outer list has one entry, so the lost answer led to no second sending. The items stand in
  // the order of the groups, not in the order of deciding, where the edit came first.
  expect(phone.sent('/fill/confirm').map(({ body }) => body.items)).toEqual([
    [
      { fill_log_id: expect.any(Number), decision: 'adopt' },
      { fill_log_id: job.fill_log_id, decision: 'edit', edited_value: { ...entered, end_time: '至今' } },
      { fill_log_id: expect.any(Number), decision: 'reject' },
    ],
  ]);
  const newestJob = () => resumeDetailProvider.read().data?.job_history_list?.[0];
  // Needs waiting because the holder starts the reload of the resume without awaiting it.
  await vi.waitFor(() => expect(newestJob()).toMatchObject({ end_time: '至今', job_end_on: 1, job_name: '护士' }));

  // Needs no waiting, as confirm resolves only after its own reload of the suggestions.
  expect(holder.state.applied).toHaveLength(2);
  await holder.undo(job.fill_log_id);
  await vi.waitFor(() => expect(newestJob()?.company_name).toBe('云溪康宁医院'));
  // No decision is left at this point, so the five show that discard drops and counts undecided
  // suggestions too.
  expect(await holder.discard()).toBe(5);
  expect(holder.state.groups).toEqual([]);
});

test('a single value is sent as it is; another decision forgets what was edited', async () => {
  const { holder } = fillReviewProvider;
  // 'other' isn't in fillModuleOrder and must still get a group. The action isn't 'insert' and the
  // schema below has one field, which makes the edit a single value.
  const items = [{ fill_log_id: 1, module: 'other', action: 'update' }];
  phone.service.answerNext('GET /v1/candidate/resume/attachment/fill/pending', {
    data: { parse_id: 5, status: 2, items },
  });
  await holder.load();
  // Read anew at each call, because a decision replaces the record in the state and a kept one
  // would be out of date.
  const only = () => holder.state.groups[0]!.suggestions[0]!;
  const schema = FillEditSchema.fromJson({ fields: [{ key: 'end_time', type: 'date', until_today: true }] });
  // The empty end of an until_today field becomes '至今', stored as the bare text and not as {
  // end_time: '至今' }.
  holder.applyEdit(only().log!, schema, { end_time: '' });
  expect(only()).toMatchObject({ decision: 'edit', editedValue: '至今', editedDisplay: '至今' });
  holder.setDecision(1, '');
  expect(only()).toMatchObject({ decision: '', editedValue: null, editedDisplay: null });
});

test('nothing uploaded is not "being read"; a file that is read is looked at again until it is done', async () => {
  const { holder } = fillReviewProvider;
  // An answer without data is still a successful load: parseId falls back to 0, and isReading
  // needs one above 0.
  phone.service.answerNext('GET /v1/candidate/resume/attachment/fill/pending', { data: null });
  await holder.load();
  expect(holder.state.pageStatus).toBe(PageStatus.dataFetchState);
  expect(isReading(holder.state)).toBe(false);

  // Long enough for the file to be still in reading when the state is loaded.
  reading(phone.service.db).seconds = 60;
  await upload('新简历.pdf', true);
  await holder.load();
  expect(isReading(holder.state)).toBe(true);
  reading(phone.service.db).seconds = 0;
  // Asks the service only because the state from the load before says that a file is being read.
  await holder.lookAgain();
  expect(isReading(holder.state)).toBe(false);
  expect(holder.state.groups.length).toBeGreaterThan(0);
});
