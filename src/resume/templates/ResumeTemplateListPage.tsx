/*
 * Shows the layouts as a grid of cards under a banner for memberships, with the terms of purchase
 * at the end. The page loads after its first frame and again whenever it is shown again, while
 * `Body` only watches the state and hands the same `load` to retry, refresh and the empty
 * placeholder. A tap on a card leads on to the preview, where buying and printing happen.
 */
import { pushLocation, useAfterFirstFrame, useHolder, useShownAgain, useWatch } from '../../pages/index.ts';
import { Icon } from '../../ui/Icon.tsx';
import { Page } from '../../ui/Page.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { RefreshScrollView } from '../../ui/RefreshScrollView.tsx';
import { PlaceholderKind, StatusPlaceholderView } from '../../ui/StatusPlaceholderView.tsx';
import { resumeTemplateListProvider } from './ResumeTemplateListController.ts';
import { openTemplate, TemplateCard } from './TemplateCard.tsx';
import type { ResumeTemplate } from './templateRecords.ts';

/** The layouts in which the resume can be printed. */
export function ResumeTemplateListPage() {
  const { load } = useHolder(resumeTemplateListProvider);
  // The watched state starts with an empty list, so `PageStateView` has to go by the status as
  // well as by `templates` to tell "not loaded yet" from "nothing on sale".
  useAfterFirstFrame(() => void load());
  // The pages above sell layouts and memberships.
  useShownAgain(() => void load());
  return (
    <Page title="简历模板" background="subtle">
      <Body onLoad={load} />
    </Page>
  );
}

function Body({ onLoad }: { onLoad: () => Promise<boolean> }) {
  const { templates, status, error } = useWatch(resumeTemplateListProvider);
  const empty = <StatusPlaceholderView kind={PlaceholderKind.empty} text="暂无可用模板" onButton={onLoad} />;
  return (
    <PageStateView status={status} error={error} onRetry={onLoad} of={templates} empty={empty}>
      {() => (
        <RefreshScrollView onRefresh={onLoad}>
          <div class="px-15 pt-12 pb-30">
            <TemplateVipBanner templates={templates} />
            <h2 class="pt-20 pb-12 text-17 font-semibold">选择模板</h2>
            <div class="grid grid-cols-2 gap-12">
              {templates.map((template) => (
                <TemplateCard key={template.id} template={template} onClick={() => openTemplate(template)} />
              ))}
            </div>
            <TemplatePurchaseNotes />
          </div>
        </RefreshScrollView>
      )}
    </PageStateView>
  );
}

function TemplateVipBanner({ templates }: { templates: readonly ResumeTemplate[] }) {
  // Membership has no field of its own in the list's state, so it is read off the layouts: one
  // with `vipActive`, or with the reason "VIP", is enough. A layout that was merely bought has the
  // reason "PURCHASED" and doesn't count by itself.
  const isMember = templates.some(({ hasVipBenefit }) => hasVipBenefit);
  return (
    <section class="p-15 flex items-center gap-12 rounded-12 bg-linear-to-r from-[#3a2f1c] to-[#5a4627] text-[#f9dda4]">
      <Icon name="crown" size={28} />
      <div class="flex-1 min-w-0 leading-[1.4]">
        <h2 class="text-15 font-semibold break-keep break-words">
          {isMember ? 'VIP 有效期内全部模板免费用' : '买 VIP 会员，全部模板免费用'}
        </h2>
        <p class="mt-3 text-12 opacity-80 break-keep break-words">
          {isMember ? '会员还可享 AI 诊断润色、简历置顶等权益' : '另有 AI 诊断润色、竞争力分析、简历置顶'}
        </p>
      </div>
      <button
        type="button"
        class="thumb shrink-0 h-36 px-14 rounded-18 bg-[#f9dda4] text-13 font-semibold text-[#3a2f1c] active:opacity-80"
        onClick={() => void pushLocation('/my/vip')}
      >
        {isMember ? '会员中心' : '去开通'}
      </button>
    </section>
  );
}

/**
 * Each text is also the key of its list item, so no two notes may be the same.
 */
const notes = [
  '简历模板在会员有效期内可免费使用；',
  '此商品为虚拟商品，一旦购买，不支持退款。',
  '使用过程中如遇问题，请前往「我的-联系客服」咨询。',
];

const TemplatePurchaseNotes = () => (
  <section class="mt-24 text-12 leading-[1.7] text-secondary">
    <h2 class="mb-6 text-14 font-semibold text-primary">购买须知</h2>
    <ul class="pl-15 list-disc marker:text-tertiary">
      {notes.map((note) => (
        <li key={note}>{note}</li>
      ))}
    </ul>
  </section>
);
