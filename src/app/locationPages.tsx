/*
 * Turns a matched location into its page: for each route of the app except the homes, a small
 * function reads what the navigation carried along and builds the page element with the props it
 * expects. The raw values are of two kinds, the extra handed over with the navigation and the
 * query texts of the address, and the helpers of arguments.ts shape many of them before a page
 * sees them. LocationPage looks the path up and calls its function. The app loads this module
 * through a dynamic import in app/pages.ts; a static import of it from a launch module would pull
 * this whole list into the start.
 */
import type { VNode } from 'preact';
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
import type { AppRoute } from '../pages/AppRoute.ts';
import { SingleAreaSelectPage, SingleIntentionSelectPage } from '../pickers/pages.ts';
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
import { PrivacyPolicyPage, UserAgreementPage } from '../subjects/agreements/pages.ts';
import { GuestJobIntentionPage, ResumeJobAreaPage, ResumeJobIntentionPage } from '../subjects/resume/pages.ts';
import { SuggestInputPage, TextareaInputPage } from '../subjects/writing/pages.ts';
import { Page } from '../ui/Page.tsx';
import { at, integer, map, optionalInteger, parsed, textAt, type Wanted } from './arguments.ts';
import { GuestIntentionPage, LaunchPrivacyPage, RegisterShellPage, RoleChoicePage, SwitchRolePage } from './pages.ts';
import type { HomeRoute } from './routes.tsx';

/**
 * The Record over AppRoute without HomeRoute keeps the table complete: a route added to AppRoute
 * doesn't compile until it has an entry here or counts as a home. Lookup is by exact key, so the
 * order of entries means nothing. Flags are compared with === true, so a missing value, 1 or the
 * text 'true' gives false. For /my/vip/benefit the extra goes first: with ?key=A and an empty text
 * from textAt, benefitKey becomes 'A', and without a key in the query it becomes ''. In the same
 * way /my/benefit falls back to the group RESUME_DIAGNOSIS.
 */
