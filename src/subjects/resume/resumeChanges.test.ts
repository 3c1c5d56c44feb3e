/*
 * Runs changes of the resume against a simulated service that can delay, refuse or lose answers.
 * Each test starts with a loaded resume, arranges the next answers, makes a change and compares
 * what the app shows, or what the service stored. Together they pin down that saved changes show
 * at once, refused ones don't, and late answers do no harm.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { resumes } from '../../../server/resumes/data.ts';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { AskerGoneError, loginUserProvider } from '../../net/index.ts';
import { LoginResult } from '../../records/account.ts';
import { ResumeAward, ResumeBasics, ResumeDetail } from '../../records/resume.ts';
import { ResumeApi } from './ResumeApi.ts';
import { blockCompany, changeResume, saveDescription, saveRealName, unblockCompany } from './resumeChanges.ts';
import { resumeDetailProvider } from './resumeDetail.ts';
import { resumeEntrySaver } from './resumeEntrySaver.ts';

const phone = useAppPhone();
const DETAIL = 'POST /v3/app/resume/detail';
const SAVE_AWARD = 'POST /v3/app/resume/award/save';
const shown = () => resumeDetailProvider.read().data;

// The resume has to be loaded first, because the tests read and change the one on show.
beforeEach(async () => {
  await phone.start({ role: 'candidate' });
  await resumeDetailProvider.holder.load();
});

test('what was saved stands at once, also when nothing can be loaded, and an older load puts nothing back', async () => {
  // The delayed answer holds the resume as it is now, with the old name, and arrives after the
  // changes below.
  phone.service.answerNext(DETAIL, { delay: 300, body: { status: 200, data: shown() } });
  const older = resumeDetailProvider.holder.load();
  // Makes sure that the older load has gone out before anything is changed.
  await vi.waitFor(() => expect(phone.service.requests.at(-1)?.path).toBe('/v3/app/resume/detail'));
  // From here on reloads fail, so the new name and the blocked company can't have come from a
  // load.
  phone.service.answerAlways(DETAIL, { drop: true });
  await saveRealName('林晓雨儿');
  await blockCompany('岚城仁和医院');
  expect(shown()).toMatchObject({
    resume: { real_name: '林晓雨儿' },
    company_black_list: [{ company_name: '岚城仁和医院' }],
  });
  await older;
  expect(shown()?.resume?.real_name).toBe('林晓雨儿');
});

test('a refused change throws and shows nothing; an answer that brings nothing takes nothing away', async () => {
  phone.service.answerNext('POST /v3/app/resume/save_description', { status: 400, msg: '含有敏感词' });
  const before = shown()?.resume?.description;
  await expect(saveDescription('加我微信')).rejects.toThrow('含有敏感词');
  expect(shown()?.resume?.description).toBe(before);

  // With reloads failing and no data in the answer, the list becomes undefined in `with`, which
  // keeps the one award that was there.
  phone.service.answerAlways(DETAIL, { drop: true });
  phone.service.answerNext(SAVE_AWARD, { data: null });
  const award = new ResumeAward({ name: '市级技术能手', gain_time: '2026-05' });
  await changeResume(
    () => ResumeApi.saveAward(award),
    (resume, award_list) => resume.with({ award_list }),
  );
  expect(shown()?.award_list).toHaveLength(1);
});

test('an answer that comes after somebody else has signed in changes nothing in their resume', async () => {
  // The delay leaves time to sign somebody else in while the request is still under way.
  phone.service.answerNext('POST /v3/app/resume/save_description', { delay: 100 });
  const saving = saveDescription('在急诊科工作九年');
  loginUserProvider.holder.saveLogin(new LoginResult({ id: 1003, jwt_token: 'j' }));
  resumeDetailProvider.holder.take({ data: new ResumeDetail({ resume: new ResumeBasics({ description: '刚毕业' }) }) });
  await expect(saving).rejects.toThrow(AskerGoneError);
  expect(shown()?.resume?.description).toBe('刚毕业');
});

test('what is done is not reported as failed: lost answers, and entries that another phone has deleted', async () => {
  const blocked = () => shown()?.company_black_list?.find(({ company_name }) => company_name === '岚城口腔医院');
  // The service does its work, but the answer doesn't arrive; the call must still succeed.
  phone.service.answerNext('POST /v3/app/resume/company_black/save', { lost: true });
  await blockCompany('岚城口腔医院');
  const id = blocked()?.id ?? 0;
  // An entry made up on the phone has no id, so an id above 0 shows that the list was fetched from
  // the service.
  expect(id).toBeGreaterThan(0);
  phone.service.answerNext('POST /v3/app/resume/company_black/delete', { lost: true });
  await unblockCompany(id);
  expect(blocked()).toBeUndefined();
  await blockCompany('岚城口腔医院');
  // Deletes past the shown resume, as another phone would. The entry is still on show, so
  // `unblockCompany` does send its request and has to accept that the entry is gone.
  await ResumeApi.deleteBlockedCompany(blocked()!.id!);
  await unblockCompany(blocked()!.id!);

  // Empties the list at the service while the phone still shows an award. Saving that award is
  // refused, and afterwards the shown list catches up.
  resumes(phone.service.db).get(1001)!.award_list = [];
  await expect(changeResume(() => ResumeApi.saveAward(shown()!.award_list![0]!))).rejects.toThrow('该记录已删除');
  await vi.waitFor(() => expect(shown()?.award_list).toEqual([]));
});

test('an entry whose answer got lost is saved once, as it was entered last', async () => {
  const awards = () => resumes(phone.service.db).get(1001)?.award_list as { name: string }[];
  const count = awards().length;
  const save = resumeEntrySaver(
    ({ award_list }) => award_list,
    (award: ResumeAward) => ResumeApi.saveAward(award),
  );
  const award = new ResumeAward({ name: '市级技术能手', gain_time: '2026-05' });
  phone.service.answerNext(SAVE_AWARD, { lost: true });
  // With the reload failing too, the saver can't find out whether the award was stored, so it has
  // to throw.
  phone.service.answerNext(DETAIL, { drop: true });
  await expect(save(award)).rejects.toThrow();
  phone.service.answerNext(DETAIL, { drop: true });
  await expect(save(award)).rejects.toThrow();
  phone.service.answerNext(SAVE_AWARD, { drop: true });
  // The same entry is tried again under a new name, and this time the save request fails.
  await expect(save(award.with({ name: '省级技术能手' }))).rejects.toThrow();
  await save(award.with({ name: '国家级技术能手' }));
  expect(awards().map(({ name }) => name)).toEqual([
    '国家级技术能手',
    ...awards()
      .slice(1)
      .map(({ name }) => name),
  ]);
  // Four attempts leave one new award, which bears the last name entered.
  expect(awards()).toHaveLength(count + 1);
});
