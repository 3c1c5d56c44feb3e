import qrcode from 'qrcode-generator';
import { CDN_URL } from '../http/settings.ts';

/** The address of a square picture with a short text, for avatars and logos of seeded data. */
export const drawnPicture = (text: string) => `${CDN_URL}drawn/${encodeURIComponent(text)}.svg`;

/** The address of a code that leads a scanner to the text. */
export const codePicture = (text: string) => `${CDN_URL}code/${encodeURIComponent(text)}`;

/** A code that a scanner reads, as SVG that fits any place. */
export function drawCode(text: string): string {
  const code = qrcode(0, 'M');
  code.addData(text, 'Byte');
  code.make();
  return code.createSvgTag(8);
}
