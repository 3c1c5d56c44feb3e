/**
 * Finds a file extension from a name, a URL or the first bytes of the content. Names and URLs go
 * through one lookup in the shared set, so an extension that is not listed there gives null.
 * Sniffing skips the set: it tests the leading signature, then looks for marks inside zip and
 * office containers.
 */
const SUPPORTED = new Set(
  'pdf doc docx xls xlsx csv ppt pptx zip rar 7z ofd wps et dps rtf ceb jpg jpeg png gif txt'.split(' '),
);

/** The extension of a name, when it is one that the phone can show. */
export function supportedFileExtension(name: string | null | undefined): string | null {
  if (!name?.includes('.')) return null;
  const extension = name.slice(name.lastIndexOf('.') + 1).toLowerCase();
  return SUPPORTED.has(extension) ? extension : null;
}

/**
 * Query and fragment are cut before the last path segment is taken, so a slash in them does no
 * harm: `/cv/CV.PDF?sig=a/b` gives `CV.PDF`, then `pdf`.
 */
export const fileExtensionFromUrl = (url: string | null | undefined): string | null =>
  supportedFileExtension(url?.split(/[#?]/)[0]?.split('/').at(-1));

export const ensureFileExtension = (name: string, extension: string): string =>
  name.toLowerCase().endsWith(`.${extension}`) ? name : `${name}.${extension}`;

const officeCompoundSignature = [0xd0, 0xcf, 0x11, 0xe0, 0xa1, 0xb1, 0x1a, 0xe1];
const ascii = (text: string) => [...text].map((letter) => letter.charCodeAt(0));

const startsWith = (bytes: Uint8Array, pattern: number[]) => pattern.every((byte, i) => bytes[i] === byte);

function containsByteSequence(bytes: Uint8Array, pattern: number[], limit: number): boolean {
  // A match must end within the limit. A pattern longer than the bytes makes this negative, and
  // the loop never runs.
  const last = Math.min(bytes.length, limit) - pattern.length;
  for (let start = 0; start <= last; start++) {
    if (pattern.every((byte, i) => bytes[start + i] === byte)) return true;
  }
  return false;
}

/** What a file is by its first bytes, for a server that names no type. */
export function sniffFileExtension(bytes: Uint8Array): string | null {
  if (bytes.length < 8) return null;
  const firstFound = (marks: [text: string, extension: string][], limit: number) =>
    marks.find(([text]) => containsByteSequence(bytes, ascii(text), limit))?.[1];
  if (startsWith(bytes, ascii('%PDF'))) return 'pdf';
  if (startsWith(bytes, ascii('PK'))) {
    const marks: [string, string][] = [
      ['word/', 'docx'],
      ['xl/', 'xlsx'],
      ['ppt/', 'pptx'],
    ];
    // The order of the marks decides, not their place in the bytes; without a mark it stays a
    // plain zip.
    return firstFound(marks, 4096) ?? 'zip';
  }
  if (startsWith(bytes, officeCompoundSignature)) {
    const marks: [string, string][] = [
      ['Workbook', 'xls'],
      ['WordDocu', 'doc'],
      ['PowerP', 'ppt'],
    ];
    return firstFound(marks, 65_536) ?? 'xls';
  }
  if (startsWith(bytes, ascii('Rar!'))) return 'rar';
  if (startsWith(bytes, [0x37, 0x7a, 0xbc, 0xaf])) return '7z';
  return null;
}
