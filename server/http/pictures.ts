/*
 * Answers picture requests under "/cdn" with SVG, either read from disk or drawn on the spot. Each
 * goes out through `drawing`, which names the type itself, so the ending in the path doesn't
 * matter.
 */
import { readFile } from 'node:fs/promises';
import { drawCode } from '../kit/pictures.ts';
import { type Endpoints, reply, withoutSignature } from './endpoints.ts';

const COLOURS = ['#2f6fde', '#0f8f7e', '#b4572f', '#7a55c7', '#a63d64', '#4c6b1f'];

const drawing = (svg: string) => reply(svg, { headers: { 'content-type': 'image/svg+xml' } });

const hills = new URL('../../src/settings/mine/hills.svg', import.meta.url);

export const pictures: Endpoints = {
  'GET /cdn/assets/images/appbar-bg.webp': withoutSignature(async () => drawing(await readFile(hills, 'utf8'))),

  'GET /cdn/code/:text': withoutSignature(({ params }) => drawing(drawCode(params.text ?? ''))),

  'GET /cdn/drawn/:name': withoutSignature(({ params }) => {
    // A "<" or "&" left in the name would be read as markup and break the SVG.
    const text = (params.name ?? '').replace(/\.svg$/, '').replace(/[<&]/g, '');
    // The same name gets the same colour each time: "A" is 65, and 65 % 6 picks index 5.
    const colour = COLOURS[[...text].reduce((sum, letter) => sum + (letter.codePointAt(0) ?? 0), 0) % COLOURS.length];
    // One letter gets 84, three get 50. `Math.max` keeps an empty name from dividing by zero.
    const size = Math.min(84, Math.floor(150 / Math.max(text.length, 1)));
    return drawing(
      `<svg xmlns="http://www.w3.org/2000/svg" width="200" height="200" viewBox="0 0 200 200">
  <rect width="200" height="200" fill="${colour}"/>
  <text x="100" y="104" fill="#fff" font-family="sans-serif" font-size="${size}" text-anchor="middle" dominant-baseline="middle">${text}</text>
</svg>`,
    );
  }),
};
