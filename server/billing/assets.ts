import { RECRUITER } from '../people/data.ts';
import { NURSE } from '../people/data.ts';
import { DAY } from '../kit/time.ts';
import { timeText } from '../kit/time.ts';
import { type Db, table } from '../http/db.ts';
import { type Endpoints, refuse } from '../http/endpoints.ts';
import { pageOf } from '../kit/paging.ts';

export type AssetCode = 'ASSET_KS' | 'RESUME_DIAGNOSIS' | 'COMPETITION_ANALYSIS' | 'RESUME_PINNED';

interface Movement {
  user_id: number;
  asset_code: AssetCode;
  /** Below 0 when something was used. */
  amount: number;
  remark: string;
  /** Which kind of thing lies behind it: "ORDER", "MEMBERSHIP", "RESUME_DOWNLOAD"… */
  biz_type: string;
  biz_id?: string;
}

interface Entry extends Movement {
  id: number;
  balance: number;
  at: number;
}

type Seed = [daysAgo: number, amount: number, remark: string, biz_type: string];

const kesto: Seed[] = Array.from({ length: 44 }, (_, index) => {
  const daysAgo = 88 - index * 2;
  if (index % 9 === 0) return [daysAgo, 198, '充值岫贝', 'ORDER'];
  if (index % 9 === 5) return [daysAgo, 20, '企业认证奖励发放', 'REWARD'];
  const names = ['陈思远', '李梦洁', '王建国', '欧阳若曦', '赵敏'];
  return [daysAgo, -(index % 4 === 1 ? 30 : 15), `下载简历：${names[index % names.length]}`, 'RESUME_DOWNLOAD'];
});

/** Everything was used up again, until the last pack. */
const usesOf = (count: number, left: number, remark: string, used: string): Seed[] =>
  Array.from({ length: count }, (_, index): Seed[] => [
    [300 - index * 12, 2, index % 3 ? `购买${remark}` : '会员赠送', index % 3 ? 'ORDER' : 'MEMBERSHIP'],
    ...(index < count - left ? ([[297 - index * 12, -2, used, 'APP']] as Seed[]) : []),
  ]).flat();

const seeds: [userId: number, code: AssetCode, entries: Seed[]][] = [
  [RECRUITER, 'ASSET_KS', kesto],
  [NURSE, 'RESUME_DIAGNOSIS', usesOf(22, 0, ' AI 诊断次数包', 'AI 简历诊断')],
  [NURSE, 'COMPETITION_ANALYSIS', usesOf(6, 2, '竞争力分析次数包', '查看职位竞争力报告')],
];

const entries = table<Entry[]>(() => {
  const found: Entry[] = [];
  for (const [user_id, asset_code, movements] of seeds) {
    for (const [daysAgo, amount, remark, biz_type] of movements)
      addTo(found, { user_id, asset_code, amount, remark, biz_type }, Date.now() - daysAgo * DAY);
  }
  return found;
});

const balanceIn = (list: readonly Entry[], userId: number, code: AssetCode): number =>
  list.findLast(({ user_id, asset_code }) => user_id === userId && asset_code === code)?.balance ?? 0;

function addTo(list: Entry[], movement: Movement, at: number): void {
  const balance = balanceIn(list, movement.user_id, movement.asset_code) + movement.amount;
  list.push({ ...movement, id: 91_001 + list.length, balance, at });
}

export const balanceOf = (db: Db, userId: number, code: AssetCode): number => balanceIn(entries(db), userId, code);

/** How often somebody has used it, ever. */
export const usedOf = (db: Db, userId: number, code: AssetCode): number =>
  entries(db)
    .filter(({ user_id, asset_code, amount }) => user_id === userId && asset_code === code && amount < 0)
    .reduce((used, { amount }) => used - amount, 0);

/** Books what somebody received or used; refuses what the balance doesn't cover. */
export function moveAsset(db: Db, movement: Movement): void {
  const left = balanceOf(db, movement.user_id, movement.asset_code) + movement.amount;
  if (left < 0) throw refuse(402, movement.asset_code === 'ASSET_KS' ? '岫贝余额不足，请先充值' : '剩余次数不足');
  addTo(entries(db), movement, Date.now());
}

