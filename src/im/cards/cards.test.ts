/*
 * Checks the rules for reading cards, their expiry and notices, the choice of a greeting's job,
 * picture sizes and emoji. Most messages are built through ImMessage.fromJson, so the parsing of
 * records is exercised along with the card code. The tables give wire content and the result
 * expected from it.
 */
import { expect, test } from 'vitest';
import { ChatJobCard } from '../../subjects/chats/records.ts';
import { splitEmojiSegments } from '../emoji/EmojiText.tsx';
import { emojiCodeByName, emojiTable } from '../emoji/emojiTable.ts';
import { ImConversation, ImMessage } from '../records.ts';
import { pictureSize } from './bubbles.tsx';
import { customMessage, customMessageState, resultNoticeText, textOf } from './CustomMessage.ts';
import { cardJobMap } from './jobCards.tsx';

/**
 * Kind 9 is the one that customMessage accepts as a card; more adds or replaces fields beside the
 * content.
 */
const card = (content: object, more: object = {}) => ImMessage.fromJson({ kind: 9, content, ...more });
/**
 * Without extraData the key is there but undefined, which must read like an empty map.
 */
const legacy = (type: string, extraData?: object) => ({ type: `CustomMessageType.${type}`, extraData });

// Each row holds the content, the expected type and the texts expected under some keys. The rows
// cover today's shape, a broken payload, an unknown action, an empty action and the older names.
test.each([
  [
    { action: 'casting.invite', payload: { job_id: 7, job_title: '护士' } },
    'casting.invite',
    { jobId: '7', jobTitle: '护士' },
  ],
  [{ action: 'resume.send', payload: { resume_name: '简历' } }, 'resume.send', { resumeName: '简历', url: '' }],
  [{ action: 'resume.send', payload: 'broken' }, 'resume.send', { resumeName: '' }],
  [{ action: 'of.tomorrow', payload: { text: '你好' } }, 'of.tomorrow', { text: '你好' }],
  [{ action: '' }, 'legacy.unknown', { text: '' }],
  [legacy('toString'), 'legacy.unknown', {}],
  [legacy('quickMessage', { message: '在吗' }), 'legacy.text', { text: '在吗' }],
  [
    legacy('sendInvite', { inviteId: 3, jobName: '医生', date: '周三' }),
    'interview.invite',
    { interviewId: '3', jobTitle: '医生', time: '周三' },
  ],
  [legacy('startChat', { message: '您好', job: { jobId: 5 } }), 'greet.default', { jobId: '5', text: '您好' }],
  [legacy('inviteResponse', { status: 1 }), 'legacy.response', { text: '已同意该面试邀请' }],
  [legacy('responseSendCasting'), 'legacy.response', { text: '已拒绝投递该职位' }],
])('%j is read as %s', (content, type, texts) => {
  const custom = customMessage(card(content))!;
  expect(custom.type).toBe(type);
  // Only the keys named in the row are compared, so a row with {} checks nothing but the type.
  expect(Object.fromEntries(Object.keys(texts).map((key) => [key, textOf(custom, key)]))).toEqual(texts);
});

test('a chat whose last message has no readable text stays in the list', () => {
  // A digest that is an object instead of text must become an empty text, not make the parsing
  // fail.
  expect(ImConversation.fromJson({ conv_id: '7', last_msg: { digest: {} } }).last_msg.digest).toBe('');
});

test('a message without content, or of another kind, is no card', () => {
  // The first is a card with empty content; the second has an action, but its kind is 1.
  expect([customMessage(card({})), customMessage(ImMessage.fromJson({ kind: 1, content: { action: 'x' } }))]).toEqual([
    null,
    null,
  ]);
});

const DAY = 86_400_000;
// The columns are action, age in days, state and expected status. The limits lie between 29 and 31
// days for a résumé request; a settled status 3 outlasts the age, while status 0 doesn't keep an
// invitation of 8 days from expiring.
test.each([
  ['resume.request', 29, undefined, 0],
  ['resume.request', 31, undefined, 4],
  ['resume.request', 31, { status: 3 }, 3],
  ['casting.invite', 8, { status: 0 }, 4],
  ['interview.invite', 400, undefined, 0],
])('%s after %i days with state %j is in state %i', (action, days, state, expected) => {
  // The time is counted back from now because customMessageState compares with the real clock.
  const message = card({ action }, { state, created_at: new Date(Date.now() - days * DAY).toISOString() });
  expect(customMessageState(message, customMessage(message)!)).toBe(expected);
});

test('answers are told from both sides', () => {
  // Yields the pair of my text and the peer's for one answer.
  const notices = (action: string, result: string) =>
    [true, false].map((isMine) => resultNoticeText(card({ action, payload: { result } }), isMine));
  expect(notices('resume.request.result', 'rejected')).toEqual(['已拒绝发送附件简历', '对方已拒绝发送附件简历']);
  expect(notices('interview.invite.result', 'accepted')).toEqual(['已同意该面试邀请', '对方已同意面试邀请']);
  // An invitation is a request and no answer, so neither side gets a notice.
  expect(notices('casting.invite', '')).toEqual([null, null]);
});

test('a greeting shows the job of the chat only when it means that one', () => {
  const chatJob = new ChatJobCard({ job_id: 5, job_title: '护士' });
  const jobOf = (payload: object) =>
    cardJobMap({ custom: customMessage(card({ action: 'greet.default', payload }))!, chatJob });
  // toBe asks for the very same object: the chat's job is passed on, not copied.
  expect(jobOf({ job_id: 5 })).toBe(chatJob);
  expect(jobOf({ job_id: 6 })).toBeNull();
  // A job that came with the greeting wins, even where its id is not the chat's.
  expect(jobOf({ job_id: 6, job: { job_title: '医生' } })).toEqual({ job_title: '医生' });
});

test('pictures keep their shape within the same room', () => {
  // A zero side and a missing size both end in the full square.
  const sizes = [{ w: 300, h: 100 }, { w: 100, h: 300 }, { w: 0, h: 9 }, {}].map(pictureSize);
  expect(sizes.map(({ width, height }) => [width, height])).toEqual([
    [150, 50],
    [50, 150],
    [150, 150],
    [150, 150],
  ]);
});

test('every emoji has a picture of its own; other words in brackets stay text', () => {
  // Both numbers must change together when an emoji is added; a smaller second one means that two
  // share a code.
  expect([emojiTable.length, new Set(emojiTable.map(({ code }) => code)).size]).toEqual([214, 214]);
  expect(['[微笑]', '[年]', '[nian]', '[护士长]'].map(emojiCodeByName)).toEqual(['1', 'nian-nian', 'nian', undefined]);
  // Empty brackets come out as a segment of their own.
  expect(splitEmojiSegments('好[微笑][]')).toEqual(['好', '[微笑]', '[]']);
});
