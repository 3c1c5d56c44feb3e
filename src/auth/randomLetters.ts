// Without O, l and o, which are taken for others.
const ALPHABET = 'ABCDEFGHIJKLMNPQRSTUVWXYZabcdefghijkmnpqrstuvwxyz0123456789';

/** Letters and digits that nobody can foresee. */
export function randomLetters(length: number): string {
  let letters = '';
  while (letters.length < length) {
    const [byte = 0] = crypto.getRandomValues(new Uint8Array(1));
    // Higher numbers would make the first letters more frequent.
    if (byte < 256 - (256 % ALPHABET.length)) letters += ALPHABET[byte % ALPHABET.length];
  }
  return letters;
}
