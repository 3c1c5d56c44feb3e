/*
 * Shows the mobile number, the email address and the WeChat binding of the account, each in a row
 * that leads to changing it, with a button to account removal at the bottom. The rows are drawn
 * from the watched provider, while loading and unbinding go through its holder, so a row follows
 * the provider's state and this page keeps no copy of its own. The account is loaded again
 * whenever the page comes back into view.
 */
import { ChangeEmailPage, ChangeMobilePage } from '../auth/pages.ts';
import { pushPage, useHolder, useShownAgain, useWatch } from '../pages/index.ts';
import { accountInfoProvider } from '../subjects/account/AccountInfoNotifier.ts';
import { useWechatBinding } from '../subjects/account/useWechatBinding.ts';
import { confirmed, showAppDialog } from '../ui/dialog.tsx';
import { Page } from '../ui/Page.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { perform } from '../ui/perform.ts';
import { SettingsGroup, SettingsRow, settingsCaptionStyle } from '../ui/settingsKit.tsx';
import { showCenterToast } from '../ui/toast.tsx';
import { AccountRemovalPage } from './pages.ts';

/** What the person signs in with, and the ways to change it. */
export function AccountManagementPage() {
  const account = useHolder(accountInfoProvider);
  const { data: bindings, status, error } = useWatch(accountInfoProvider);
  const { bindWechat } = useWechatBinding({ account, done: '绑定微信成功' });
  // The number or the address may have been changed there.
  useShownAgain(() => void account.load());

  // Before the account has been loaded there are no bindings; the empty object keeps this line
  // from throwing and leaves both parts undefined.
  const { user, wechatapp } = bindings ?? {};
  // A record with an empty nickname counts as unbound, just as a missing record does. This decides
  // what a tap on the row starts: binding when false, the question about unbinding when true.
  const isWechatBound = wechatapp != null && wechatapp.nickname !== '';

  const unbindWechat = async () => {
    // Unbinding has effects outside this page, so they are spelled out first; without a
    // confirmation no request is made.
    const isWanted = await confirmed({
      title: '友情提示',
      content: <UnbindingEffects mobile={user?.mobile} />,
      cancelText: '点错了',
      confirmText: '确定解除',
    });
    if (!isWanted) return;
    // Given to perform as its way to tell messages, so the words about a failure come up in a
    // dialog. The success toast is separate and depends on what perform returns.
    const tell = (message: string) => void showAppDialog({ message });
    if (await perform(account.unbindWechat, { running: '解除中...', otherwise: '解除失败，请重试', tell }))
      showCenterToast('已解除微信绑定');
  };

  return (
    <Page title="账号管理" background="subtle">
      <PageStateView status={status} error={error} onRetry={account.load} of={bindings}>
        {() => (
          <div class="min-h-full px-15 pt-10 flex flex-col gap-24">
            <SettingsGroup>
              <SettingsRow
                title="手机号"
                subtitle="修改成功后，可通过新手机号登录岚岫通"
                value={user?.mobile || '未绑定'}
                onTap={() => void pushPage(<ChangeMobilePage />)}
              />
              <SettingsRow
                title="邮箱"
                subtitle="修改成功后，可通过新邮箱登录岚岫通"
                value={user?.email || '未绑定'}
                onTap={() => void pushPage(<ChangeEmailPage />)}
              />
            </SettingsGroup>
            <SettingsGroup title="第三方登录绑定">
              <SettingsRow
                title="微信绑定"
                value={wechatapp?.nickname || '未绑定'}
                onTap={() => void (isWechatBound ? unbindWechat() : bindWechat())}
              />
            </SettingsGroup>
            <button
              type="button"
              class={`mt-auto mb-15 min-h-44 px-20 self-center ${settingsCaptionStyle}`}
              onClick={() => void pushPage(<AccountRemovalPage />)}
            >
              注销账号
            </button>
          </div>
        )}
      </PageStateView>
    </Page>
  );
}

/**
 * The number is put into the second item only when there is one; with null or undefined that item
 * ends after its first sentence.
 */
const UnbindingEffects = ({ mobile }: { mobile?: string | null }) => (
  <div class="text-left text-wrap text-14 leading-[1.5]">
    <p>解除微信绑定后：</p>
    <ul class="my-8 flex flex-col gap-4 text-13 text-secondary">
      <li>· 将无法使用微信快捷登录岚岫通App和小程序</li>
      <li>· 小程序下次进入需通过手机号验证重新关联账号{mobile && `（本机手机号：${mobile}）`}</li>
      <li>· 将停止接收微信服务号通知</li>
    </ul>
    <p>请确认上述手机号可正常接收验证码。</p>
  </div>
);
