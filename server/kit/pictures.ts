import { readFile } from 'node:fs/promises';
import qrcode from 'qrcode-generator';
import { type Endpoints, reply, withoutSignature } from '../http/endpoints.ts';
import { CDN_URL } from '../http/settings.ts';

const COLOURS = ['#2f6fde', '#0f8f7e', '#b4572f', '#7a55c7', '#a63d64', '#4c6b1f'];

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

const drawing = (svg: string) => reply(svg, { headers: { 'content-type': 'image/svg+xml' } });

const hills = new URL('../../src/settings/mine/hills.svg', import.meta.url);

export const pictures: Endpoints = {
  'GET /cdn/assets/images/appbar-bg.webp': withoutSignature(async () => drawing(await readFile(hills, 'utf8'))),

  'GET /cdn/code/:text': withoutSignature(({ params }) => drawing(drawCode(params.text ?? ''))),

  'GET /cdn/drawn/:name': withoutSignature(({ params }) => {
    const text = (params.name ?? '').replace(/\.svg$/, '').replace(/[<&]/g, '');
    const colour = COLOURS[[...text].reduce((sum, letter) => sum + (letter.codePointAt(0) ?? 0), 0) % COLOURS.length];
    const size = Math.min(84, Math.floor(150 / Math.max(text.length, 1)));
    return drawing(
      `<svg xmlns="http://www.w3.org/2000/svg" width="200" height="200" viewBox="0 0 200 200">
  <rect width="200" height="200" fill="${colour}"/>
  <text x="100" y="104" fill="#fff" font-family="sans-serif" font-size="${size}" text-anchor="middle" dominant-baseline="middle">${text}</text>
</svg>`,
    );
  }),
};
