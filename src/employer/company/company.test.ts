/*
 * Runs the company profile, the addresses and two small calculations against a test service that
 * `phone` starts before each test. `answerNext` prepares the next answer to a request: late,
 * refused, lost or without data. The tests then compare what the shared holders keep with what the
 * service was asked. A profile test watches the provider until its end and then closes the
 * watcher.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { PageStatus } from '../../state/index.ts';
import { CompanyAddressApi } from '../../subjects/company/CompanyAddressApi.ts';
import { companyAddressProvider } from '../../subjects/company/companyAddresses.ts';
import { myCompanyIndexProvider } from '../../subjects/company/myCompanyIndex.ts';
import { Company } from '../../subjects/company/records.ts';
import { EmployerJobApi } from '../../subjects/jobs/EmployerJobApi.ts';
import { companyProfileProvider } from './companyProfile.ts';
import { countBasicInfo, countBenefitItems } from './completeness.ts';
import { workHours } from './workHours.ts';

const phone = useAppPhone();
const PROFILE = 'GET /v3/company/companies/';
const UPDATE = 'PUT /v3/company/companies/4001';

async function openProfile() {
  const close = companyProfileProvider.watch(() => {});
  await vi.waitFor(() => expect(companyProfileProvider.read().status).toBe(PageStatus.dataFetchState));
  return { profile: companyProfileProvider.holder, close };
}
const company = () => companyProfileProvider.read().data?.company;

beforeEach(() => phone.start({ role: 'employer' }));

test('what was saved is everywhere at once, and a load that was already under way does not undo it', async () => {
  const { profile, close } = await openProfile();
  // This answer still has the old short name and is held back, so the load begun below is under
  // way while the update is sent.
  phone.service.answerNext(PROFILE, { delay: 80, data: { company: { id: 4001, short_name: '仁和医院' } } });
  const load = profile.load();
  await profile.update({ short_name: '仁和总院' });
  // The old answer has to be in before the name is checked; otherwise the test would pass without
  // having met the conflict.
  await load;
  expect(company()?.short_name).toBe('仁和总院');
  const known = () => myCompanyIndexProvider.read().data?.company?.short_name;
  // The update starts the load of the index but doesn't wait for it, so the name may turn up there
  // a little later.
  await vi.waitFor(() => expect(known()).toBe('仁和总院'));

  // A reply without the company says no more than that it was saved.
  phone.service.answerNext(UPDATE, { data: null });
  // With no company in the answer, the change is merged into the one already held: the benefit is
  // new, while both names stay.
  await profile.update({ benefit: ['五险一金'] });
  expect(company()).toMatchObject({ name: '岚城仁和医院', short_name: '仁和总院', benefit: ['五险一金'] });
  close();
});

test('a change loads the profile first, and one that was refused is thrown and changes nothing', async () => {
  phone.service.answerNext(PROFILE, { status: 500, msg: '系统繁忙' });
  const close = companyProfileProvider.watch(() => {});
  await vi.waitFor(() => expect(companyProfileProvider.read().error?.message).toBe('系统繁忙'));
  // The failed load left no company and so no id to send the change to. The full name expected
  // below can only come from a load that the update made first.
  await companyProfileProvider.holder.update({ company_size: 3 });
  const before = company();
  expect(before).toMatchObject({ name: '岚城仁和医院', company_size: 3 });
  phone.service.answerNext(UPDATE, { status: 400, msg: '含有敏感词' });
  await expect(companyProfileProvider.holder.update({ short_name: '第一名院' })).rejects.toThrow('含有敏感词');
  expect(company()).toEqual(before);
  close();
});

test('photos of the album go by their ids and come as keys of stored pictures', async () => {
  const { profile, close } = await openProfile();
  // Both ids go into one request, joined by a comma in its path, and one picture of the album is
  // left.
  await profile.deleteAlbumPhotos([4201, 4203]);
  await profile.addAlbumPhotos(['companyAlbum/2026/12/31/a.png', 'companyAlbum/2026/12/31/b.png']);
  const pictures = companyProfileProvider.read().data?.album_list?.map(({ img_url }) => img_url);
  expect(pictures).toEqual([
    expect.stringContaining('drawn'),
    'https://cdn.lanxiutong.example/companyAlbum/2026/12/31/a.png',
    'https://cdn.lanxiutong.example/companyAlbum/2026/12/31/b.png',
  ]);
  // Two photos deleted and two added make one request each, so the list has two paths, not four.
  const changes = phone.service.requests.filter(({ path }) => path.startsWith('/v3/company/albums'));
  expect(changes.map(({ path }) => path)).toEqual(['/v3/company/albums/4201,4203', '/v3/company/albums']);
  close();
});

test('an address whose answer got lost is there once, and only one address is the usual one', async () => {
  const { holder } = await phone.open(companyAddressProvider);
  const count = holder.state.items.length;
  const address = { province_id: 330000, city_id: 330100, area_id: 330106, is_default: 1, detail: '文二路9号' };
  // The answer to the first attempt is lost, yet the saver must still return the address with its
  // id, and the count below may rise by one only.
  phone.service.answerNext('POST /v3/company/addresses', { lost: true });
  const added = await holder.saver(null)(address);
  expect(added).toMatchObject({ id: expect.any(Number), detail: '文二路9号' });
  // A job stays where it is, though another address is the usual one.
  expect((await EmployerJobApi.detail(5001)).data?.address?.detail).toBe('仁和路18号');
  // Both addresses are saved with `is_default` 1. The later save wins: 4001 keeps the mark and the
  // address added before loses it.
  await holder.saver(4001)({ ...address, detail: '仁和路18号' });
  const { items } = holder.state;
  expect(items).toHaveLength(count + 1);
  expect(items.filter(({ is_default }) => is_default === 1).map(({ id }) => id)).toEqual([4001]);
  // What the holder worked out after each save must equal the list the service sends, in the same
  // order.
  await holder.load();
  expect(holder.state.items).toEqual(items);

  // A colleague deletes it while it is being changed.
  await CompanyAddressApi.delete(added!.id!);
  // Changing an address that is gone is an error the recruiter must see, but removing it is not:
  // the next call succeeds and only takes it off the list.
  await expect(holder.saver(added!.id)(address)).rejects.toThrow('地址不存在或已删除');
  await holder.remove(added!.id!);
  expect(holder.state.items).toHaveLength(count);
});

test.each([
  ['00:00', 48, '00:30'],
  ['09:00', 30, '09:30'],
  ['09:30', 29, '10:00'],
  ['22:30', 3, '23:00'],
])('work that begins at %s may end at %i times, from %s to midnight', (begin, count, first) => {
  // 09:00 is half hour 18, which leaves 48 - 18 = 30 ends, the first of them 09:30. 22:30 is half
  // hour 45 and leaves three: 23:00, 23:30 and 24:00.
  const ends = workHours.get(begin);
  expect([ends?.length, ends?.[0], ends?.at(-1)]).toEqual([count, first, '24:00']);
  // Starts run from half hour 0 to 45, which makes 46 keys. 23:00 would be number 46 and is not
  // among them.
  expect([workHours.size, workHours.has('23:00')]).toEqual([46, false]);
});

test.each([
  [{}, 0, 0],
  [{ logo: '', short_name: '', company_size: 0, company_category: 0, benefit: [], work_time_begin: '' }, 1, 0],
  [{ logo: 'a', short_name: '仁和', name: '仁和医院', company_size: 1, company_category: 1, benefit: ['餐补'] }, 5, 1],
])('%j has %i basic facts and %i of the benefits', (fields, basic, benefits) => {
  // In the second case only the category counts, because it is compared with null and 0 is a real
  // value there. Empty texts, a size of 0 and an empty list of benefits count as not entered.
  const one = Company.fromJson(fields);
  expect([countBasicInfo(one), countBenefitItems(one)]).toEqual([basic, benefits]);
});
