/*
 * Draws simple portraits as SVG, put together from a few shared hair shapes and colours. A
 * request's file name is cut down to a kind and a number, which pick an entry from the table of
 * faces, and the entry's paths and colours are filled into one template. A name without a face
 * ends in a 404.
 */
import { type Endpoints, refuse, reply, withoutSignature } from '../http/endpoints.ts';

const SKIN = '#ffd9bf';

/**
 * Colours and hair paths of one portrait. The paths are in the template's 200 by 200 coordinates,
 * so a new shape must fit the head centred at 100, 96.
 */
interface Face {
  ground: string;
  hair: string;
  /** Behind the head, and over the forehead. */
  back: string;
  front: string;
  coat: string;
}

const long = 'M58 92c-8 34-10 52-8 66h100c2-14 0-32-8-66-2-52-82-52-84 0Z';
const bun = 'M100 22a17 17 0 1 0 .1 0ZM60 96c-6-58 86-58 80 0l-6 18H66Z';
const bob = 'M56 92c-4 22-4 34 2 46h84c6-12 6-24 2-46-4-54-84-54-88 0Z';
const short = 'M62 90c-6-50 82-50 76 0l-4 16H66Z';

const parted = 'M66 92c2-20 10-28 22-34 10 14 30 20 46 20 2 6 1 10 0 14-2-36-18-46-34-46S68 56 66 92Z';
const fringe = 'M66 90c0-8 2-14 4-18 20 4 42 4 60 0 2 4 4 10 4 18 2-34-14-46-34-46S64 56 66 90Z';
const swept = 'M64 90c2-14 6-22 12-26 16 8 40 6 56-4 4 8 5 18 4 30 8-40-8-56-36-56S60 54 64 90Z';

/**
 * The place in a list is the number in the name, so a change of order gives people another face. A
 * fifth entry would also need a wider pattern in drawDefaultAvatar.
 */
const faces: Record<string, Face[]> = {
  female: [
    { ground: '#cfe3ff', hair: '#4a3429', back: long, front: parted, coat: '#ffffff' },
    { ground: '#ffe0d6', hair: '#2f2a33', back: bun, front: parted, coat: '#62b5f0' },
    { ground: '#d8f1e6', hair: '#6b4a38', back: bob, front: fringe, coat: '#ffffff' },
    { ground: '#e8e0fb', hair: '#8a5a3c', back: long, front: fringe, coat: '#f08fa6' },
  ],
  male: [
    { ground: '#cfe3ff', hair: '#2f2a33', back: short, front: swept, coat: '#ffffff' },
    { ground: '#d8f1e6', hair: '#4a3429', back: short, front: parted, coat: '#4b93f7' },
    { ground: '#ffeccb', hair: '#6b4a38', back: short, front: fringe, coat: '#ffffff' },
    { ground: '#e3e6ee', hair: '#7d8088', back: short, front: swept, coat: '#3f9c8a' },
  ],
};

/** One of the faces that people can take in place of a photo; `name` is as in "female1". */
function drawDefaultAvatar(name: string): string | null {
  // "female3" gives "female" and "3", hence index 2. Without a match both parts are empty, no list
  // is found and the result is null.
  const [, kind = '', number = ''] = /^(female|male)([1-4])$/.exec(name) ?? [];
  const face = faces[kind]?.[Number(number) - 1];
  if (!face) return null;
  const { ground, hair, back, front, coat } = face;
  // SVG paints in order: the back hair must come before the head and the front hair after it, or
  // the face would be hidden or bald.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="200" height="200" viewBox="0 0 200 200">
  <rect width="200" height="200" fill="${ground}"/>
  <path d="${back}" fill="${hair}"/>
  <path d="M24 200c2-38 26-50 58-58h36c32 8 56 20 58 58Z" fill="${coat}"/>
  <path d="M86 124h28v26q-14 14-28 0Z" fill="#f3bd98"/>
  <path d="m78 144 22 30 22-30" fill="none" stroke="#0002" stroke-width="3"/>
  <ellipse cx="100" cy="96" rx="34" ry="39" fill="${SKIN}"/>
  <path d="${front}" fill="${hair}"/>
  <g fill="none" stroke="#4a3429" stroke-width="4" stroke-linecap="round">
    <path d="M87 97v3M113 97v3" stroke-width="5.5"/>
    <path d="M90 115q10 9 20 0"/>
  </g>
</svg>`;
}

export const defaultAvatars: Endpoints = {
  'GET /cdn/assets/mini_program/avatars/:name': withoutSignature(({ params }) => {
    // "default-female1.png" becomes "female1"; the bare name works as well.
    const drawing = drawDefaultAvatar((params.name ?? '').replace(/^default-|\.png$/g, ''));
    if (!drawing) throw refuse(404, '图片不存在');
    // The content is SVG even where the requested name ends in .png, so the type has to be stated.
    return reply(drawing, { headers: { 'content-type': 'image/svg+xml' } });
  }),
};
