/** An amount as people write it: 19, 9.9, 9.95. */
export const formatYuanAmount = (yuan: number): string => `${Number(yuan.toFixed(2))}`;

export const formatFen = (fen: number): string => formatYuanAmount(fen / 100);
