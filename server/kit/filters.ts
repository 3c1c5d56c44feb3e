/** Filters travel as "1,4" or as a list; one that is empty asks for nothing. */
export function codes(value: unknown): number[] {
  const entries = Array.isArray(value) ? value : `${value ?? ''}`.split(',');
  return entries.filter((entry) => entry !== '').map(Number);
}

export const fits = (value: number, asked: number[]) => asked.length === 0 || asked.includes(value);

export const wordsOf = (text: unknown) => `${text ?? ''}`.trim().toLowerCase().split(/\s+/).filter(Boolean);
