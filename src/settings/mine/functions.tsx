/*
 * Lists the tiles of the candidate's page as data: what they show and what a tap opens. The common
 * functions compute their subtitle and dot from the user index, while the others are fixed. The
 * page calls those functions only when it knows whom it deals with, so a null index here stands
 * for a signed-out person.
 */
import type { VNode } from 'preact';
import { pushLocation, pushPage } from '../../pages/index.ts';
import { lookupJobSearchStatusLabel } from '../../records/options.ts';
import { ResumeVisibilityPage } from '../../resume/pages.ts';
import type { UserIndex } from '../../subjects/account/records.ts';
import type { IconName } from '../../ui/Icon.tsx';
import type { FunctionTileProps } from '../../ui/mineTiles.tsx';
import { SettingsPage } from '../pages.ts';
import { openWechatCustomerService } from './customerService.ts';
import { formatResumeRefreshTime, isResumeRefreshStale } from './resumeRefresh.ts';

export interface CommonFunction {
  title: string;
  icon: IconName;
  /** Behind the icon, as Tailwind's classes. */
  colours: string;
  subtitle: (index: UserIndex | null) => string;
  hasDot?: (index: UserIndex | null) => boolean;
  open: () => unknown;
}

export const commonFunctions: readonly CommonFunction[] = [
  {
    title: '在线简历',
    icon: 'document',
    colours: 'from-[#5aa2ff] to-[#056ffa]',
    subtitle: (index) => formatResumeRefreshTime(index?.resume?.refresh_time),
    // A missing refresh time counts as stale too, so the dot also shows when there is no resume.
    hasDot: (index) => isResumeRefreshStale(index?.resume?.refresh_time),
    open: () => pushLocation('/my/resume'),
  },
  {
    title: '附件简历',
    icon: 'upload',
    colours: 'from-[#4ed0b5] to-[#12a78c]',
    subtitle: (index) => `上传${index?.attachment_list?.length ?? 0}份`,
    // Needs a list that is there and empty. Without an index the comparison is with undefined and
    // there is no dot, although the subtitle says 0.
    hasDot: (index) => index?.attachment_list?.length === 0,
    open: () => pushLocation('/my/resume/attachment_list'),
  },
  {
    title: '求职意向',
    icon: 'briefcase',
    colours: 'from-[#ffb066] to-[#ff7e3a]',
    subtitle: (index) => lookupJobSearchStatusLabel(index?.resume?.job_search_status),
    open: () => pushLocation('/my/resume/hope'),
  },
  {
    title: '求职道具',
    icon: 'sparkles',
    colours: 'from-[#a795ff] to-[#7460e8]',
    subtitle: () => '道具余额与记录',
    open: () => pushLocation('/my/member/assets'),
  },
];

/**
 * The element is made once, when the table is built, and each tap pushes that same one; this suits
 * pages that take no props.
 */
const opens = (page: VNode) => () => pushPage(page);

export const otherFunctions: readonly FunctionTileProps[] = [
  { label: '我的订单', icon: 'receipt', open: () => pushLocation('/my/member/orders') },
  { label: '联系客服', icon: 'support', open: openWechatCustomerService },
  { label: '简历公开', icon: 'eye', open: opens(<ResumeVisibilityPage />) },
  { label: '简历模板', icon: 'template', open: () => pushLocation('/my/resume/template') },
  { label: '关于我们', icon: 'info', open: () => pushLocation('/about') },
  { label: '隐私条款', icon: 'shield', open: () => pushLocation('/privacy/privacy') },
  { label: '意见反馈', icon: 'edit', open: () => pushLocation('/my/feedback') },
  { label: '设置', icon: 'settings', open: opens(<SettingsPage />) },
];
