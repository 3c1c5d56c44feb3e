/** A division code names its province in the first two digits, its city in the next two and its district in the last. */
export const provinceCodeOf = (code: number) => code - (code % 10000);

export const isProvinceCode = (code: number) => code % 10000 === 0;
