import { type Call, type Endpoints, type Fields, refuse } from '../http/endpoints.ts';
import { newTextId, preparedTexts } from './preparedTexts.ts';

const textsOf = ({ db, user, params }: Call) => preparedTexts(db, user.id, params.role === 'employer');

function checked({ content }: Fields): string {
  if (typeof content !== 'string' || content.trim() === '' || [...content].length > 100)
    throw refuse(400, '内容不合法');
  return content;
}

function known(list: Fields[], id: string | undefined): Fields {
  const found = list.find((one) => one.id === id);
  if (!found) throw refuse(404, '内容不存在或已删除');
  return found;
}

const turn = (auto_greet: number) => (call: Call) => {
  textsOf(call).setting.auto_greet = auto_greet;
  return true;
};

export const chatSettings: Endpoints = {
  'GET /v1/:role/im/settings': (call) => {
    const { setting, greetings, phrases } = textsOf(call);
    return { setting, greet_list: greetings, phrase_list: phrases };
  },

  'POST /v1/:role/im/settings/greet': (call) => {
    const mine = textsOf(call).greetings.at(-1)!;
    mine.push({ id: newTextId(call.db), content: checked(call.body), status: 0 });
    return mine;
  },
  'PUT /v1/:role/im/settings/greet/:id': (call) => {
    const mine = textsOf(call).greetings.at(-1)!;
    Object.assign(known(mine, call.params.id), { content: checked(call.body), status: 0 });
    return mine;
  },
  'DELETE /v1/:role/im/settings/greet/:id': (call) => {
    const mine = textsOf(call).greetings.at(-1)!;
    mine.splice(mine.indexOf(known(mine, call.params.id)), 1);
    return true;
  },
  'PUT /v1/:role/im/settings/greet': (call) => {
    const { setting, greetings } = textsOf(call);
    const { id, content, status } = known(greetings.flat(), call.body.greet_id);
    // One that nobody has read yet is not sent to anybody.
    Object.assign(setting, { greet_id: id }, status !== 0 && { greet: content });
    return true;
  },
  'POST /v1/:role/im/settings/greet/open': turn(1),
  'POST /v1/:role/im/settings/greet/close': turn(0),

  'POST /v1/:role/im/settings/phrase': (call) => {
    const { phrases } = textsOf(call);
    phrases.push({ id: newTextId(call.db), content: checked(call.body), origin: 'user', sort: phrases.length + 1 });
    return phrases;
  },
  'PUT /v1/:role/im/settings/phrase/:id': (call) => {
    const { phrases } = textsOf(call);
    known(phrases, call.params.id).content = checked(call.body);
    return phrases;
  },
  'DELETE /v1/:role/im/settings/phrase/:id': (call) => {
    const { phrases } = textsOf(call);
    phrases.splice(phrases.indexOf(known(phrases, call.params.id)), 1);
    return true;
  },
  'POST /v1/:role/im/settings/phrase/sort': (call) => {
    const { phrases } = textsOf(call);
    const { sort } = call.body;
    phrases.sort((a, b) => sort[a.id] - sort[b.id]);
    phrases.forEach((phrase, i) => {
      phrase.sort = i + 1;
    });
    return true;
  },
};
