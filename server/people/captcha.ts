/*
 * Runs a sliding puzzle: one request draws a picture with a gap and the piece that fits it, and
 * the next compares where the piece was put. The place is kept in a table under a random id
 * between the two. A fit is answered with a ticket, which sign-in requests hand in later.
 */
import { randomInt, randomUUID } from 'node:crypto';
import { join } from 'node:path';
import { table } from '../http/db.ts';
import { type Endpoints, reply, withoutSignature } from '../http/endpoints.ts';
import { webPage } from '../http/webPage.ts';
import { giveTicket } from './tickets.ts';

const WIDTH = 300;
const HEIGHT = 160;
const PIECE = 60;
/** How far beside its place the piece may lie. */
const TOLERANCE = 6;

/** Where the piece of each open puzzle belongs. */
const puzzles = table(() => new Map<string, { left: number; top: number }>());

/** Hills under a sky, with the piece cut out; it is for people who try the app and keeps no robot away. */
function draw({ left, top }: { left: number; top: number }) {
  const colour = randomInt(360);
  const hill = (lightness: number, base: number) => {
    // Seven points 50 apart run from 0 to 300, the full width, each up to 44 above the base.
    const heights = Array.from({ length: 7 }, (_, i) => `${i * 50},${base - randomInt(45)}`);
    return `<polygon fill="hsl(${colour} 45% ${lightness}%)" points="0,${HEIGHT} ${heights.join(' ')} ${WIDTH},${HEIGHT}"/>`;
  };
  // The random parts are fixed in this one string, which both drawings use. Calling hill again for
  // the piece would give it other hills than the gap.
  const scene = `<rect width="${WIDTH}" height="${HEIGHT}" fill="hsl(${colour} 60% 82%)"/>
    <circle cx="${randomInt(30, 270)}" cy="${randomInt(20, 50)}" r="16" fill="hsl(${(colour + 180) % 360} 90% 75%)"/>
    ${hill(65, 95)}${hill(50, 125)}${hill(35, 155)}`;
  // The tag is left open, so that each use can add its own fill and stroke. The inset of 1 keeps
  // the piece's stroke of 2 inside its 60 by 60 view.
  const outline = `<rect x="${left + 1}" y="${top + 1}" width="${PIECE - 2}" height="${PIECE - 2}" rx="10"`;
  const svg = (viewBox: string, width: number, height: number, content: string) =>
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${viewBox}" width="${width}" height="${height}">${content}</svg>`;
  return {
    scene: svg(
      `0 0 ${WIDTH} ${HEIGHT}`,
      WIDTH,
      HEIGHT,
      `${scene}${outline} fill="rgb(0 0 0 / 0.5)" stroke="white" stroke-width="1.5"/>`,
    ),
    piece: svg(
      `${left} ${top} ${PIECE} ${PIECE}`,
      PIECE,
      PIECE,
      `<clipPath id="cut">${outline}/></clipPath><g clip-path="url(#cut)">${scene}</g>${outline} fill="none" stroke="white" stroke-width="2"/>`,
    ),
  };
}

export const captcha: Endpoints = {
  'GET /web/app-captcha.html': webPage(join(import.meta.dirname, 'captcha.html')),

  'GET /web/app-captcha/puzzle': withoutSignature(({ db }) => {
    const id = randomUUID();
    // randomInt leaves out its upper bound: left is 80 to 239 and top 10 to 89, so the piece stays
    // within the picture.
    const place = { left: randomInt(80, WIDTH - PIECE), top: randomInt(10, HEIGHT - PIECE - 10) };
    puzzles(db).set(id, place);
    return reply({ id, top: place.top, ...draw(place) });
  }),

  'GET /web/app-captcha/check': withoutSignature(({ db, query }) => {
    const place = puzzles(db).get(query.id ?? '');
    // Removed before the comparison, so a puzzle has one try, right or wrong.
    puzzles(db).delete(query.id ?? '');
    // With left at 120, anything from 114 to 126 fits. A missing or unreadable number becomes NaN,
    // which fails the comparison.
    const fits = place && Math.abs(place.left - Number(query.left)) <= TOLERANCE;
    return reply(fits ? { ret: 0, ...giveTicket(db) } : { ret: 1 });
  }),
};
