export { AnalyticsTracker } from './AnalyticsTracker.ts';
export { type Credentials, RequestHook, storedCredentials } from './ApiInterceptor.ts';
export { api, apiAs, apiBaseUrl, resolveUrl } from './api.ts';
export { entryList } from './entryList.ts';
export { entrySaver, isStoredAs } from './entrySaver.ts';
export * from './errors.ts';
export { HttpClient, HttpFailure, type HttpReply, type Query } from './HttpClient.ts';
export { ifLoggedIn } from './ifLoggedIn.ts';
export { LoadedHolder, loading, withChanged } from './LoadedHolder.ts';
export {
  hasSessionEnded,
  isEmployerUser,
  isLoggedIn,
  joinSession,
  LoginUserState,
  loadStoredLoginUser,
  loginUserProvider,
  needsLogin,
  rememberSession,
} from './LoginUserNotifier.ts';
export {
  daysPage,
  hasLoaded,
  type ListFooter,
  type ListPage,
  listHolder,
  listPage,
  type OfDay,
  PagedList,
  type PagedSource,
  paging,
} from './PagedList.ts';
export { plainList } from './plainList.ts';
