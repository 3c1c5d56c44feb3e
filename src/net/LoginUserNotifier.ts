import { AppStorage } from '../platform/AppStorage.ts';
import { within } from '../platform/host.ts';
import { LoginResult } from '../records/account.ts';
import { record } from '../records/index.ts';
import { dropPersonalState, keptHolder, StateHolder, throwLater } from '../state/index.ts';
import { type Credentials, storedCredentials } from './ApiInterceptor.ts';
import { NotLoggedInError } from './errors.ts';

export class LoginUserState extends record('LoginUserState', { user: LoginResult }) {}

/** The stored user; a login that can't be read counts as none. */
export function loadStoredLoginUser(): LoginResult | null {
  const stored = AppStorage.getString('loginUser');
  if (stored === '') return null;
  try {
    return LoginResult.fromJson(JSON.parse(stored));
  } catch (error) {
    console.log(`[session] the stored login can't be read: ${(error as Error).name}`);
    return null;
  }
}

export const isEmployerUser = (): boolean => AppStorage.getInt('userType') === 2;

export const isLoggedIn = (): boolean => AppStorage.getString('jwtToken') !== '';

/** Another object for each person and role that the app is used in. */
let session = {};

/**
 * Returns a test for after a wait: has nobody signed in or out since? Requests make it by themselves, and end with
 * `AskerGoneError`; only what waits for something else needs it.
 */
export function rememberSession(): () => boolean {
  const remembered = session;
  return () => session === remembered;
}

/** What other parts of the app do when somebody signs in or out. Each is waited for 3 s at most, failures ignored. */
interface SessionCompanion {
  signedIn?(user: LoginResult): unknown;
  /** Gets the credentials that are about to be forgotten. */
  signingOut?(credentials: Credentials): unknown;
}

const companions: SessionCompanion[] = [];

/** What somebody looked for, hid and has seen is no business of the next person on this phone. */
const TRACES = [
  'searchHistory',
  'companySearchChatHistory',
  'closePubData',
  'doctorPullNewJobsTime',
  'doctorPullGonggaoTime',
  'doctorPullGongshiTime',
  'doctorPullSubscribeTime',
];

export const joinSession = (companion: SessionCompanion): void => {
  companions.push(companion);
};

const patiently = async (run: () => unknown) => {
  try {
    await within(3000, Promise.resolve(run()));
  } catch (error) {
    console.log(`[session] ${error}`);
  }
};

export class LoginUserNotifier extends StateHolder<LoginUserState> {
  loadFromStorage(): void {
    const user = loadStoredLoginUser();
    if (user) this.setState(new LoginUserState({ user }));
  }

  /**
   * Keeps a signed-in user, also a changed copy of the same one. What was loaded for somebody else, in another role or
   * in a session that has run out goes first. False, and nothing is kept, when the reply names nobody: then the sign-in
   * has failed.
   */
  saveLogin(user: LoginResult | null): boolean {
    if (!user?.id) return false;
    this.begin();
    const goesOn = isLoggedIn() && user.id === this.state.user?.id;
    if (!goesOn || user.type !== this.state.user?.type) session = {};
    void AppStorage.setString('jwtToken', user.jwt_token ?? '');
    void AppStorage.setString('token', user.token ?? '');
    void AppStorage.setString('loginUser', JSON.stringify(user));
    if (user.mobile) void AppStorage.setString('account', user.mobile);
    if (user.type) void AppStorage.setInt('userType', user.type);
    this.changeTo(user, goesOn);
    for (const { signedIn } of companions) void patiently(() => signedIn?.(user));
    return true;
  }

  /** Completes always, after 3 s at the latest. */
  async logout(): Promise<void> {
    const isLatest = this.begin();
    session = {};
    const credentials = storedCredentials();
    for (const key of ['jwtToken', 'token', 'loginUser']) void AppStorage.remove(key);
    await Promise.all(companions.map(({ signingOut }) => patiently(() => signingOut?.(credentials))));
    if (isLatest()) this.changeTo(null);
  }

  private changeTo(user: LoginResult | null, goesOn = false): void {
    const last = this.state.user;
    // After a session that ran out and a restart nobody knows who was here last.
    if (last?.id !== user?.id) for (const key of TRACES) void AppStorage.remove(key);
    const publish = () => this.setState(new LoginUserState({ user }));
    try {
      if (goesOn && user?.type === last?.type) publish();
      // The app begins anew in another role, or for nobody: the pages in sight have nothing more to ask.
      else dropPersonalState(publish, user !== null && !goesOn);
    } catch (error) {
      // A view that fails to follow doesn't undo the sign-in or sign-out.
      throwLater(error);
    }
  }
}

export const loginUserProvider = keptHolder(
  (ref) => new LoginUserNotifier(ref, new LoginUserState()),
  (holder) => holder.loadFromStorage(),
  { ofDevice: true },
);

/** The service has ended the session of somebody whom the app still shows: only a new sign-in helps. */
export const hasSessionEnded = (): boolean => loginUserProvider.read().user !== null && !isLoggedIn();

/** Only a sign-in helps against this failure: nobody is signed in, or the session has ended. */
export const needsLogin = (error: unknown): boolean => error instanceof NotLoggedInError || hasSessionEnded();
