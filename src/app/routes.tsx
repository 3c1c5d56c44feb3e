import type { ComponentChildren, ComponentType, VNode } from 'preact';
import { CompetitionReportPage, ResumeDiagnosisPage } from '../ai/pages.ts';
import {
  AnnouncementDetailPage,
  AnnouncementFilterPage,
  AnnouncementOriginPage,
  AnnouncementSubscriptionPage,
  HotAnnouncementListPage,
} from '../announcements/pages.ts';
import { CandidateCollectionPage, CandidateHistoryPage } from '../applications/pages.ts';
import {
  AttachmentRenamePage,
  AttachmentResumeListPage,
  AttachmentUploadPage,
  ResumeFillPage,
} from '../attachments/pages.ts';
import {
  ChangeEmailPage,
  LoginPage,
  PasswordLoginPage,
  PcUploadPage,
  QrLoginConfirmPage,
  QrScanCameraPage,
  WechatBindMobilePage,
} from '../auth/pages.ts';
import {
  BenefitPackagePage,
  MemberAssetsPage,
  MemberOrdersPage,
  VipBenefitDetailPage,
  VipCenterPage,
  VipPurchasePage,
} from '../billing/pages.ts';
import {
  CompanyCertificationPage,
  FaceVerifyConsentPage,
  RegisterCompanyJobPage,
  RegisterCompanyNamePage,
  RegisterCompanyOnePage,
} from '../employer/pages.ts';
import {
  CompanyDetailPage,
  GuestJobDetailPage,
  GuestJobListPage,
  GuestSearchPage,
  JobDetailPage,
} from '../jobs/pages.ts';
import {
  RegisterDescriptionPage,
  RegisterDocOnePage,
  RegisterDoctorOnePage,
  RegisterEducationPage,
  RegisterEducationTimePage,
  RegisterHopePage,
  RegisterIdentityPage,
  RegisterJobCompanyPage,
  RegisterJobDescriptionPage,
  RegisterJobNamePage,
  RegisterJobTimePage,
  RegisterMajorPage,
  RegisterRegTwoPage,
  RegisterSchoolPage,
  RegisterWorkTimePage,
} from '../onboarding/pages.ts';
import {
  GuestJobIntentionPage,
  ResumeJobAreaPage,
  ResumeJobIntentionPage,
  SingleAreaSelectPage,
  SingleIntentionSelectPage,
} from '../pickers/pages.ts';
import {
  BlockedCompaniesPage,
  CertificateListPage,
  LanguageCertificatePage,
  MyResumePage,
  NumberInputPage,
  PatentEditPage,
  PatentListPage,
  PracticeCertificatePage,
  ResearchProjectEditPage,
  ResearchProjectListPage,
  ResumeAwardPage,
  ResumeBasicInfoPage,
  ResumeEducationPage,
  ResumeHopePage,
  ResumeIdentityTypePage,
  ResumePreviewPage,
  ResumeTemplateListPage,
  ResumeTemplatePreviewPage,
  ResumeWorkHistoryPage,
  ThesisEditPage,
  ThesisListPage,
  TitleCertificatePage,
  TrainingCertificatePage,
} from '../resume/pages.ts';
import {
  AboutPage,
  CandidateMinePage,
  FeedbackPage,
  JobReportPage,
  SettingsPage,
  ThemeSettingPage,
} from '../settings/pages.ts';
import { PrivacyPolicyPage, SuggestInputPage, TextareaInputPage, UserAgreementPage } from '../ui/pages.ts';
import type { AppRoute } from '../pages/AppRoute.ts';
import { page, type RouteMatch, type Router, type Transition } from '../pages/index.ts';
import { loginUserProvider } from '../net/LoginUserNotifier.ts';
import { at, integer, map, optionalInteger, parsed, textAt } from './arguments.ts';
import {
  GuestIntentionPage,
  CandidateMainShell,
  EmployerMainShell,
  LaunchPrivacyPage,
  RegisterShellPage,
  RoleChoicePage,
  SwitchRolePage,
} from './pages.ts';
import { RegistrationShellFrame } from './RegistrationShellFrame.tsx';
import { SplashPage } from './SplashPage.tsx';

interface Arguments {
  extra: unknown;
  query: Record<string, string | undefined>;
}

interface Route {
  view(from: Arguments): VNode;
  transition?: Transition;
  /** Only what is opened by name has one. */
  name?: string;
  /** Surrounds the steps of the registration. */
  frame?: ComponentType<{ children: ComponentChildren }>;
}

