/*
 * Drives the settings holder as a candidate against a test service and checks both its state and
 * what was sent. Single requests are set to be lost, delayed or dropped beforehand, which shows
 * how adding, sorting and switching come through it. `openSettings` comes first wherever the
 * holder is used, as it opens the watch and waits for the data. The last test reads records from
 * plain JSON and needs no holder.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { PageStatus } from '../../state/index.ts';
import { chatGreetingSettingsProvider } from './ChatGreetingSettingsHolder.ts';
import { imSettingsApiForStoredRole } from './ImSettingsApi.ts';
import { ChatGreetingSettings } from './records.ts';

const phone = useAppPhone();
const { sent } = phone;
/**
 * Does nothing at first, so `afterEach` can call it even if no settings were opened.
 */
let close = () => {};

async function openSettings() {
  close = chatGreetingSettingsProvider.watch(() => {});
  await vi.waitFor(() => expect(chatGreetingSettingsProvider.read().pageStatus).toBe(PageStatus.dataFetchState));
  return chatGreetingSettingsProvider.holder;
}
beforeEach(() => phone.start({ role: 'candidate' }));
afterEach(() => close());

test('phrases are added, changed, moved and deleted, and the service keeps them so', async () => {
  const holder = await openSettings();
  // Reads the wished order, so a move shows here before the service has answered.
  const contents = () => holder.state.phrasesInOrder.map(({ content }) => content);
  const [first, second, third] = contents();
  // The phrase arrives but its answer is lost, and it must still be there just once. The spaces
  // around the text show that it is kept as written.
  phone.service.answerNext('POST /v1/candidate/im/settings/phrase', { lost: true });
  await holder.phraseAdder()(' 稍后回复您 ');
  expect(contents()).toEqual([first, second, third, ' 稍后回复您 ']);

  // Not awaited yet, so the next check sees the wish alone.
  const moving = holder.reorderPhrases(0, 2);
  expect(contents()).toEqual([second, third, first, ' 稍后回复您 ']);
  await moving;

  // The first order reaches the service late, and the last one stands all the same.
  phone.service.answerNext('POST /v1/candidate/im/settings/phrase/sort', { delay: 30 });
  // The second move starts from the wish of the first: the phrase goes from 0 to 3 and from 3 back
  // to 0, so the list ends as it began.
  await Promise.all([holder.reorderPhrases(0, 3), holder.reorderPhrases(3, 0)]);
  expect(contents()).toEqual([second, third, first, ' 稍后回复您 ']);
  await holder.load();
  expect(contents()).toEqual([second, third, first, ' 稍后回复您 ']);
  // 99 lies past the end, so the phrase at index 1 goes last.
  await holder.reorderPhrases(1, 99);
  expect(contents()).toEqual([second, first, ' 稍后回复您 ', third]);
  const ids = holder.state.phrases.map(({ id }) => id);
  expect(sent('/v1/candidate/im/settings/phrase/sort').at(-1)?.body.sort).toEqual(
    Object.fromEntries(ids.map((id, i) => [id, i + 1])),
  );
  // With four phrases, index 4 is just past the end and -1 before the start. Neither may send
  // anything, so the count stays at the four moves made so far.
  await holder.reorderPhrases(4, 0);
  await holder.reorderPhrases(-1, 0);
  expect(sent('/v1/candidate/im/settings/phrase/sort')).toHaveLength(4);

  phone.service.answerNext('POST /v1/candidate/im/settings/phrase/sort', { drop: true });
  await expect(holder.reorderPhrases(0, 3)).rejects.toThrow();
  // The failed wish is gone, and the stored order begins with `second` as before.
  expect(contents()[0]).toBe(second);

  // `ids` was read after the last successful move: 0 is `second`, which gets new words, and 1 is
  // `first`, which goes.
  await holder.editPhrase(ids[0]!, '改过了');
  await holder.deletePhrase(ids[1]!);
  await holder.load();
  expect(contents()).toEqual(['改过了', ' 稍后回复您 ', third]);

  // Another phone has deleted it.
  await imSettingsApiForStoredRole().deletePhrase(ids[0]!);
  // The holder still lists the phrase, because the deletion went past it; the refusal comes from
  // the service.
  await expect(holder.editPhrase(ids[0]!, '再改一次')).rejects.toThrow('内容不存在或已删除');
});

test('a phrase that arrived though nobody could tell is not overwritten by the next one', async () => {
  const holder = await openSettings();
  phone.service.answerNext('POST /v1/candidate/im/settings/phrase', { lost: true });
  phone.service.answerNext('GET /v1/candidate/im/settings', { drop: true });
  phone.service.answerNext('GET /v1/candidate/im/settings', { drop: true });
  // The answer is lost and two readings of the settings are dropped, so the adder cannot learn
  // that the phrase arrived, and it rejects.
  await expect(holder.phraseAdder()('我周二到')).rejects.toThrow();
  await holder.load();
  // A new adder with another text must add a second phrase and leave the first as it is, so both
  // stand at the end.
  await holder.phraseAdder()('好的，谢谢');
  expect(holder.state.phrases.slice(-2).map(({ content }) => content)).toEqual(['我周二到', '好的，谢谢']);
});

test("the person's own greetings are the last group; a new one is sent once it was reviewed", async () => {
  const holder = await openSettings();
  const own = () => holder.state.greetingGroups.at(-1)!;
  // Remembers the words that are sent now: choosing a greeting still under review changes
  // `greet_id` but must leave these.
  const { greet } = holder.state.setting!;
  expect([holder.state.greetingGroups.length, own()]).toEqual([5, []]);
  await holder.greetingAdder()('您好，我是小林');
  expect(own()).toMatchObject([{ content: '您好，我是小林', status: 0 }]);
  await holder.chooseGreeting(own()[0]!.id!);
  expect(holder.state.setting).toMatchObject({ greet_id: own()[0]!.id, greet });

  const ofGroup = holder.state.greetingGroups[1]![0]!;
  await holder.chooseGreeting(ofGroup.id!);
  // `chooseGreeting` does not wait for its reload, and only the reload brings the new words.
  await vi.waitFor(() => expect(holder.state.setting?.greet).toBe(ofGroup.content));
  await holder.deleteGreeting(own()[0]!.id!);
  expect(own()).toEqual([]);

  phone.service.answerNext('POST /v1/candidate/im/settings/greet/close', { drop: true });
  await expect(holder.toggleAutoGreeting()).rejects.toThrow();
  // The first round finds the greeting still on and nothing busy after the failed switching off;
  // the later ones see what the toggle before them made.
  for (const isOn of [true, false, true]) {
    expect([holder.state.isAutoGreeting, holder.state.busy]).toEqual([isOn, false]);
    await holder.toggleAutoGreeting();
  }
});

test('groups keep their order, also empty ones; a group that is none is an error', () => {
  // The empty group in the middle must keep its place, because groups are known by position and
  // the last one is the person's own.
  const greet_list = [[{ id: 'a' }, { id: 'b' }], [], [{ id: 'c' }]];
  expect(ChatGreetingSettings.fromJson({ greet_list }).greet_list.map(({ length }) => length)).toEqual([2, 0, 1]);
  expect(ChatGreetingSettings.fromJson({}).phrase_list).toEqual([]);
  // A missing list is read as an empty one, but an object in the place of a group throws.
  expect(() => ChatGreetingSettings.fromJson({ greet_list: [{}] })).toThrow('is not a list');
});
