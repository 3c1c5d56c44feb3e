import { toBase64 } from './bytes.ts';
import { callHost, standInByDefault } from './host.ts';

/** Puts a picture among the phone's own; ask for the permission first. */
export async function saveToAlbum(picture: Uint8Array): Promise<void> {
  const saved = await callHost<boolean>('album', 'saveImage', { image: toBase64(picture), quality: 100 }, 0);
  if (saved === false) throw new Error('保存失败，请稍后再试');
}

/** In a browser: how many pictures were saved, and whether the next ones will be. */
export const albumInBrowser = { saved: 0, works: true };

standInByDefault('album', {
  saveImage: () => {
    if (albumInBrowser.works) albumInBrowser.saved++;
    return albumInBrowser.works;
  },
});
