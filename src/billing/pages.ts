import { plainPage } from '../ui/PlainPage.tsx';

export const VipPurchasePage = plainPage('VipPurchasePage');
export const VipCenterPage = plainPage('VipCenterPage');
export const MemberAssetsPage = plainPage('MemberAssetsPage');
export const MemberOrdersPage = plainPage('MemberOrdersPage');
export const VipBenefitDetailPage = plainPage<{ benefitKey: string }>('VipBenefitDetailPage');
export const BenefitPackagePage = plainPage<{ group: string }>('BenefitPackagePage');
