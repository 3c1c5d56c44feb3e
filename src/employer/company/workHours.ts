const LATEST_START = 45;
const END_OF_DAY = 48;

const textOf = (halfHours: number) =>
  `${Math.floor(halfHours / 2)}`.padStart(2, '0') + (halfHours % 2 === 0 ? ':00' : ':30');

/** Every half hour at which work may begin, with those at which it may end on the same day. */
export const workHours: Map<string, readonly string[]> = new Map(
  Array.from({ length: LATEST_START + 1 }, (_, start) => [
    textOf(start),
    Array.from({ length: END_OF_DAY - start }, (_, after) => textOf(start + after + 1)),
  ]),
);