const routes: Record<AppRoute, Route> = {
  '/register/two': { view: () => <RegisterIdentityPage />, transition: 'fade', frame: RegistrationShellFrame },
  '/register/work_time': { view: () => <RegisterWorkTimePage />, transition: 'fade', frame: RegistrationShellFrame },
  '/register/job_name': { view: () => <RegisterJobNamePage />, transition: 'fade', frame: RegistrationShellFrame },
  '/register/job_company': {
    view: () => <RegisterJobCompanyPage />,
    transition: 'fade',
    frame: RegistrationShellFrame,
  },
  '/register/job_time': { view: () => <RegisterJobTimePage />, transition: 'fade', frame: RegistrationShellFrame },
  '/register/job_description': {
    view: () => <RegisterJobDescriptionPage />,
    transition: 'fade',
    frame: RegistrationShellFrame,
  },
  '/register/education': { view: () => <RegisterEducationPage />, transition: 'fade', frame: RegistrationShellFrame },
  '/register/school': { view: () => <RegisterSchoolPage />, transition: 'fade', frame: RegistrationShellFrame },
  '/register/profess': { view: () => <RegisterMajorPage />, transition: 'fade', frame: RegistrationShellFrame },
  '/register/education_time': {
    view: () => <RegisterEducationTimePage />,
    transition: 'fade',
    frame: RegistrationShellFrame,
  },
  '/reg/two': { view: () => <RegisterRegTwoPage />, transition: 'fade' },
  '/register': { view: () => <RegisterShellPage />, name: '/register' },
  '/register/company/one': { view: () => <RegisterCompanyOnePage />, transition: 'fade', name: 'company/one' },
  '/register/company/name': { view: () => <RegisterCompanyNamePage />, transition: 'fade', name: 'company/name' },
  '/register/doctor/one': { view: () => <RegisterDoctorOnePage />, transition: 'fade', name: 'doctor/one' },
  '/register/doc/one': { view: () => <RegisterDocOnePage />, transition: 'fade', name: 'doc/one' },
  '/register/company/job': {
    view: () => <RegisterCompanyJobPage />,
    transition: 'fade',
    name: '/register/company/job',
  },
  '/register/company/auth': {
    view: () => <CompanyCertificationPage />,
    transition: 'fade',
    name: '/register/company/auth',
  },
  '/register/company/face-verify': {
    view: () => <FaceVerifyConsentPage next="/splash" />,
    transition: 'fade',
    name: '/register/company/face-verify',
  },
  '/register/hope': { view: () => <RegisterHopePage />, transition: 'fade' },
  '/register/description': { view: () => <RegisterDescriptionPage />, transition: 'fade' },
  '/': { view: () => <SplashPage /> },
  '/splash': { view: () => <SplashPage />, name: 'splash' },
  '/launch_privacy': { view: () => <LaunchPrivacyPage />, name: 'launchPrivacy' },
  '/guest/identity': {
    view: ({ extra }) => <RoleChoicePage fromPrivacyAgree={at(extra, 'fromPrivacyAgree') === true} />,
    name: 'guestIdentity',
  },
  '/guest/search': { view: () => <GuestSearchPage />, name: 'guestSearch' },
  '/guest/hope': { view: () => <GuestIntentionPage />, name: 'guestHope' },
  '/guest/job_list': { view: () => <GuestJobListPage />, name: 'guestJobList' },
  '/guest/job_detail': { view: ({ extra }) => <GuestJobDetailPage jobId={integer(extra)} />, name: 'guestJobDetail' },
  '/guest/job_intention': { view: () => <GuestJobIntentionPage />, transition: 'slideUp' },
  '/doctor': { view: () => <CandidateMainShell /> },
  '/job/detail': {
    view: ({ extra, query }) => (
      <JobDetailPage jobId={integer(extra)} isAd={parsed(query.is_ad)} keyword={query.keyword ?? ''} />
    ),
  },
  '/job/competition/report': {
    view: ({ extra, query }) => <CompetitionReportPage jobId={integer(extra, query.job_id)} />,
  },
  '/job/report': {
    view: ({ extra, query }) => <JobReportPage jobId={integer(extra, query.job_id)} />,
    name: 'jobReport',
  },
  '/company/detail': { view: ({ extra }) => <CompanyDetailPage companyId={integer(extra)} /> },
  '/company': { view: () => <EmployerMainShell /> },
  '/my': { view: () => <CandidateMinePage /> },
  '/my/resume/attachment_list': { view: () => <AttachmentResumeListPage /> },
  '/my/resume/attachment_name': {
    view: ({ extra }) => (
      <AttachmentRenamePage name={textAt(extra, 'name')} attachmentId={integer(at(extra, 'attachmentId'))} />
    ),
  },
  '/my/resume/attachment_upload': { view: () => <AttachmentUploadPage /> },
  '/my/resume/fill': { view: () => <ResumeFillPage /> },
  '/my/resume/attachment_upload_computer': { view: () => <PcUploadPage /> },
  '/my/resume/upload_scan': { view: () => <QrScanCameraPage /> },
  '/my/login/qrcode_scan_camera': { view: () => <QrScanCameraPage /> },
  '/my/login/qrcode_scan': {
    view: ({ extra }) => <QrLoginConfirmPage qrcode={typeof extra === 'string' ? extra : ''} />,
  },
  '/my/vip': { view: () => <VipPurchasePage /> },
  '/my/vip/center': { view: () => <VipCenterPage /> },
  '/my/member/assets': { view: () => <MemberAssetsPage /> },
  '/my/member/orders': { view: () => <MemberOrdersPage /> },
  '/my/vip/benefit': {
    view: ({ extra, query }) => <VipBenefitDetailPage benefitKey={textAt(extra, 'key') || (query.key ?? '')} />,
  },
  '/my/benefit': { view: ({ extra }) => <BenefitPackagePage group={textAt(extra, 'group') || 'RESUME_DIAGNOSIS'} /> },
  '/my/resume/template': { view: () => <ResumeTemplateListPage /> },
  '/my/resume/template/preview': {
    view: ({ extra, query }) => (
      <ResumeTemplatePreviewPage id={integer(at(extra, 'id'), query.id)} template={extra ?? undefined} />
    ),
  },
  '/my/resume': { view: () => <MyResumePage /> },
  '/my/history': { view: ({ extra }) => <CandidateHistoryPage tab={optionalInteger(extra)} /> },
  '/my/collection': { view: ({ extra }) => <CandidateCollectionPage tab={optionalInteger(extra)} /> },
  '/my/resume/base': { view: () => <ResumeBasicInfoPage /> },
  '/my/resume/diagnosis': { view: () => <ResumeDiagnosisPage /> },
  '/my/resume/identity_type': { view: () => <ResumeIdentityTypePage /> },
  '/my/resume/hope': { view: () => <ResumeHopePage /> },
  '/my/resume/hope/job_intention': { view: () => <ResumeJobIntentionPage />, transition: 'slideUp' },
  '/my/resume/hope/job_area': { view: () => <ResumeJobAreaPage />, transition: 'slideUp' },
  '/my/resume/job_history': { view: ({ extra }) => <ResumeWorkHistoryPage id={optionalInteger(extra)} /> },
  '/my/resume/education': { view: ({ extra }) => <ResumeEducationPage id={optionalInteger(extra)} /> },
  '/my/resume/cert_list': { view: () => <CertificateListPage /> },
  '/my/resume/cert/language': { view: () => <LanguageCertificatePage />, transition: 'slideUp' },
  '/my/resume/cert/job': { view: () => <PracticeCertificatePage />, transition: 'slideUp' },
  '/my/resume/cert/training': { view: () => <TrainingCertificatePage />, transition: 'slideUp' },
  '/my/resume/cert/job_title': { view: () => <TitleCertificatePage />, transition: 'slideUp' },
  '/my/resume/award': { view: ({ extra }) => <ResumeAwardPage id={optionalInteger(extra)} /> },
  '/my/resume/thesis_list': { view: () => <ThesisListPage /> },
  '/my/resume/thesis_item': { view: ({ extra }) => <ThesisEditPage id={optionalInteger(extra)} /> },
  '/my/resume/research_list': { view: () => <ResearchProjectListPage /> },
  '/my/resume/research': { view: ({ extra }) => <ResearchProjectEditPage id={optionalInteger(extra)} /> },
  '/my/resume/patent_list': { view: () => <PatentListPage /> },
  '/my/resume/patent': { view: ({ extra }) => <PatentEditPage id={optionalInteger(extra)} /> },
  '/my/resume/blacklist': { view: () => <BlockedCompaniesPage /> },
  '/my/resume/preview': { view: () => <ResumePreviewPage /> },
  '/my/setting': { view: () => <SettingsPage /> },
  '/my/company_setting': { view: () => <SettingsPage /> },
  '/my/feedback': { view: () => <FeedbackPage /> },
  '/my/change_email': { view: () => <ChangeEmailPage /> },
  '/my/user_type': { view: () => <SwitchRolePage /> },
  '/gongzhao/origin': {
    view: ({ extra }) => <AnnouncementOriginPage origin={typeof extra === 'string' ? extra : ''} />,
  },
  '/gongzhao/subscribe_setting': { view: () => <AnnouncementSubscriptionPage /> },
  '/gongzhao/hot_list': { view: () => <HotAnnouncementListPage /> },
  '/gongzhao/detail': { view: ({ extra }) => <AnnouncementDetailPage id={integer(extra)} /> },
  '/gongzhao/filter': { view: ({ extra }) => <AnnouncementFilterPage filter={map(extra)} />, transition: 'slideUp' },
  '/single_area_select': {
    view: ({ extra }) => <SingleAreaSelectPage areaId={optionalInteger(at(extra, 'areaId'))} />,
    transition: 'slideUp',
  },
  '/single_intention_select': { view: () => <SingleIntentionSelectPage />, transition: 'slideUp' },
  '/common/suggest_input': {
    view: ({ extra }) => (
      <SuggestInputPage
        type={textAt(extra, 'type')}
        content={textAt(extra, 'content')}
        maxLength={integer(at(extra, 'maxLength'))}
      />
    ),
    transition: 'slideUp',
  },
  '/common/textarea': {
    view: ({ extra }) => (
      <TextareaInputPage
        title={textAt(extra, 'title')}
        content={textAt(extra, 'content')}
        maxLength={integer(at(extra, 'maxLength'))}
        aiPolish={at(extra, 'aiPolish') === true}
        aiContentType={textAt(extra, 'aiContentType')}
      />
    ),
    transition: 'slideUp',
  },
  '/common/number_input': {
    view: ({ extra }) => <NumberInputPage title={textAt(extra, 'title')} content={textAt(extra, 'content')} />,
    transition: 'slideUp',
  },
  '/theme': { view: () => <ThemeSettingPage /> },
  '/about': { view: () => <AboutPage /> },
  '/privacy/agreement': { view: () => <UserAgreementPage /> },
  '/privacy/privacy': { view: () => <PrivacyPolicyPage /> },
  '/login': { view: () => <LoginPage />, transition: 'slideUp' },
  '/password_login': { view: () => <PasswordLoginPage /> },
  '/register/wechat_bind': {
    view: ({ extra }) => <WechatBindMobilePage openid={textAt(extra, 'openid')} unionid={textAt(extra, 'unionid')} />,
  },
};

