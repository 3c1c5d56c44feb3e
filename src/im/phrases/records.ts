import { int, list, record, text } from '../../records/index.ts';
import { envelope } from '../../records/replies.ts';

/** The greeting with which a person's new chats begin. */
export class GreetSetting extends record('GreetSetting', {
  id: text,
  user_id: int,
  /** 1: new chats begin with the chosen greeting. */
  auto_greet: int,
  greet_id: text,
  greet: text,
  created_at: text,
  updated_at: text,
}) {}

export class GreetingItem extends record('GreetingItem', {
  id: text,
  content: text,
  /** 0 waits for its review. */
  status: int,
}) {}

/** A short reply that is sent with one tap. */
export class CommonPhraseItem extends record('CommonPhraseItem', {
  id: text,
  content: text,
  origin: text,
  sort: int,
}) {}

export class ChatGreetingSettings extends record('ChatGreetingSettings', {
  setting: GreetSetting,
  /** Groups without a name; the last one holds the person's own greetings. */
  greet_list: list(list(GreetingItem).required).or([]),
  phrase_list: list(CommonPhraseItem).or([]),
}) {}

export class ChatGreetingSettingsResult extends envelope('ChatGreetingSettingsResult', ChatGreetingSettings) {}
export class GreetingListResult extends envelope('GreetingListResult', list(GreetingItem)) {}
export class CommonPhraseListResult extends envelope('CommonPhraseListResult', list(CommonPhraseItem)) {}
