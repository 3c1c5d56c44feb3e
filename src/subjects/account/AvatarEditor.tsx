import { useState } from 'preact/hooks';
import { errorText, toApiError } from '../../net/index.ts';
import { useBackGuard, useRoute } from '../../pages/index.ts';
import { CommonTitleBar } from '../../ui/CommonTitleBar.tsx';
import { showAppDialog } from '../../ui/dialog.tsx';
import { Icon } from '../../ui/Icon.tsx';
import type { Bytes } from '../../ui/media/pictures.ts';
import { storePicture } from '../../ui/media/uploads.ts';
import { useBytesUrl } from '../../ui/media/useBytesUrl.ts';
import { NetworkImage } from '../../ui/NetworkImage.tsx';
import { useOneAtATime } from '../../ui/oneAtATime.ts';
import { ThemedStatusBar } from '../../ui/ThemedStatusBar.tsx';
import { showCenterToast, showLoadingText } from '../../ui/toast.tsx';
import { chooseAvatarPhoto } from './avatarPhoto.tsx';

type Save = (address: string) => Promise<unknown>;

/** True when the photo is stored and everybody sees it; otherwise the person has been told why not. */
async function store(photo: Bytes, save: Save): Promise<boolean> {
  const close = showLoadingText('保存中...');
  try {
    const address = await storePicture(photo, 'avatar');
    if (!address) return false;
    await save(address);
    showCenterToast('保存成功');
    return true;
  } catch (failure) {
    showCenterToast(errorText(toApiError(failure)));
    return false;
  } finally {
    close();
  }
}

interface Props {
  avatarUrl: string | null | undefined;
  /** Throws when the picture at the address did not become the person's. */
  onSave: Save;
}

/** The person's picture at full width; a new one counts once it is saved. */
export function AvatarEditor({ avatarUrl, onSave }: Props) {
  const route = useRoute();
  const [photo, setPhoto] = useState<Bytes | null>(null);

  const [save, saving] = useOneAtATime(async () => {
    if (photo && (await store(photo, onSave))) route.close();
  });
  const choose = async () => {
    const chosen = await chooseAvatarPhoto();
    if (chosen) setPhoto(chosen);
  };
  useBackGuard(() => {
    if (!photo) return true;
    void showAppDialog({
      title: '温馨提示：',
      message: '是否保存新上传头像？',
      cancelText: '放弃',
      confirmText: '保存',
      onCancel: () => route.close(),
      onConfirm: async (close) => {
        if (!(await store(photo, onSave))) return;
        close();
        route.close();
      },
    });
    return false;
  });

  return (
    <ThemedStatusBar light>
      <main class="h-full flex flex-col pb-safe bg-black text-white">
        <CommonTitleBar
          title="个人头像"
          withStatusBarPadding
          showDivider={false}
          backgroundColor="transparent"
          trailing={
            <button
              type="button"
              class="h-56 px-15 text-16 font-bold disabled:text-[#8a8f97]"
              disabled={!photo || saving}
              onClick={save}
            >
              保存
            </button>
          }
        />
        <div class="flex-1 min-h-0 flex items-center justify-center">
          {photo ? (
            <NewPhoto photo={photo} />
          ) : (
            <NetworkImage
              src={avatarUrl}
              alt="当前头像"
              class="w-full max-h-full aspect-square"
              placeholder={<NoPhoto />}
            />
          )}
        </div>
        <div class="shrink-0 py-30 flex justify-center">
          <button
            type="button"
            class="h-44 px-30 rounded-22 border border-white text-16 active:opacity-60"
            onClick={() => void choose()}
          >
            更换头像
          </button>
        </div>
      </main>
    </ThemedStatusBar>
  );
}

function NewPhoto({ photo }: { photo: Bytes }) {
  const url = useBytesUrl(photo);
  return <img src={url} alt="新头像" class="w-full max-h-full aspect-square object-cover" />;
}

const NoPhoto = () => (
  <div class="size-full grid place-items-center bg-[#1e2023] text-[#5a5f66]">
    <Icon name="avatar" size={160} strokeWidth={1} />
  </div>
);
