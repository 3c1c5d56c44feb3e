/*
 * Chooses one card from a table by how the company's certification stands, and opens the page that
 * belongs to it on a tap. `certificationNotice` makes the choice from the index, and a company
 * with nothing left to do gets the 'settled' card. The table holds the texts, the colours and a
 * function for the page.
 */
import type { VNode } from 'preact';
import { pushPage } from '../../pages/index.ts';
import { type CertificationNotice, certificationNotice } from '../../subjects/company/myCompanyIndex.ts';
import type { MyCompanyIndex } from '../../subjects/company/records.ts';
import { Icon, type IconName } from '../../ui/Icon.tsx';
import { CompanyInfoPage, ConsultantContactPage, InAppCompanyCertificationPage } from '../pages.ts';

interface Step {
  icon: IconName;
  title: string;
  note?: string;
  button: string;
  card: string;
  action: string;
  /**
   * Called on the tap, so the page is built from the index that the card was last drawn with.
   */
  page: (index: MyCompanyIndex | null) => VNode;
}

/**
 * The class names are written out whole in these palettes, since Tailwind finds classes as
 * complete words in the source and would miss ones put together from pieces.
 */
const orange = {
  card: 'bg-warm',
  action: 'bg-accent/20 text-orange',
};
const red = {
  card: 'bg-urgent/8',
  action: 'bg-urgent/15 text-red',
};
const blue = {
  card: 'bg-tint',
  action: 'bg-brand/12 text-link',
};

/**
 * Keyed by the notices themselves, so a new kind of notice does not pass the type check until it
 * has a card here.
 */
const steps: Record<CertificationNotice | 'settled', Step> = {
  missing: {
    ...orange,
    icon: 'shield',
    title: '单位未认证，认证获更多职位发布特权',
    button: '去认证',
    page: () => <InAppCompanyCertificationPage />,
  },
  pending: {
    ...orange,
    icon: 'clock',
    title: '单位认证审核中，请稍后',
    button: '联系客服',
    page: () => <ConsultantContactPage />,
  },
  refused: {
    ...red,
    icon: 'warning',
    title: '单位认证被驳回，请重新提交认证',
    button: '重新认证',
    // Hands over the refused certification, unlike 'missing', which opens the same page with
    // nothing.
    page: (index) => <InAppCompanyCertificationPage certification={index?.company_auth} />,
  },
  incomplete: {
    ...blue,
    icon: 'company',
    title: '待完善单位信息',
    note: '悄悄~单位信息越完善，招聘成功率越高',
    button: '去完善信息',
    page: () => <CompanyInfoPage />,
  },
  settled: {
    ...blue,
    icon: 'trend',
    title: '如何快速提升招聘效果？',
    note: '获取更多特权，招聘效果提升50%',
    button: '查看详情',
    page: () => <ConsultantContactPage />,
  },
};

/** What helps the company most at the moment. */
export function NextStepCard({ index }: { index: MyCompanyIndex | null }) {
  // Status 2 with `complete` true gives no notice and so falls to 'settled'. A null index gives
  // 'missing'.
  const { icon, title, note, button, card, action, page } = steps[certificationNotice(index) ?? 'settled'];
  return (
    <button
      type="button"
      class={`w-full p-15 flex items-center gap-10 rounded-12 text-left active:opacity-70 ${card}`}
      onClick={() => void pushPage(page(index))}
    >
      <Icon name={icon} size={24} class="text-secondary" />
      <span class="grow min-w-0">
        <b class={`block leading-[1.4] font-semibold ${note ? 'text-16' : 'text-14'}`}>{title}</b>
        {note && <span class="block mt-4 text-13 leading-[1.4] text-secondary">{note}</span>}
      </span>
      <span class={`shrink-0 px-10 py-6 rounded-4 text-12 font-semibold ${action}`}>{button}</span>
    </button>
  );
}
