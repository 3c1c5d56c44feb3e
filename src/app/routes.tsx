import type { VNode } from 'preact';
import { isEmployerUser, loginUserProvider } from '../net/index.ts';
import { type AppRoute, appRoutes } from '../pages/AppRoute.ts';
import { page, type RouteMatch, type Router } from '../pages/index.ts';
import type { Wanted } from './arguments.ts';
import { CandidateMainShell, EmployerMainShell, LocationPage } from './pages.ts';
import { RegistrationShellFrame } from './RegistrationShellFrame.tsx';
import { SplashPage } from './SplashPage.tsx';

export type HomeRoute = '/' | '/splash' | '/doctor' | '/company';

const homes: Record<HomeRoute, () => VNode> = {
  '/': () => <SplashPage />,
  '/splash': () => <SplashPage />,
  '/doctor': () => <CandidateMainShell />,
  '/company': () => <EmployerMainShell />,
};

/** For those who open a page by name; everything else has its location. */
const names: Record<string, AppRoute> = {
  '/register': '/register',
  'company/one': '/register/company/one',
  'company/name': '/register/company/name',
  'doctor/one': '/register/doctor/one',
  'doc/one': '/register/doc/one',
  '/register/company/job': '/register/company/job',
  '/register/company/auth': '/register/company/auth',
  '/register/company/face-verify': '/register/company/face-verify',
  splash: '/splash',
  launchPrivacy: '/launch_privacy',
  guestIdentity: '/guest/identity',
  guestSearch: '/guest/search',
  guestHope: '/guest/hope',
  guestJobList: '/guest/job_list',
  guestJobDetail: '/guest/job_detail',
  jobReport: '/job/report',
};

const onRoot = new Set([
  '/register/company/job',
  '/register/company/auth',
  '/register/company/face-verify',
  '/register/hope',
  '/register/description',
  '/register/wechat_bind',
]);
/** The registration's questions stand alone, in one frame. */
const questions = new Set([
  '/register/two',
  '/register/work_time',
  '/register/job_name',
  '/register/job_company',
  '/register/job_time',
  '/register/job_description',
  '/register/education',
  '/register/school',
  '/register/profess',
  '/register/education_time',
]);

/** Where the way back from a page leads: a person's own pages lie on their home, and "/my" is the candidate's. */
function pagesBelow(path: AppRoute): AppRoute[] {
  if (questions.has(path) || onRoot.has(path)) return [];
  if (path === '/register/company/name') return ['/register', '/register/company/one'];
  if (path.startsWith('/register/')) return ['/register'];
  if (path === '/my') return ['/doctor'];
  if (!path.startsWith('/my/')) return [];
  // What is picked there is saved by the form.
  if (path.startsWith('/my/resume/hope/')) return ['/doctor', '/my', '/my/resume/hope'];
  return isEmployerUser() ? ['/company'] : ['/doctor', '/my'];
}

const isRoute = (path: string): path is AppRoute => Object.hasOwn(appRoutes, path);
const isHome = (path: AppRoute): path is HomeRoute => Object.hasOwn(homes, path);

function drawn(path: AppRoute, location: string = path, from: Wanted = { extra: undefined, query: {} }): RouteMatch {
  const view = isHome(path) ? homes[path]() : <LocationPage path={path} from={from} />;
  return {
    location,
    transition: appRoutes[path],
    extra: from.extra,
    view: questions.has(path) ? <RegistrationShellFrame>{view}</RegistrationShellFrame> : view,
  };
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
    const [path = '', search = ''] = location.split('?');
    if (blockLaunchAppLinks(path)) return null;
    if (GalleryPage && path === '/gallery') return [{ location, view: <GalleryPage />, transition: 'none' }];
    const login = loginRedirect(location);
    if (login) return [drawn(login)];
    if (!isRoute(path)) return [drawn('/splash')];
    if (path === '/my' && isEmployerUser()) return [drawn('/company')];
    const query = Object.fromEntries(new URLSearchParams(search));
    return [...pagesBelow(path).map((one) => drawn(one)), drawn(path, location, { extra, query })];
  },

  locationOf(name) {
    const location = Object.hasOwn(names, name) && names[name];
    if (!location) throw new Error(`no route is named ${name}`);
    return location;
  },
};