export const views: Record<Exclude<AppRoute, HomeRoute>, (from: Wanted) => VNode> = {
  '/register/two': () => <RegisterIdentityPage />,
  '/register/work_time': () => <RegisterWorkTimePage />,
  '/register/job_name': () => <RegisterJobNamePage />,
  '/register/job_company': () => <RegisterJobCompanyPage />,
  '/register/job_time': () => <RegisterJobTimePage />,
  '/register/job_description': () => <RegisterJobDescriptionPage />,
  '/register/education': () => <RegisterEducationPage />,
  '/register/school': () => <RegisterSchoolPage />,
  '/register/profess': () => <RegisterMajorPage />,
  '/register/education_time': () => <RegisterEducationTimePage />,
  '/reg/two': () => <RegisterRegTwoPage />,
  '/register': () => <RegisterShellPage />,
  '/register/company/one': () => <RegisterCompanyOnePage />,
  '/register/company/name': () => <RegisterCompanyNamePage />,
  '/register/doctor/one': () => <RegisterDoctorOnePage />,
  '/register/doc/one': () => <RegisterDocOnePage />,
  '/register/company/job': () => <RegisterCompanyJobPage />,
  '/register/company/auth': () => <CompanyCertificationPage />,
  '/register/company/face-verify': () => <FaceVerifyConsentPage next="/splash" />,
  '/register/hope': () => <RegisterHopePage />,
  '/register/description': () => <RegisterDescriptionPage />,
  '/launch_privacy': () => <LaunchPrivacyPage />,
  '/guest/identity': ({ extra }) => <RoleChoicePage fromPrivacyAgree={at(extra, 'fromPrivacyAgree') === true} />,
  '/guest/search': () => <GuestSearchPage />,
  '/guest/hope': () => <GuestIntentionPage />,
  '/guest/job_list': () => <GuestJobListPage />,
  '/guest/job_detail': ({ extra }) => <GuestJobDetailPage jobId={integer(extra)} />,
  '/guest/job_intention': () => <GuestJobIntentionPage />,
  '/job/detail': ({ extra, query }) => (
    <JobDetailPage jobId={integer(extra)} isAd={parsed(query.is_ad)} keyword={query.keyword ?? ''} />
  ),
  '/job/competition/report': ({ extra, query }) => <CompetitionReportPage jobId={integer(extra, query.job_id)} />,
  '/job/report': ({ extra, query }) => <JobReportPage jobId={integer(extra, query.job_id)} />,
  '/company/detail': ({ extra }) => <CompanyDetailPage companyId={integer(extra)} />,
  '/my': () => (
    <Page title="我的">
      <CandidateMinePage />
    </Page>
  ),
  '/my/resume/attachment_list': () => <AttachmentResumeListPage />,
  '/my/resume/attachment_name': ({ extra }) => (
    <AttachmentRenamePage name={textAt(extra, 'name')} attachmentId={integer(at(extra, 'attachmentId'))} />
  ),
  '/my/resume/attachment_upload': () => <AttachmentUploadPage />,
  '/my/resume/fill': () => <ResumeFillPage />,
  '/my/resume/attachment_upload_computer': () => <PcUploadPage />,
  '/my/resume/upload_scan': () => <QrScanCameraPage />,
  '/my/login/qrcode_scan_camera': () => <QrScanCameraPage />,
  '/my/login/qrcode_scan': ({ extra }) => <QrLoginConfirmPage qrcode={typeof extra === 'string' ? extra : ''} />,
  '/my/vip': () => <VipPurchasePage />,
  '/my/vip/center': () => <VipCenterPage />,
  '/my/member/assets': () => <MemberAssetsPage />,
  '/my/member/orders': () => <MemberOrdersPage />,
  '/my/vip/benefit': ({ extra, query }) => (
    <VipBenefitDetailPage benefitKey={textAt(extra, 'key') || (query.key ?? '')} />
  ),
  '/my/benefit': ({ extra }) => <BenefitPackagePage group={textAt(extra, 'group') || 'RESUME_DIAGNOSIS'} />,
  '/my/resume/template': () => <ResumeTemplateListPage />,
  '/my/resume/template/preview': ({ extra, query }) => (
    <ResumeTemplatePreviewPage id={integer(at(extra, 'id'), query.id)} template={extra ?? undefined} />
  ),
  '/my/resume': () => <MyResumePage />,
  '/my/history': ({ extra }) => <CandidateHistoryPage tab={optionalInteger(extra)} />,
  '/my/collection': ({ extra }) => <CandidateCollectionPage tab={optionalInteger(extra)} />,
  '/my/resume/base': () => <ResumeBasicInfoPage />,
  '/my/resume/diagnosis': () => <ResumeDiagnosisPage />,
  '/my/resume/identity_type': () => <ResumeIdentityTypePage />,
  '/my/resume/hope': () => <ResumeHopePage />,
  '/my/resume/hope/job_intention': () => <ResumeJobIntentionPage />,
  '/my/resume/hope/job_area': () => <ResumeJobAreaPage />,
  '/my/resume/job_history': ({ extra }) => <ResumeWorkHistoryPage id={optionalInteger(extra)} />,
  '/my/resume/education': ({ extra }) => <ResumeEducationPage id={optionalInteger(extra)} />,
  '/my/resume/cert_list': () => <CertificateListPage />,
  '/my/resume/cert/language': () => <LanguageCertificatePage />,
  '/my/resume/cert/job': () => <PracticeCertificatePage />,
  '/my/resume/cert/training': () => <TrainingCertificatePage />,
  '/my/resume/cert/job_title': () => <TitleCertificatePage />,
  '/my/resume/award': ({ extra }) => <ResumeAwardPage id={optionalInteger(extra)} />,
  '/my/resume/thesis_list': () => <ThesisListPage />,
  '/my/resume/thesis_item': ({ extra }) => (
    <ThesisEditPage id={optionalInteger(extra)} journal={optionalInteger(at(extra, 'journal'))} />
  ),
  '/my/resume/research_list': () => <ResearchProjectListPage />,
  '/my/resume/research': ({ extra }) => <ResearchProjectEditPage id={optionalInteger(extra)} />,
  '/my/resume/patent_list': () => <PatentListPage />,
  '/my/resume/patent': ({ extra }) => <PatentEditPage id={optionalInteger(extra)} />,
  '/my/resume/blacklist': () => <BlockedCompaniesPage />,
  '/my/resume/preview': () => <ResumePreviewPage />,
  '/my/setting': () => <SettingsPage />,
  '/my/company_setting': () => <SettingsPage />,
  '/my/feedback': () => <FeedbackPage />,
  '/my/change_email': () => <ChangeEmailPage />,
  '/my/user_type': () => <SwitchRolePage />,
  '/gongzhao/origin': ({ extra }) => <AnnouncementOriginPage origin={typeof extra === 'string' ? extra : ''} />,
  '/gongzhao/subscribe_setting': () => <AnnouncementSubscriptionPage />,
  '/gongzhao/hot_list': () => <HotAnnouncementListPage />,
  '/gongzhao/detail': ({ extra }) => <AnnouncementDetailPage id={integer(extra)} />,
  '/gongzhao/filter': ({ extra }) => <AnnouncementFilterPage filter={map(extra)} />,
  '/single_area_select': ({ extra }) => <SingleAreaSelectPage areaId={optionalInteger(at(extra, 'areaId'))} />,
  '/single_intention_select': () => <SingleIntentionSelectPage />,
  '/common/suggest_input': ({ extra }) => (
    <SuggestInputPage
      type={textAt(extra, 'type')}
      content={textAt(extra, 'content')}
      maxLength={integer(at(extra, 'maxLength'))}
    />
  ),
  '/common/textarea': ({ extra }) => (
    <TextareaInputPage
      title={textAt(extra, 'title')}
      content={textAt(extra, 'content')}
      maxLength={integer(at(extra, 'maxLength'))}
      aiPolish={at(extra, 'aiPolish') === true}
      aiContentType={textAt(extra, 'aiContentType')}
    />
  ),
  '/common/number_input': ({ extra }) => (
    <NumberInputPage title={textAt(extra, 'title')} content={textAt(extra, 'content')} />
  ),
  '/theme': () => <ThemeSettingPage />,
  '/about': () => <AboutPage />,
  '/privacy/agreement': () => <UserAgreementPage />,
  '/privacy/privacy': () => <PrivacyPolicyPage />,
  '/login': () => <LoginPage />,
  '/password_login': () => <PasswordLoginPage />,
  '/register/wechat_bind': ({ extra }) => (
    <WechatBindMobilePage openid={textAt(extra, 'openid')} unionid={textAt(extra, 'unionid')} />
  ),
};

