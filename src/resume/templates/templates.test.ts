/*
 * Runs the template holders and the file client against the app's test service, and checks prices,
 * order statuses, ownership and previews. Most tests start a signed-in candidate, queue the
 * answers that matter and then compare what the person would read. Queued answers are used up in
 * order, so each must be set before the request it is meant for.
 */
import { expect, test, vi } from 'vitest';
import { boughtTemplates } from '../../../server/billing/data.ts';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { playVendors } from '../../billing/vendorsInBrowser.ts';
import { AppStorage } from '../../platform/AppStorage.ts';
import { ResumeTemplateApi } from './ResumeTemplateApi.ts';
import { resumeTemplateDetailProvider } from './ResumeTemplateDetailController.ts';
import { resumeTemplateListProvider } from './ResumeTemplateListController.ts';
import { SecondaryApiClient, templateErrorText } from './SecondaryApiClient.ts';
import { ResumeTemplate, ResumeTemplateListResponse, TemplateOrderResponse } from './templateRecords.ts';

// Nobody is there to be asked how a payment ends.
vi.mock('../../billing/cashierInBrowser.tsx', () => ({}));

const phone = useAppPhone();
const PREVIEW = 'POST /v1/candidate/resume_templates/:id/preview';
const DOWNLOAD = 'POST /v1/candidate/resume_templates/:id/download';

/**
 * A success gives "done", so a call that should have failed can't pass for one that did.
 */
const textOf = (work: Promise<unknown>) => work.then(() => 'done', templateErrorText);

test('a file that is none: the service says why, and nobody is signed out by it', async () => {
  await phone.start({ role: 'candidate' });
  phone.service.answerNext(PREVIEW, { status: 403, msg: '该模板已下架' });
  // HTML doesn't parse as JSON, so there is no `msg` to show and the default text is used.
  phone.service.answerNext(PREVIEW, { httpStatus: 404, body: '<html>' });
  // Three bytes can't match the four of `PDF_MARK`: the last comparison meets `undefined`. This
  // passes the check for an empty file and is caught only by the mark.
  phone.service.answerNext(DOWNLOAD, { body: Buffer.from('%PD') });
  // 502 is outside what the client accepts, so this failure comes from the client itself and its
  // text from `toApiError`.
  phone.service.answerNext(DOWNLOAD, { httpStatus: 502, body: '' });
  expect(await textOf(SecondaryApiClient.previewPage(1001))).toBe('该模板已下架');
  expect(await textOf(SecondaryApiClient.previewPage(1001))).toBe('模板预览生成失败');
  expect(await textOf(SecondaryApiClient.downloadPdf(1001))).toBe('下载文件异常，请稍后重试');
  expect(await textOf(SecondaryApiClient.downloadPdf(1001))).not.toContain('Error');
  // The 403 inside the reply must not be taken for an ended session, so the token has to be there
  // still.
  expect(AppStorage.getString('jwtToken')).not.toBe('');
});

test('an order that is refused says why, and signs nobody out', async () => {
  await phone.start({ role: 'candidate' });
  expect(await textOf(ResumeTemplateApi.createOrder(1005))).toBe('该模板为会员专享，请先开通会员');
  expect(await textOf(ResumeTemplateApi.createOrder(1004))).toBe('您已拥有该模板');
  expect(AppStorage.getString('jwtToken')).not.toBe('');
});

const ACCESS = 'GET /v1/candidate/resume_templates/:id/access_rights';

/** The page of a layout, opened from the store. */
async function openLayout(id: number) {
  const provider = await phone.open(resumeTemplateDetailProvider(id));
  provider.holder.open(new ResumeTemplate({ id }));
  // `access` is null until the service has answered. Waiting for it keeps the opening request from
  // taking an `ACCESS` answer that a test queues afterwards.
  await vi.waitFor(() => expect(provider.read().access).not.toBeNull());
  return provider;
}

