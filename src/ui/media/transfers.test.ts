/*
 * Runs uploads and downloads against the test phone's service and checks keys, addresses, request
 * counts and failures. Stored content is fetched back through the download cache, so the first
 * test covers both directions. The phone is started before each test, and single tests then set
 * the service's answers for the routes they need.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { AskerGoneError, loginUserProvider } from '../../net/index.ts';
import { Files } from '../../platform/files.ts';
import { LoginResult } from '../../records/account.ts';
import { downloadFileToCache } from './downloads.ts';
import { sniffFileExtension } from './fileExtensions.ts';
import { ImageUploader, uploadToObjectStorage } from './uploads.ts';

const CDN = 'https://cdn.lanxiutong.example/';
const TOKEN = 'POST /v2/oss/token/public';

const phone = useAppPhone();
beforeEach(async () => void (await phone.start({ role: 'candidate' })));

/**
 * The service records paths, so a host is told by its prefix: `/upload/` for the store, `/cdn/`
 * for downloads.
 */
const sentTo = (host: string) => phone.service.requests.filter(({ path }) => path.startsWith(host));
const bytesOf = async (url: string) =>
  Buffer.from(await (await Files.read(await downloadFileToCache(url, 'a.jpg', 'test'))).arrayBuffer());

test.each([
  ['small', 1000, 1],
  ['in parts', 4.2 * 1024 * 1024, 4],
])('a file that is %s comes back as it was', async (_, size, requests) => {
  const content = Buffer.alloc(size, 7);
  // All other bytes are 7, so only these marks at both ends would show parts that were swapped.
  content.write('begin');
  content.write('end', content.length - 3);
  // The dot in the folder and the blank in the name are there to show that the extension comes
  // from the last segment alone.
  await Files.write('/temporary/x.y/IMG 1.jpg', content);
  const { key, url } = await uploadToObjectStorage('im', '/temporary/x.y/IMG 1.jpg');
  const today = new Date();
  const date = `${today.getFullYear()}/${today.getMonth() + 1}/${today.getDate()}`;
  expect(key).toMatch(new RegExp(`^im/${date}/[0-9a-f]{32}\\.jpg$`));
  expect(url).toBe(CDN + key);
  expect(sentTo('/upload/')).toHaveLength(requests);
  expect((await bytesOf(url)).equals(content)).toBe(true);
});

test.each([
  ['no token is given', TOKEN, { status: 500 }],
  ['the token has no text', TOKEN, { data: {} }],
  ['the store refuses', 'PUT /upload/*', { httpStatus: 403 }],
  ['the connection breaks', 'PUT /upload/*', { drop: true }],
])('when %s, the file is not stored, and the failure says so', async (_, route, answer) => {
  phone.service.answerNext(route, answer);
  const upload = ImageUploader.uploadImageBytes(new Uint8Array([1]), 'avatar');
  await expect(upload).rejects.toMatchObject({ message: '上传失败，请重试' });
});

test('files that are stored in the same moment stay apart, and nobody gets the file of somebody else', async () => {
  // Only the date stands still, so the four keys share one millisecond and differ by their random
  // bytes; timers stay real.
  vi.useFakeTimers({ toFake: ['Date'] });
  try {
    const colours = [1, 2, 3, 4].map((colour) => ImageUploader.uploadImageBytes(new Uint8Array([colour]), 'logo'));
    expect(new Set((await Promise.all(colours)).map(({ key }) => key)).size).toBe(4);
  } finally {
    vi.useRealTimers();
  }
  // The upload remembers its session before its first await. The delayed token keeps it under way
  // while another login is saved, so it ends as gone rather than stored.
  phone.service.answerNext(TOKEN, { delay: 50 });
  const upload = ImageUploader.uploadImageBytes(new Uint8Array([1]), 'avatar');
  loginUserProvider.holder.saveLogin(new LoginResult({ id: 1003, jwt_token: 'another', token: 'another' }));
  await expect(upload).rejects.toThrow(AskerGoneError);
});

test('a download keeps a readable name inside its folder, and is fetched once', async () => {
  phone.service.answerAlways('GET /cdn/cv/*', { body: 'PK' });
  const path = await downloadFileToCache(`${CDN}cv/1.PDF?sig=1#p2`, '../../简历 2025:终稿', 'im_resume');
  // Slashes, the blank and the colon become underscores, and `.PDF` from the address arrives in
  // lower case.
  expect(path).toMatch(/^\/temporary\/im_resume\/[0-9a-f]{16}\/\.\._\.\._简历_2025_终稿\.pdf$/);
  expect(await downloadFileToCache(`${CDN}cv/1.PDF?sig=1#p2`, '../../简历 2025:终稿', 'im_resume')).toBe(path);
  expect(sentTo('/cdn/')).toHaveLength(1);
  // The same name from another address gets a path of its own.
  const another = await downloadFileToCache(`${CDN}cv/2.pdf`, '../../简历 2025:终稿', 'im_resume');
  expect(another).not.toBe(path);
  await expect(downloadFileToCache(`${CDN}none`, 'none.pdf', 'im_resume')).rejects.toThrow();
});

const compound = [0xd0, 0xcf, 0x11, 0xe0, 0xa1, 0xb1, 0x1a, 0xe1];
// In the zip row `word/` begins at byte 4098, past the 4096 that are searched. The bare signature
// has exactly the eight bytes needed, while `%PDF-` has five and gives null.
test.each([
  [[...Buffer.from('%PDF-1.7')], 'pdf'],
  [[...Buffer.from('PK....xl/....')], 'xlsx'],
  [[...Buffer.from(`PK${'.'.repeat(4096)}word/`)], 'zip'],
  [[...compound, ...Buffer.from('..WordDocument')], 'doc'],
  [compound, 'xls'],
  [[...Buffer.from('Rar!....')], 'rar'],
  [[...Buffer.from('%PDF-')], null],
])('a file without a known type is told by its bytes (%#)', (bytes, extension) => {
  expect(sniffFileExtension(Uint8Array.from(bytes))).toBe(extension);
});
