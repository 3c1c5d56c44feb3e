// Without O, l and o, which are taken for others.
const ALPHABET = 'ABCDEFGHIJKLMNPQRSTUVWXYZabcdefghijkmnpqrstuvwxyz0123456789';
const LENGTH = 10;

/** For accounts that are opened with a code: nobody ever sees or needs this password. */
export function generateRandomPassword(): string {
  let password = '';
  while (password.length < LENGTH) {
    const [byte] = crypto.getRandomValues(new Uint8Array(1));
    // Higher numbers would make the first letters more frequent.
    if (byte < 256 - (256 % ALPHABET.length)) password += ALPHABET[byte % ALPHABET.length];
  }
  return password;
}
