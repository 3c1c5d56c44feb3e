import { saveToAlbum } from '../platform/album.ts';
import { config } from '../platform/config.ts';
import { checkWeChatInstalled, ensureWeChatRegistered, Wechat } from '../platform/wechat.ts';
import { copyResult } from '../ui/copyResult.ts';
import { showDialogRoute } from '../ui/dialog.tsx';
import { Icon, type IconName } from '../ui/Icon.tsx';
import type { Bytes } from '../ui/media/pictures.ts';
import { loadPosterImage } from '../ui/media/posterImage.ts';
import { useBytesUrl } from '../ui/media/useBytesUrl.ts';
import { PermissionHelper } from '../ui/PermissionHelper.tsx';
import { perform } from '../ui/perform.ts';
import { showModalSheet } from '../ui/sheet.tsx';
import { showToast } from '../ui/toast.tsx';
import { announcementDetailProvider } from './AnnouncementDetailController.ts';
import { drawAnnouncementPoster } from './drawAnnouncementPoster.ts';

interface ShareSheetEntry {
  icon: IconName;
  title: string;
  colour: string;
  run(): Promise<void>;
}

/** Shares the announcement of one page; the poster is drawn once. */
export class AnnouncementSharing {
  private poster: Bytes | null = null;

  constructor(private readonly id: number) {}

  private readonly entries: ShareSheetEntry[] = [
    {
      icon: 'wechat',
      title: '分享给好友',
      colour: '#2AAE67',
      run: () => this.toWeChat((poster) => this.toFriend(poster)),
    },
    {
      icon: 'moments',
      title: '分享到朋友圈',
      colour: '#2AAE67',
      run: () => this.toWeChat((poster) => this.toMoments(poster)),
    },
    { icon: 'link', title: '复制链接', colour: '#056FFA', run: () => this.copyLink() },
    { icon: 'album', title: '生成图片', colour: '#056FFA', run: () => this.showPoster() },
  ];

  showSheet = async (): Promise<void> => {
    const chosen = await showModalSheet<ShareSheetEntry>(
      (close) => <ShareSheet entries={this.entries} close={close} />,
      { label: '分享' },
    );
    await chosen?.run();
  };

  private get title(): string {
    return announcementDetailProvider(this.id).read().data?.detail?.title ?? '';
  }

  private linkOn = (host: string) => `https://${host}/zhaopingonggao/${this.id}.html`;

  private copyLink = () => copyResult(this.linkOn(config.webHost), () => true, '公告链接复制成功');

  private async toWeChat(send: (poster: Bytes) => Promise<boolean>): Promise<void> {
    if (!(await checkWeChatInstalled())) return void showToast('检测到没有安装微信，请确定您已安装了微信');
    const poster = await this.drawnPoster();
    if (!poster) return;
    await ensureWeChatRegistered().catch(() => false);
    if (!(await send(poster).catch(() => false))) showToast('分享失败，请重试');
  }

  private toMoments = (poster: Bytes) => Wechat.shareImage(poster, 'moments', this.title);

  private toFriend(poster: Bytes): Promise<boolean> {
    const departments = announcementDetailProvider(this.id).read().data?.detail?.cat_name ?? [];
    return Wechat.shareMiniProgram({
      username: config.miniProgramAccount,
      path: `pages/publicNew/detailNew/index?hospitaId=${this.id}&version=&catname=${departments.join(',')}`,
      webpageUrl: this.linkOn(config.mobileWebHost),
      title: this.title,
      description: this.title,
      thumbnail: poster,
    });
  }

  private async showPoster(): Promise<void> {
    const poster = await this.drawnPoster();
    if (!poster) return;
    const save = () =>
      saveToAlbum(poster).then(
        () => showToast('图片已保存到相册'),
        () => showToast('保存失败，请稍后再试'),
      );
    void PermissionHelper.ensureAlbumPermission(save);
    await showDialogRoute((close) => <PosterPreviewDialog poster={poster} close={close} />, {
      barrierColour: '#00000080',
      duration: 150,
    });
  }

  /** Nothing when it could not be drawn; why has been told then, and the next attempt begins anew. */
  private async drawnPoster(): Promise<Bytes | null> {
    const draw = async () => {
      const address = await announcementDetailProvider(this.id).holder.miniProgramCodeUrl();
      return drawAnnouncementPoster(this.title, await loadPosterImage(address, true));
    };
    const words = { running: '请稍后..', otherwise: '小程序码获取失败，请稍后重试', tell: showToast };
    this.poster ??= await perform(draw, words);
    return this.poster;
  }
}

const ShareSheet = ({
  entries,
  close,
}: {
  entries: readonly ShareSheetEntry[];
  close: (entry?: ShareSheetEntry) => void;
}) => (
  <>
    <div class="px-10 py-20 grid grid-cols-4">
      {entries.map((entry) => (
        <button
          key={entry.title}
          type="button"
          class="flex flex-col items-center gap-10 text-12 text-secondary active:opacity-40"
          onClick={() => close(entry)}
        >
          <span class="size-50 grid place-items-center rounded-12 bg-chip">
            <Icon name={entry.icon} size={25} color={entry.colour} />
          </span>
          {entry.title}
        </button>
      ))}
    </div>
    <button type="button" class="sheet-row border-t border-second" onClick={() => close()}>
      取消
    </button>
  </>
);

function PosterPreviewDialog({ poster, close }: { poster: Bytes; close: () => void }) {
  const address = useBytesUrl(poster);
  return (
    <div role="dialog" aria-label="公告图片" class="relative p-20">
      {address && <img src={address} alt="公告海报" class="w-285 rounded-12" />}
      <button
        type="button"
        aria-label="关闭"
        class="absolute top-0 right-0 size-44 grid place-items-center rounded-full bg-black/60 text-white active:opacity-60"
        onClick={() => close()}
      >
        <Icon name="close" />
      </button>
    </div>
  );
}
