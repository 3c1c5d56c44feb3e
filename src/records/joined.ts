/** Facts in one line; what is missing leaves no gap. */
export const joined = (between: string, ...facts: (string | false | null | undefined)[]): string =>
  facts.filter(Boolean).join(between);
