import { pushSlideUpRoute } from '../../pages/index.ts';
import { Files } from '../../platform/files.ts';
import { ImageCropPage } from '../pages.ts';
import { showToast } from '../toast.tsx';
import { type Bytes, preparePhoto } from './pictures.ts';

/** A picture of the gallery, cut to a square, as PNG; none when the person cancels. */
export async function pickAndCropPicture(open = pushSlideUpRoute): Promise<Bytes | null> {
  const [picked] = await Files.pick({ from: 'gallery' });
  if (!picked) return null;
  try {
    const picture = await preparePhoto(await Files.read(picked.path));
    return await open<Bytes>(<ImageCropPage picture={picture} />);
  } catch {
    showToast('图片无法打开，请换一张');
    return null;
  }
}
