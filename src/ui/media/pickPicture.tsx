import { pushSlideUpRoute } from '../../pages/index.ts';
import { Files } from '../../platform/files.ts';
import { ImageCropPage } from '../pages.ts';
import { type Bytes, preparePhoto } from './pictures.ts';

/** A picture of the gallery, cut to a square, as PNG; none when the person cancels or the file is no picture. */
export async function pickAndCropPicture(open = pushSlideUpRoute): Promise<Bytes | null> {
  const [picked] = await Files.pick({ from: 'gallery' });
  const picture = picked && (await preparePhoto(await Files.read(picked.path)).catch(() => null));
  return picture ? open<Bytes>(<ImageCropPage picture={picture} />) : null;
}