const newestFirst = (db: Db, isWanted: (entry: Entry) => boolean) =>
  entries(db)
    .filter(isWanted)
    .sort((one, other) => other.at - one.at || other.id - one.id);

const uses: Record<string, { name: string; icon: string }> = {
  RESUME_DIAGNOSIS: { name: 'AI 诊断/润色', icon: 'icon-Ai' },
  COMPETITION_ANALYSIS: { name: '竞争力分析', icon: 'icon-report' },
  RESUME_PINNED: { name: '简历置顶', icon: 'icon-zhiding1' },
};

export const assetEndpoints: Endpoints = {
  'GET /v1/employer/assets/balance': ({ db, user, query }) => {
    const asset_code = (query.asset_code || 'ASSET_KS') as AssetCode;
    return { balances: [{ asset_code, balance: balanceOf(db, user.id, asset_code) }] };
  },

  'GET /v1/employer/assets/journals': ({ db, user, query }) => {
    const { asset_code, change_type } = query;
    const typeOf = ({ amount }: Entry) => (amount < 0 ? 'debit' : 'credit');
    const page = pageOf(
      newestFirst(
        db,
        (entry) =>
          entry.user_id === user.id &&
          entry.asset_code === (asset_code || entry.asset_code) &&
          typeOf(entry) === (change_type || typeOf(entry)),
      ),
      query,
    );
    return {
      ...page,
      list: page.list.map(({ at, balance, ...entry }) => ({
        ...entry,
        ...{ change_type: typeOf({ at, balance, ...entry }), amount: Math.abs(entry.amount) },
        ...{ balance_snapshot: balance, batch_id: entry.id, created_at: timeText(at) },
      })),
    };
  },

  'GET /v1/candidate/member/assets': ({ db, user }) => {
    const counted = (code: AssetCode, description: string, purchase_url: string) => ({
      ...{ code, kind: 'count', ...uses[code], description, purchase_url, is_member_only: false },
      value_text: `剩余 ${balanceOf(db, user.id, code)} 次`,
    });
    const forMembers = (name: string, icon: string, description: string) => ({
      ...{ code: icon, kind: 'access', name, icon, description, value_text: '会员可用' },
      ...{ purchase_url: '', is_member_only: true },
    });
    return {
      items: [
        counted('RESUME_DIAGNOSIS', '诊断简历短板，润色工作经历', 'https://www.lanxiutong.example/ai-resume'),
        {
          ...{ code: 'RESUME_TEMPLATE', kind: 'count', name: '简历模板', icon: 'icon-template', is_member_only: false },
          ...{ value_text: '已拥有 1 套', description: '购买后永久可用' },
          purchase_url: 'https://www.lanxiutong.example/cv/template',
        },
        counted('COMPETITION_ANALYSIS', '看看自己在投递者中的位置', ''),
        counted('RESUME_PINNED', '简历在人才列表中优先展示 24 小时', ''),
        forMembers('投递透视', 'icon-eye', '查看单位处理简历的节奏'),
        forMembers('求职周报', 'icon-qushi', '每周汇总谁看过我、谁联系过我'),
      ],
    };
  },

  'GET /v1/candidate/member/credits': ({ db, user, query }) => {
    const page = pageOf(
      newestFirst(db, ({ user_id, amount }) => user_id === user.id && amount > 0),
      query,
    );
    return {
      ...page,
      list: page.list.map(({ asset_code, amount, balance, biz_type, remark, at }) => ({
        ...{ ...uses[asset_code], code: asset_code, unit: '次', amount, balance_after: balance },
        ...{ source_type: biz_type, source_text: remark, created_at: timeText(at) },
      })),
    };
  },

  'GET /v1/candidate/member/usage': ({ db, user, query }) => {
    const page = pageOf(
      newestFirst(db, ({ user_id, amount }) => user_id === user.id && amount < 0),
      query,
    );
    return {
      ...page,
      list: page.list.map(({ asset_code, amount, remark, at }) => ({
        ...{ name: uses[asset_code]?.name, code: asset_code, amount: -amount, channel_text: remark },
        created_at: timeText(at),
      })),
    };
  },
};
