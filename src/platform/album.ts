import { toBase64 } from './bytes.ts';
import { callHost, standInByDefault } from './host.ts';
import { saveFromBrowser } from './share.ts';

/** Puts a picture among the phone's own; ask for the permission first. */
export async function saveToAlbum(picture: Uint8Array): Promise<void> {
  const saved = await callHost<boolean>('album', 'saveImage', { image: toBase64(picture), quality: 100 }, 0);
  if (saved === false) throw new Error('保存失败，请稍后再试');
}

standInByDefault('album', {
  saveImage: (args) => {
    saveFromBrowser(`data:image/png;base64,${(args as { image: string }).image}`, '岚岫通.png');
    return true;
  },
});
