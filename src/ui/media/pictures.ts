export type Bytes = Uint8Array<ArrayBuffer>;

const MAX_WIDTH = 600;

/** The picture as a person sees it: the engine turns it by the orientation that the photo carries. */
export const decodePicture = (content: Blob): Promise<ImageBitmap> => createImageBitmap(content);

export function newCanvas(width: number, height: number) {
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext('2d');
  if (!context) throw new Error('the engine has no memory left for a drawing');
  return { canvas, context };
}

/** What was drawn, as PNG. */
export async function imageToByteData(canvas: OffscreenCanvas): Promise<Bytes> {
  const content = await canvas.convertToBlob({ type: 'image/png' });
  return new Uint8Array(await content.arrayBuffer());
}

function uploadSize(width: number, height: number): { width: number; height: number } {
  const smaller = Math.min(width, MAX_WIDTH);
  return { width: smaller, height: Math.max(1, Math.trunc(smaller / (width / height))) };
}

/** A photo made ready for the crop page: upright, at most 600 pixels wide, as PNG. */
export async function preparePhoto(content: Blob): Promise<Bytes> {
  const photo = await decodePicture(content);
  try {
    const { width, height } = uploadSize(photo.width, photo.height);
    const { canvas, context } = newCanvas(width, height);
    context.imageSmoothingEnabled = false;
    context.drawImage(photo, 0, 0, width, height);
    return await imageToByteData(canvas);
  } finally {
    photo.close();
  }
}
