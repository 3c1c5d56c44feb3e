import { saveToAlbum } from '../platform/album.ts';
import { canLaunch, launch } from '../platform/launcher.ts';
import { checkWeChatInstalled } from '../platform/wechat.ts';
import { confirmed, showDialogRoute } from '../ui/dialog.tsx';
import { Icon } from '../ui/Icon.tsx';
import { fetchPicture } from '../ui/media/posterImage.ts';
import { NetworkImage } from '../ui/NetworkImage.tsx';
import { useOneAtATime } from '../ui/oneAtATime.ts';
import { PermissionHelper } from '../ui/PermissionHelper.tsx';
import { showToast } from '../ui/toast.tsx';
import type { AnnouncementDetailData } from './records.ts';

interface Group {
  name: string;
  /** The picture of the code that leads into the group. */
  code: string | null;
}

/** Each place has a group of its own. */
const groupOf = ({ detail, wx_qun }: AnnouncementDetailData): Group => ({
  name: `${detail?.province_name ?? ''}-${detail?.city_name ?? ''}医护交流群`,
  code: wx_qun,
});

export function MedicalStaffGroupCard({ data }: { data: AnnouncementDetailData }) {
  const group = groupOf(data);
  const open = () =>
    void showDialogRoute((close) => <MedicalStaffGroupDialog group={group} close={close} />, {
      barrierColour: '#00000080',
      duration: 150,
    });
  return (
    <section class="mx-10 mt-10 px-10 py-16 flex items-center gap-10 rounded-8 bg-surface">
      <span class="size-52 shrink-0 grid place-items-center rounded-12 bg-[#07c160]/12 text-[#07a350]">
        <Icon name="users" size={28} />
      </span>
      <span class="flex-1 min-w-0">
        <span class="block truncate text-14 font-semibold">{group.name}</span>
        <span class="mt-6 block text-12 text-tertiary">分享报考经验，助您顺利上岸！</span>
      </span>
      <button
        type="button"
        class="thumb shrink-0 min-w-76 h-28 px-8 rounded-full bg-urgent/8 text-12 font-semibold text-red active:opacity-60"
        onClick={open}
      >
        + 加入群聊
      </button>
    </section>
  );
}

function MedicalStaffGroupDialog({ group, close }: { group: Group; close: () => void }) {
  const [save, isSaving] = useOneAtATime(() => saveGroupQrCode(group.code));
  return (
    <div
      role="dialog"
      aria-label="扫码进医护交流群"
      class="relative w-275 p-20 flex flex-col items-center rounded-12 bg-surface text-primary text-center overflow-y-auto"
    >
      <button
        type="button"
        aria-label="关闭"
        class="absolute top-0 right-0 size-44 grid place-items-center text-tertiary active:opacity-40"
        onClick={() => close()}
      >
        <Icon name="close" />
      </button>
      <h2 class="mt-8 text-20 font-semibold text-urgent">扫码进医护交流群</h2>
      <p class="text-12 leading-[2] text-secondary">点击保存下方二维码，打开微信扫码进群</p>
      {group.code && <NetworkImage src={group.code} alt="群聊二维码" class="my-10 size-200 rounded-8 bg-white" />}
      <p class="w-full truncate text-16 font-semibold">{group.name}</p>
      <button
        type="button"
        aria-busy={isSaving || undefined}
        class="mt-14 w-full min-h-44 rounded-8 bg-brand text-14 font-semibold text-on-brand active:opacity-80"
        onClick={() => save()}
      >
        点击保存二维码加入群聊
      </button>
    </div>
  );
}

const saveGroupQrCode = (code: string | null): Promise<void> =>
  PermissionHelper.requestGallery(async () => {
    if (!code) return void showToast('暂时没有群聊二维码，请稍后再试');
    try {
      const picture = await fetchPicture(code);
      await saveToAlbum(new Uint8Array(await picture.arrayBuffer()));
    } catch (failure) {
      console.log(`[group] the code was not saved: ${failure}`);
      return void showToast('保存失败，请稍后再试');
    }
    void showQrSavedHint();
  });

async function showQrSavedHint(): Promise<void> {
  const hint = {
    title: '提示',
    message: '二维码已保存到相册。请打开微信扫一扫，选择相册的群聊二维码，扫描加入群聊',
    cancelText: undefined,
    confirmText: '好的',
  };
  if (await confirmed(hint)) await openWeChatScanner();
}

const SCANNER = 'weixin://scan';

async function openWeChatScanner(): Promise<void> {
  if (!(await checkWeChatInstalled())) showToast('检测到没有安装微信，请确定您已安装了微信');
  else if (!(await canLaunch(SCANNER)) || !(await launch(SCANNER))) showToast('拉起微信扫一扫失败，请重试');
}
