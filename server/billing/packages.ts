import { type Endpoints, refuse } from '../http/endpoints.ts';
import { type AssetCode, INSIGHT_PRICE, moveAsset, unlockedJobs } from './data.ts';
import { type Order, placeOrder } from './orderData.ts';

const packs: [group: AssetCode, name: string, product: string, offers: [uses: number, yuan: number, list: number][]][] =
  [
    [
      'RESUME_DIAGNOSIS',
      'AI 诊断/润色',
      'diagnosis',
      [
        [5, 6, 6],
        [20, 18, 24],
        [30, 25, 36],
      ],
    ],
    [
      'COMPETITION_ANALYSIS',
      '竞争力分析',
      'competition',
      [
        [5, 12.5, 15],
        [10, 19.9, 30],
        [20, 35, 60],
      ],
    ],
    [
      'RESUME_PINNED',
      '简历置顶',
      'pinned',
      [
        [2, 6, 6],
        [5, 12, 15],
        [10, 19, 30],
      ],
    ],
  ];

const skus = packs.flatMap(([group, name, product, offers]) =>
  offers.map(([amount, price_yuan, price_original_yuan], index) => ({
    ...{ sku_code: `${group}_${amount}`, product_name: `${name} ${amount} 次`, asset_code: group, group, amount },
    ...{ price_yuan, price_original_yuan, price_cents: Math.round(price_yuan * 100), is_recommended: index === 1 },
    iap_product_id: `com.tovarune.pkg.${product}.${amount}`,
  })),
);

const presets = [18, 38, 68, 98, 198, 398].map((amount, index) => ({
  ...{ preset_id: `ks_${amount}`, amount, price_yuan: amount, ks: amount, bonus: [0, 0, 5, 10, 25, 60][index] },
  is_recommended: amount === 98 ? 1 : 0,
}));

const answerOf = ({ order, reused }: { order: Order; reused: boolean }) => ({
  order_number: order.order_number,
  iap_token: '',
  sku_code: order.sku_code,
  reused: reused ? 1 : 0,
});

export const packages: Endpoints = {
  'GET /v1/candidate/asset_packages/offer': () => ({ platform: 'android', items: skus }),

  'POST /v1/candidate/asset_packages/orders': ({ db, user, body }) => {
    const sku = skus.find(({ sku_code }) => sku_code === body.sku_code);
    if (!sku) throw refuse(404, '该权益包已下架');
    const { sku_code, product_name, price_cents, group, amount } = sku;
    const deliver = ({ order_number }: Order) =>
      moveAsset(db, {
        ...{ user_id: user.id, asset_code: group, amount, remark: `购买${product_name}` },
        ...{ biz_type: 'ORDER', biz_id: order_number },
      });
    const biz_scene = 'CANDIDATE_ASSET_PACKAGE';
    return answerOf(placeOrder(db, user, { biz_scene, sku_code, product_name, total_amount: price_cents, deliver }));
  },

  'POST /v1/candidate/jobs/:id/unlock': ({ db, user, params }) => {
    const key = `${user.id} ${params.id}`;
    if (unlockedJobs(db).has(key)) return { already_unlocked: true };
    const placed = placeOrder(db, user, {
      ...{ biz_scene: 'CANDIDATE_CASTING_INSIGHT', sku_code: 'CASTING_INSIGHT_30D', product_name: '投递透视 30 天' },
      ...{ total_amount: INSIGHT_PRICE, subject: Number(params.id), deliver: () => void unlockedJobs(db).add(key) },
    });
    return { ...answerOf(placed), already_unlocked: false, price: INSIGHT_PRICE, iap_product_id: '' };
  },

  'GET /v1/employer/ks_recharge/options': () => ({ presets, min_amount: 18, max_amount: 398 }),

  'POST /v1/employer/ks_recharge/orders': ({ db, user, body }) => {
    const preset = presets.find(({ amount }) => amount === body.amount);
    if (!preset) throw refuse(400, '请选择充值金额');
    const ks = preset.ks + (preset.bonus ?? 0);
    const deliver = ({ order_number }: Order) =>
      moveAsset(db, {
        ...{ user_id: user.id, asset_code: 'ASSET_KS', amount: ks, remark: '充值岫贝' },
        ...{ biz_type: 'ORDER', biz_id: order_number },
      });
    const placed = placeOrder(db, user, {
      ...{ biz_scene: 'EMPLOYER_KS_RECHARGE', sku_code: preset.preset_id, product_name: `岫贝 ${ks} 枚` },
      ...{ total_amount: preset.amount * 100, deliver },
    });
    return { ...answerOf(placed), amount: preset.amount };
  },
};
