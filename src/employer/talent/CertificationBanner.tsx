/*
 * Shows a company's certification state as a coloured strip with one button. The state picks an
 * entry from a fixed table, and that entry supplies both the wording and the page which the button
 * opens.
 */
import type { ComponentType } from 'preact';
import { pushPage } from '../../pages/index.ts';
import type { CertificationNotice } from '../../subjects/company/myCompanyIndex.ts';
import { CompanyInfoPage, ConsultantContactPage, InAppCompanyCertificationPage } from '../pages.ts';

interface Notice {
  title: string;
  hint: string;
  button: string;
  /**
   * Holds the component, not an element, so the page is built only when the button is tapped.
   */
  page: ComponentType;
}

/**
 * Typed by the whole union: a new kind of notice fails to compile until it has its wording and
 * page here.
 */
const notices: Record<CertificationNotice, Notice> = {
  missing: {
    title: '单位未认证',
    hint: '单位认证后，可发布招聘信息',
    button: '去认证',
    page: InAppCompanyCertificationPage,
  },
  pending: {
    title: '单位认证审核中',
    hint: '平台将尽快完成审核，请稍后',
    button: '联系客服',
    page: ConsultantContactPage,
  },
  refused: {
    title: '单位认证被驳回',
    hint: '单位认证被驳回，请重新提交认证',
    button: '重新认证',
    page: InAppCompanyCertificationPage,
  },
  incomplete: {
    title: '待完善单位信息',
    hint: '悄悄告诉你，单位信息越完善，招聘成功率越高',
    button: '去完善信息',
    page: CompanyInfoPage,
  },
};

export function CertificationBanner({ notice }: { notice: CertificationNotice }) {
  // Renamed with a capital because JSX takes a lower-case tag for a plain HTML element.
  const { title, hint, button, page: Page } = notices[notice];
  return (
    <div class="mx-12 mt-10 p-12 flex items-center gap-12 rounded-8 bg-[#f7eaeb] dark:bg-[#3a2326]">
      <p class="flex-1 min-w-0">
        <b class="block text-14 text-red">{title}</b>
        <span class="block mt-4 text-12 leading-[1.4] text-secondary">{hint}</span>
      </p>
      <button
        type="button"
        class="relative shrink-0 h-30 px-12 rounded-15 bg-[#fbd6d7] dark:bg-[#5a2c30] text-12 text-red active:opacity-60 before:absolute before:-inset-y-7 before:inset-x-0"
        onClick={() => pushPage(<Page />)}
      >
        {button}
      </button>
    </div>
  );
}