test('what was paid for is there at once, and what was bought elsewhere when its order is refused', async () => {
  vi.stubGlobal('document', new EventTarget());
  playVendors(async () => 'paid');
  await phone.start({ role: 'candidate' });
  phone.service.answerAlways(PREVIEW, { body: Buffer.from('a page') });
  const [paid, owned] = [await openLayout(1003), await openLayout(1001)];
  // The answer about access takes 1000 ms but the wait below ends after 300, so `isOwned` can only
  // have come from the payment itself.
  phone.service.answerNext(ACCESS, { delay: 1000 });
  expect(await paid.holder.purchase('wechat')).toBe('购买成功');
  await vi.waitFor(() => expect(paid.read().isOwned).toBe(true), { timeout: 300 });

  // The purchase is added after the page has loaded, so the holder doesn't know of it. Only the
  // refused order can make it find out.
  boughtTemplates(phone.service.db).add('1001 1001');
  phone.service.answerNext('POST /v1/candidate/resume_templates/:id/orders', { status: 400, msg: '您已拥有该模板' });
  expect(await textOf(owned.holder.purchase('wechat'))).toBe('您已拥有该模板');
  await vi.waitFor(() => expect(owned.read().isOwned).toBe(true));
  vi.unstubAllGlobals();
});

/**
 * Goes through the whole list reply, so that the choice between the two spellings of a field is
 * tested along with the labels.
 */
const priced = (price: object) =>
  ResumeTemplateListResponse.fromJson({ data: { list: [{ id: 1, ...price }] } }).data?.list[0];

// A `price_cents` of 0 is a price and hides `price`; only null lets the other name through. In the
// fourth row `entitled_reason` isn't a name that is read, so the reason stays "NONE" and the label
// is 会员免费. Equal prices are no discount.
test.each([
  [{ price_cents: 0, price: 900 }, '免费', null],
  [{ price_cents: null, price: '1990', price_original: 2990 }, '¥19.9', '¥29.9'],
  [{ price_cents: 1990, priceOriginal: 1990 }, '¥19.9', null],
  [{ price_cents: 1205, entitled: 1, entitled_reason: 'PURCHASED' }, '会员免费', null],
  [{ price_cents: 1990, price_original: 2990, entitled: true, entitledReason: 'PURCHASED' }, '已购买', '¥29.9'],
])('what a layout costs: %o', (price, label, original) => {
  expect(priced(price)).toMatchObject({ priceLabel: label, originalPriceLabel: original });
});

// A number is translated, and an unknown one such as 5 counts as pending. A text is kept as sent,
// in its own case, and anything else becomes empty.
test.each([
  [1, 'PAID'],
  [5, 'PENDING'],
  ['paid', 'paid'],
  [{}, ''],
])('an order whose status is %o', (status, text) => {
  expect(TemplateOrderResponse.fromJson({ data: { status } }).data?.status).toBe(text);
});

test('the store shows what somebody owns; a reload that fails leaves the layouts', async () => {
  await phone.start({ role: 'candidate' });
  const close = resumeTemplateListProvider.watch(() => {});
  const { holder } = resumeTemplateListProvider;
  await holder.load();
  expect(holder.state.templates.map(({ id, priceLabel }) => `${id} ${priceLabel}`)).toContain('1004 已购买');
  phone.service.answerNext('GET /v1/candidate/resume_templates', { status: 200, msg: '维护中' });
  await holder.load();
  expect(holder.state.error?.message).toBe('维护中');
  expect(holder.state.templates).not.toEqual([]);
  close();
});

test('the newest preview counts, and a failed one leaves the pages that are there', async () => {
  await phone.start({ role: 'candidate' });
  const provider = resumeTemplateDetailProvider(1002);
  const close = provider.watch(() => {});
  // Pages that an earlier test has left may still ask for theirs.
  const preview = PREVIEW.replace(':id', '1002');
  const shown = () => provider.read().previews.map((bytes) => new TextDecoder().decode(bytes));
  phone.service.answerNext(preview, { body: Buffer.from('watermarked'), delay: 300 });
  phone.service.answerNext(preview, { body: Buffer.from('clean') });
  void provider.holder.load();
  // The first request must have reached the service, and so taken the slow answer, before the
  // second one is sent.
  await vi.waitFor(() => expect(phone.sent('/1002/preview')).toHaveLength(1));
  await provider.holder.loadPreview();
  // 350 ms outlasts the delay of 300, so the older reply has arrived by now and had its chance to
  // overwrite the newer page.
  await new Promise((done) => setTimeout(done, 350));
  expect(shown()).toEqual(['clean']);
  phone.service.answerNext(preview, { status: 500, msg: '排队中' });
  await provider.holder.loadPreview();
  expect(provider.read()).toMatchObject({ previewError: '排队中', previewLoading: false });
  expect(shown()).toEqual(['clean']);
  await expect(provider.holder.purchase('wechat')).rejects.toMatchObject({ message: '暂未获取到商品信息' });
  close();
});