/** These pages stack on top of the page whose location they continue. */
const parents: AppRoute[] = ['/register', '/my'];
const onRoot = new Set([
  '/register/company/job',
  '/register/company/auth',
  '/register/company/face-verify',
  '/register/hope',
  '/register/description',
  '/register/wechat_bind',
]);

const isRoute = (path: string): path is AppRoute => Object.hasOwn(routes, path);

function drawn(path: AppRoute, location: string, from: Arguments): RouteMatch {
  const { view, transition = 'default', frame: Frame } = routes[path];
  const page = view(from);
  return { location, transition, extra: from.extra, view: Frame ? <Frame>{page}</Frame> : page };
}

/** The kit on one page, to look at and to measure; the app that people get has none. */
const GalleryPage =
  import.meta.env.MODE !== 'production'
    ? page(async () => (await import('./gallery/GalleryPage.tsx')).GalleryPage)
    : null;

/**
 * Pages below "/my" need somebody signed in; signing out on one leads away from it. An `id` that is absent counts, one
 * of 0 does not.
 */
export function loginRedirect(location: string): AppRoute | null {
  const { user } = loginUserProvider.read();
  return /^\/my(?![^/?])/.test(location) && (!user || user.id === 0) ? '/login' : null;
}

/** The host's own link into the app; it leads nowhere. */
const blockLaunchAppLinks = (path: string) => /^\/launch_app(\/|$)/.test(path);

export const appRouter: Router = {
  match(location, extra) {
    const [path, search = ''] = location.split('?');
    if (blockLaunchAppLinks(path)) return null;
    if (GalleryPage && path === '/gallery') return [{ location, view: <GalleryPage />, transition: 'none' }];
    const login = loginRedirect(location);
    if (login) return [drawn(login, login, { extra: undefined, query: {} })];
    const query = Object.fromEntries(new URLSearchParams(search));
    if (!isRoute(path)) return [drawn('/splash', '/splash', { extra: undefined, query: {} })];
    const parent = parents.find((one) => path.startsWith(`${one}/`));
    const stacks = parent && !routes[path].frame && !onRoot.has(path);
    const below = stacks ? [drawn(parent, parent, { extra: undefined, query: {} })] : [];
    return [...below, drawn(path, location, { extra, query })];
  },

  locationOf(name) {
    const found = Object.entries(routes).find(([, route]) => route.name === name);
    if (!found) throw new Error(`no route is named ${name}`);
    return found[0];
  },
};
