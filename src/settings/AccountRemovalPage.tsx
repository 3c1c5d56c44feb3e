/*
 * Removes the account in two steps: the page states what has to be true beforehand, and its button
 * opens a bottom sheet that asks once more. Confirming there removes the account through its
 * holder and then leaves by the same path as logging out, which ends at the splash location.
 * Cancelling only closes the sheet.
 */
import { useHolder } from '../pages/index.ts';
import { accountInfoProvider } from '../subjects/account/AccountInfoNotifier.ts';
import { Page } from '../ui/Page.tsx';
import { perform } from '../ui/perform.ts';
import { showTitledBottomSheet } from '../ui/sheet.tsx';
import { showCenterToast, showToast } from '../ui/toast.tsx';
import { leaveAccount } from './askToLogOut.ts';

/**
 * The line breaks are part of the text: the paragraph that shows it keeps them through
 * whitespace-pre-line, so wrapping this string differently changes the page.
 */
const notice = `很遗憾，岚岫通无法继续为您提供服务，感谢您一直以来的陪伴和支持。注销账号前需要您确认以下信息，以保障您的账号安全与财产权益。

（1）账号是您本人通过我们提供的官方渠道注册，切账号使用人是您本人
（2）账号不存在任何未处理完毕的投诉、争议或者纠纷
（3）账户注销后，您的简历信息、投递记录、收藏记录、招聘职位、岫贝、会员权益等都将失效并删除`;

export const AccountRemovalPage = () => (
  <Page title="注销账号" background="subtle">
    <div class="p-16 pb-24">
      <p class="text-13 leading-[1.7] text-secondary whitespace-pre-line">{notice}</p>
      <button
        type="button"
        class="mt-24 w-full h-48 rounded-8 border-[0.5px] border-urgent bg-surface text-16 font-medium text-urgent active:bg-second"
        onClick={() => void showTitledBottomSheet((close) => <RemovalSheet close={close} />, '注销提示')}
      >
        已慎重考虑，确认注销账号
      </button>
    </div>
  </Page>
);

/** The last question: nothing brings the account back. */
function RemovalSheet({ close }: { close: () => void }) {
  const account = useHolder(accountInfoProvider);
  // The account is gone then, also when the sheet was closed meanwhile.
  const removeAndLeave = async () => {
    // The removal has to come first and be awaited. If it is rejected, the steps after it are
    // skipped: the person stays logged in on this page, and perform tells the failure.
    await account.removeAccount();
    showCenterToast('注销账号申请已提交成功');
    await leaveAccount();
  };
  const remove = () => perform(removeAndLeave, { running: '', otherwise: '注销失败，请稍后重试', tell: showToast });
  return (
    <div class="px-16 pt-12 pb-16">
      <p class="text-14 leading-[1.6] text-secondary">
        注销后，账号将无法正常登陆，且相关的账户所有信息及权益将全部清除，注销后无法恢复，请慎重考虑。
      </p>
      <div class="mt-24 grid grid-cols-2 gap-12 text-16 font-medium">
        <button type="button" class="h-44 rounded-8 bg-second text-secondary active:opacity-60" onClick={() => close()}>
          取消
        </button>
        <button
          type="button"
          class="h-44 rounded-8 bg-urgent text-white active:opacity-60"
          onClick={() => void remove()}
        >
          确认注销
        </button>
      </div>
    </div>
  );
}
