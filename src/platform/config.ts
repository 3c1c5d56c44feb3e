/** What a build was given; the local service reads the same where it runs. */
const given: Record<string, string | undefined> = import.meta.env ?? process.env;

/** Settings of a build. What is secret on the real service comes from the environment, never from the source. */
const setting = (name: string, fallback: string): string => given[name] || fallback;

export const config = {
  apiHost: setting('VITE_API_HOST', 'api.lanxiutong.example'),
  webHost: setting('VITE_WEB_HOST', 'www.lanxiutong.example'),
  /** The same site for phones. */
  mobileWebHost: setting('VITE_MOBILE_WEB_HOST', 'm.lanxiutong.example'),
  uploadHost: setting('VITE_UPLOAD_HOST', 'upload.lanxiutong.example'),
  /** Stored pictures and files stand below this address. */
  imageUrl: setting('VITE_IMAGE_URL', 'https://cdn.lanxiutong.example/'),
  /** 15 characters, agreed with the service. */
  signSalt: setting('VITE_SIGN_SALT', 'lanxiu-dev-salt'),
  /** 17 characters, agreed with the web page that takes uploads from a computer. */
  pcLinkSalt: setting('VITE_PC_LINK_SALT', 'lanxiu-pc-dev-key'),
  /** 32 and 16 characters, agreed with the service: it seals the text of every announcement with them. */
  announcementContentKey: setting('VITE_ANNOUNCEMENT_KEY', 'lanxiutong-dev-announcement-key0'),
  announcementContentIv: setting('VITE_ANNOUNCEMENT_IV', 'lanxiutong-devIV'),
  statisticsKey: setting('VITE_STATISTICS_KEY', ''),
  wechatAppId: setting('VITE_WECHAT_APP_ID', 'wx-lanxiutong-dev'),
  /** The WeChat account of our own mini program. */
  miniProgramAccount: setting('VITE_MINI_PROGRAM_ACCOUNT', 'gh_lanxiutongdev'),
  /** Nine digits. */
  captchaAppId: setting('VITE_CAPTCHA_APP_ID', '190000001'),
  /** 32 hexadecimal digits. */
  oneTapAppId: setting('VITE_ONE_TAP_APP_ID', '0123456789abcdef0123456789abcdef'),
  serviceMobile: setting('VITE_SERVICE_MOBILE', '190 0000 0001'),
  serviceHotline: setting('VITE_SERVICE_HOTLINE', '400-000-0001'),
  /** Whom companies ask about their recruitment. */
  consultantName: setting('VITE_CONSULTANT_NAME', '苏老师'),
  consultantPhone: setting('VITE_CONSULTANT_PHONE', '19000000002'),
  /** The service's chat in WeChat. */
  wechatCorpId: setting('VITE_WECHAT_CORP_ID', 'ww-lanxiutong-dev'),
  customerServiceUrl: setting('VITE_CUSTOMER_SERVICE_URL', 'https://kf.lanxiutong.example/kfid/dev'),
  icpRecord: setting('VITE_ICP_RECORD', '岚ICP备00000001号'),
} as const;
