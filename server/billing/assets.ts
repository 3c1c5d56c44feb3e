import type { Db } from '../http/db.ts';
import type { Endpoints } from '../http/endpoints.ts';
import { pageOf } from '../kit/paging.ts';
import { timeText } from '../kit/time.ts';
import { type AssetCode, type AssetEntry, assetEntries, balanceOf, boughtTemplates } from './data.ts';

const newestFirst = (db: Db, isWanted: (entry: AssetEntry) => boolean) =>
  assetEntries(db)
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
    const typeOf = ({ amount }: AssetEntry) => (amount < 0 ? 'debit' : 'credit');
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
    const templates = [...boughtTemplates(db)].filter((one) => one.startsWith(`${user.id} `));
    return {
      items: [
        counted('RESUME_DIAGNOSIS', '诊断简历短板，润色工作经历', 'https://www.lanxiutong.example/ai-resume'),
        {
          ...{ code: 'RESUME_TEMPLATE', kind: 'count', name: '简历模板', icon: 'icon-template', is_member_only: false },
          ...{ value_text: `已拥有 ${templates.length} 套`, description: '购买后永久可用' },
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
