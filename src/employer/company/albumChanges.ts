import { useState } from 'preact/hooks';
import { AskerGoneError } from '../../net/index.ts';
import { useHolder, useWatch } from '../../pages/index.ts';
import { Files, type PickOptions } from '../../platform/files.ts';
import { uploadToObjectStorage } from '../../ui/media/uploads.ts';
import { perform } from '../../ui/perform.ts';
import { showCenterToast } from '../../ui/toast.tsx';
import { companyProfileProvider } from './companyProfile.ts';

export const MOST_PHOTOS = 10;

export interface AlbumPhoto {
  /** The address of a stored photo, or the path of one that is still on the phone. */
  image: string;
  /** Of a stored photo. */
  id: number | null;
}

/** The album as it will be: nothing of it reaches the service before `save`. */
export function useAlbumChanges() {
  const holder = useHolder(companyProfileProvider);
  const album = useWatch(companyProfileProvider, ({ data }) => data?.album_list);
  const [removed, setRemoved] = useState<readonly number[]>([]);
  const [added, setAdded] = useState<readonly string[]>([]);
  /** The keys of added photos that are uploaded. */
  const [keys] = useState(() => new Map<string, string>());

  const stored = (album ?? []).map(({ id, img_url }): AlbumPhoto => ({ id, image: img_url ?? '' }));
  const photos = [
    ...stored.filter(({ id }) => id === null || !removed.includes(id)),
    ...added.map((image): AlbumPhoto => ({ id: null, image })),
  ];

  const add = async (from: PickOptions['from']) => {
    const picked = await Files.pick({ from, multiple: from === 'gallery' });
    const free = MOST_PHOTOS - photos.length;
    if (picked.length > free) showCenterToast('最多选择十张图片');
    setAdded([...added, ...picked.slice(0, free).map(({ path }) => path)]);
  };
  const remove = ({ id, image }: AlbumPhoto) => {
    if (id === null) setAdded(added.filter((path) => path !== image));
    else setRemoved([...removed, id]);
  };

  /** What could not be stored stays among the added photos, for another try. */
  const save = async () => {
    const left: string[] = [];
    const change = async () => {
      await holder.deleteAlbumPhotos(removed);
      setRemoved([]);
      const store = async (path: string) => {
        try {
          if (!keys.has(path)) keys.set(path, (await uploadToObjectStorage('companyAlbum', path)).key);
        } catch (failure) {
          if (failure instanceof AskerGoneError) throw failure;
          left.push(path);
        }
      };
      await Promise.all(added.map(store));
      await holder.addAlbumPhotos(added.flatMap((path) => keys.get(path) ?? []));
      keys.clear();
      setAdded(left);
    };
    if (await perform(change, { running: '保存中..' }))
      showCenterToast(left.length > 0 ? `${left.length}张照片未能上传，请重试` : '保存成功');
  };

  return { photos, add, remove, save, isChanged: removed.length > 0 || added.length > 0 };
}
