/** By the engine itself. It has no digest on a page without a secure origin, where a library takes its place. */
export async function sha1Hex(text: string): Promise<string> {
  const bytes = new TextEncoder().encode(text);
  const digest = crypto.subtle
    ? new Uint8Array(await crypto.subtle.digest('SHA-1', bytes))
    : (await import('@noble/hashes/legacy.js')).sha1(bytes);
  return Array.from(digest, (byte) => byte.toString(16).padStart(2, '0')).join('');
}