/**
 * The two props belong to one navigation and must be passed as a pair, because the function chosen
 * by the path decides how the extra is read: /job/detail takes the extra itself as the number,
 * /gongzhao/origin takes it as a text, and /common/textarea looks up title, content and maxLength
 * inside it. The lazy wrapper in app/pages.ts uses this interface through a type-only import,
 * which is gone at run time and so doesn't load the table early.
 */
export interface LocationPageProps {
  /**
   * The bare route, without its query: '/job/detail' is a key, '/job/detail?is_ad=1' is not, and
   * the query's values have to come in through from. The type is taken from the table itself, so
   * it follows each added or removed entry, and a home's path is rejected by the compiler. A path
   * cast to this type without being a key would make the lookup give undefined, and calling that
   * throws.
   */
  path: keyof typeof views;
  /**
   * Nothing here can rely on the extra's shape, so each entry checks or converts the part it
   * needs; /my/resume/thesis_item even reads it twice, once as an id and once for a journal inside
   * it. Which source a value comes from differs by route: /job/report hands both the extra and
   * job_id to integer, while /job/detail takes the job's id from the extra alone and only is_ad
   * and keyword from the query. Whoever opens a job's detail therefore has to send the id as the
   * extra.
   */
  from: Wanted;
}

/**
 * The entry is called as a plain function, not rendered as a component of its own. A hook used
 * directly in an entry would thus belong to LocationPage, and its order would change with the
 * path, so hooks have to stay inside the pages. Two paths that give the same component, such as
 * /my/setting and /my/company_setting, also look alike to Preact: if one LocationPage were drawn
 * again with the other path, the page would keep its state.
 */
export const LocationPage = ({ path, from }: LocationPageProps) => views[path](from);
