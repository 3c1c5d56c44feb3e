/*
 * Stands in for three host channels, 'wechat', 'tvrchan/huaweiId' and 'oneTapLogin', whose
 * outcomes are picked on a sheet through choose. WeChat methods return at once whether it is
 * installed, and the outcome of a sign-in or mini program follows as a 'response' host call. The
 * Huawei and carrier methods answer through their own promise instead. Two module variables carry
 * state between calls: who signed in last, and which sheet dismiss has to close.
 */
import { type Entry, navigator } from '../pages/index.ts';
import { HostError, hostCalls, standIn } from '../platform/host.ts';
import { type MiniProgramLaunchRequest, wechatInBrowser } from '../platform/wechat.ts';
import { showBottomActionSheet } from '../ui/sheet.tsx';

// A browser has no WeChat, no Huawei account and no card of a carrier. A sheet asks how it should go in their place.

async function choose<T>(answers: Record<string, T>, cancelled: T, cancelText?: string): Promise<T> {
  // A sheet that is closed without a pick leaves this value untouched, so the caller gets its
  // cancelled answer and no exception.
  let chosen = cancelled;
  const actions = Object.entries(answers).map(([label, answer]) => ({
    label,
    onClick: () => {
      chosen = answer;
    },
  }));
  await showBottomActionSheet(actions, cancelText);
  return chosen;
}

async function playWechat(): Promise<void> {
  const agreed = (name: string) => ({ errCode: 0, code: `${name}.${Date.now()}` });
  const answer = await choose(
    {
      '微信：林晓雨（已绑定）': agreed('wechat-linxiaoyu'),
      '微信：新用户': agreed('wechat-new'),
      '微信：拒绝授权': { errCode: -4 },
    },
    { errCode: -2 },
  );
  hostCalls('wechat', 'response', { type: 'auth', ...answer });
}

/** In the mini program the person does what its page is for, or leaves it; then the app is in the foreground again. */
async function playMiniProgram(path: string): Promise<void> {
  // The request is awaited before the two signals below, so whoever looks again because of them
  // finds its effect already there.
  if (await choose({ '小程序：同意并返回': true, '小程序：直接返回': false }, false))
    await fetch(`/web/mini-program${path}`);
  hostCalls('wechat', 'response', { type: 'miniProgram', errCode: 0 });
  // The tab was never hidden, so the browser would not fire this by itself.
  document.dispatchEvent(new Event('visibilitychange'));
}

/**
 * The call is noted in sent even while WeChat counts as not installed; the sheet opens only when
 * it is installed. Nobody waits for play.
 */
const playing = (method: string, play: (args: unknown) => unknown) => ({
  [method](args: unknown) {
    wechatInBrowser.sent.push({ method, args });
    if (wechatInBrowser.installed) void play(args);
    return wechatInBrowser.installed;
  },
});

standIn('wechat', {
  ...playing('sendAuth', playWechat),
  ...playing('openMiniProgram', (args) => playMiniProgram((args as MiniProgramLaunchRequest).path)),
  ...playing('openCustomerService', () => choose({ '微信客服：结束对话': null }, null)),
});

interface HuaweiPerson {
  sub: string;
  displayName: string;
}

/** Each answer brings another token. */
function huaweiAnswer({ sub, displayName }: HuaweiPerson): string {
  const payload = btoa(JSON.stringify({ sub, jti: crypto.randomUUID() }));
  return JSON.stringify({ idToken: `e30.${payload}.e30`, displayName, photoUrl: '' });
}

let signedIn: HuaweiPerson | undefined;

standIn('tvrchan/huaweiId', {
  async signIn() {
    const answer = await choose<HuaweiPerson | HostError>(
      {
        '华为账号：周明远（已绑定）': { sub: 'zhoumingyuan', displayName: '周明远' },
        '华为账号：新用户': { sub: 'new', displayName: '新用户' },
        '华为账号：登录失败': new HostError('6003', ''),
      },
      new HostError('USER_CANCEL', ''),
    );
    // Failures are offered as plain answers and thrown only here. The last person stays signed in
    // then, because the assignment comes after.
    if (answer instanceof HostError) throw answer;
    signedIn = answer;
    return huaweiAnswer(answer);
  },
  silentSignIn: () => (signedIn ? huaweiAnswer(signedIn) : '{}'),
});

let carrierPage: Entry | undefined;

standIn('oneTapLogin', {
  init: () => null,
  setLogging: () => null,
  async requestToken() {
    const numberOfCard = (mobile: string) => ({
      status: 200,
      process_id: crypto.randomUUID(),
      token: `sim-${mobile}`,
      app_id: 'browser',
    });
    const choice = choose<{ status: number }>(
      {
        '一键登录 138****0001': numberOfCard('13800000001'),
        '一键登录 199****0009（新号码）': numberOfCard('19900000009'),
        本机号码获取失败: { status: 500 },
      },
      { status: 0 },
      '其他方式登录',
    );
    // Read before the choice is awaited, while the sheet is still open, so that dismiss has an
    // entry to close. Once answered it is cleared, and a later dismiss does nothing.
    carrierPage = navigator.top;
    const answer = await choice;
    carrierPage = undefined;
    return answer;
  },
  dismiss: () => carrierPage && navigator.close(carrierPage),
});
