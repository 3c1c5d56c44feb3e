import { timeText } from '../kit/time.ts';
import { type Db, table } from '../http/db.ts';
import { type Call, type Endpoints, type Fields, refuse } from '../http/endpoints.ts';

interface PreparedTexts {
  setting: Fields;
  /** The last group holds the person's own. */
  greetings: Fields[][];
  phrases: Fields[];
}

const greetings = {
  candidate: [
    [
      '您好，我对贵院的这个岗位很感兴趣，方便聊聊吗？',
      '您好，请问这个岗位还在招人吗？',
      '您好，我的经历和岗位要求比较匹配，期待您的回复。',
    ],
    ['一名会扎针也会讲笑话的护士已上线，请查收～', '夜班杀手、静脉猎手前来报到！'],
    ['冒昧打扰，我仔细看了岗位介绍，希望有机会进一步了解。', '感谢您抽空查看，期待与您沟通。'],
    ['我很看重带教和成长，愿意从基础岗位做起，希望能给我一次面试机会。'],
  ],
  employer: [
    ['你好，我们正在招聘护理人员，看你的经历很合适，方便聊聊吗？', '你好，请问近期考虑新的工作机会吗？'],
    ['科室缺一位能扛夜班的伙伴，食堂的红烧肉也在等你～'],
    ['冒昧打扰，看了你的简历，想邀请你进一步了解我们医院。'],
    ['我们很重视护士的成长，提供规范化培训和夜班补贴，诚挚邀请你来看看。'],
  ],
};

const phrases = {
  candidate: ['方便的话，我把简历发给您。', '请问面试需要准备哪些材料？', '我目前在职，大约一个月后可以到岗。'],
  employer: [
    '方便发一份附件简历吗？',
    '岗位是三班制，夜班另有补贴。',
    '面试请带好护士执业证和身份证原件，地点在门诊楼三楼人事科。',
  ],
};

const own = table(() => new Map<string, PreparedTexts>());
const nextId = table(() => ({ value: 8001 }));
const newId = (db: Db) => `${nextId(db).value++}`;

export function preparedTexts(db: Db, userId: number, isEmployer: boolean): PreparedTexts {
  const role = isEmployer ? 'employer' : 'candidate';
  const key = `${role}${userId}`;
  const known = own(db).get(key);
  if (known) return known;
  const groups = greetings[role].map((group) => group.map((content) => ({ id: newId(db), content, status: 1 })));
  const made = {
    greetings: [...groups, []],
    phrases: phrases[role].map((content, i) => ({ id: newId(db), content, origin: 'system', sort: i + 1 })),
    setting: {
      id: newId(db),
      user_id: userId,
      auto_greet: 1,
      greet_id: groups[0][0].id,
      greet: groups[0][0].content,
      created_at: timeText(Date.now()),
      updated_at: timeText(Date.now()),
    },
  };
  own(db).set(key, made);
  return made;
}

const textsOf = ({ db, user, params }: Call) => preparedTexts(db, user.id, params.role === 'employer');

function checked({ content }: Fields): string {
  if (typeof content !== 'string' || content.trim() === '' || [...content].length > 100)
    throw refuse(400, '内容不合法');
  return content;
}

function known(list: Fields[], id: string): Fields {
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
    mine.push({ id: newId(call.db), content: checked(call.body), status: 0 });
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
    phrases.push({ id: newId(call.db), content: checked(call.body), origin: 'user', sort: phrases.length + 1 });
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
