/*
 * Lists the recruiter's tiles in order, each with the page it opens. Badges and conditions are
 * kept as functions of the company index and not as results, so whoever draws the tiles has to
 * call them with the index of the moment.
 */
import type { VNode } from 'preact';
import { WalletPage } from '../../billing/pages.ts';
import { pushPage } from '../../pages/index.ts';
import { AccountManagementPage, FeedbackPage } from '../../settings/pages.ts';
import type { MyCompanyIndex } from '../../subjects/company/records.ts';
import type { FunctionTileProps } from '../../ui/mineTiles.tsx';
import {
  CompanyAlbumPage,
  CompanyInfoPage,
  CompanySettingsPage,
  ConsultantContactPage,
  DownloadedResumesPage,
  RecruitDataPage,
  RecruiterProfilePage,
} from '../pages.ts';

interface EmployerFunction extends Omit<FunctionTileProps, 'badge'> {
  /**
   * Needs an index, so it can't be called while that is null. False is allowed so that a rule can
   * be written as a condition && a text.
   */
  badge?: (index: MyCompanyIndex) => string | null | false;
  isOffered?: (index: MyCompanyIndex | null) => boolean;
}

/**
 * The page element is made once, with the table; each tap pushes that same element.
 */
const opens = (page: VNode) => () => pushPage(page);

export const employerFunctions: readonly EmployerFunction[] = [
  {
    label: '单位信息',
    icon: 'company',
    // Compared with false, so a value that is merely missing brings no badge.
    badge: ({ complete }) => complete === false && '未完善',
    open: opens(<CompanyInfoPage />),
  },
  {
    label: '单位相册',
    icon: 'album',
    // A missing list has no length, and undefined is not 0: the badge needs a list known to be
    // empty.
    badge: ({ album_list }) => album_list?.length === 0 && '未上传',
    open: opens(<CompanyAlbumPage />),
  },
  { label: '招聘数据', icon: 'report', open: opens(<RecruitDataPage />) },
  { label: '个人资料', icon: 'avatar', open: opens(<RecruiterProfilePage />) },
  { label: '下载简历', icon: 'download', open: opens(<DownloadedResumesPage />) },
  { label: '我的钱包', icon: 'wallet', open: opens(<WalletPage />) },
  { label: '专属客服', icon: 'support', open: opens(<ConsultantContactPage />) },
  { label: '意见反馈', icon: 'edit', open: opens(<FeedbackPage />) },
  {
    label: '微信绑定',
    icon: 'wechat',
    // Left out while the index is null, and again once mp is set.
    isOffered: (index) => index !== null && !index.mp,
    open: opens(<AccountManagementPage />),
  },
  { label: '设置', icon: 'settings', open: opens(<CompanySettingsPage />) },
];
