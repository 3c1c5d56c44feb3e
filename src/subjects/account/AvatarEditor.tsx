import { useState } from 'preact/hooks';
import { useRoute } from '../../pages/index.ts';
import { CommonTitleBar } from '../../ui/CommonTitleBar.tsx';
import { Icon } from '../../ui/Icon.tsx';
import type { Bytes } from '../../ui/media/pictures.ts';
import { ImageUploader } from '../../ui/media/uploads.ts';
import { useBytesUrl } from '../../ui/media/useBytesUrl.ts';
import { NetworkImage } from '../../ui/NetworkImage.tsx';
import { perform } from '../../ui/perform.ts';
import { ThemedStatusBar } from '../../ui/ThemedStatusBar.tsx';
import { useLeaveGuard } from '../../ui/useLeaveGuard.ts';
import { chooseAvatarPhoto } from './avatarPhoto.tsx';

interface Props {
  avatarUrl: string | null | undefined;
  /** Throws when the picture at the address did not become the person's. */
  onSave: (address: string) => Promise<unknown>;
}

/** The person's picture at full width; a new one counts once it is saved. */
export function AvatarEditor({ avatarUrl, onSave }: Props) {
  const route = useRoute();
  const [photo, setPhoto] = useState<Bytes | null>(null);

  const save = async () => {
    const store = async (chosen: Bytes) => onSave((await ImageUploader.uploadImageBytes(chosen, 'avatar')).url);
    if (photo && (await perform(() => store(photo), { running: '保存中...', done: '保存成功' }))) route.close();
  };
  const choose = async () => {
    const chosen = await chooseAvatarPhoto();
    if (chosen) setPhoto(chosen);
  };
  useLeaveGuard(() => photo !== null, {
    title: '温馨提示：',
    message: '是否保存新上传头像？',
    cancelText: '放弃',
    confirmText: '保存',
    onCancel: () => route.close(),
    onConfirm: (close) => {
      close();
      return save();
    },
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
              disabled={!photo}
              onClick={() => void save()}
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
