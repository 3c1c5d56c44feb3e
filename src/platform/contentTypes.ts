/** Of two extensions with one content type the first is the usual one, and the same holds the other way round. */
const TYPES: readonly (readonly [type: string, extension: string])[] = [
  ['application/pdf', 'pdf'],
  ['application/msword', 'doc'],
  ['application/vnd.openxmlformats-officedocument.wordprocessingml.document', 'docx'],
  ['application/vnd.ms-excel', 'xls'],
  ['application/vnd.openxmlformats-officedocument.spreadsheetml.sheet', 'xlsx'],
  ['application/vnd.ms-powerpoint', 'ppt'],
  ['application/vnd.openxmlformats-officedocument.presentationml.presentation', 'pptx'],
  ['text/csv', 'csv'],
  ['text/plain', 'txt'],
  ['application/zip', 'zip'],
  ['application/x-zip-compressed', 'zip'],
  ['application/x-rar-compressed', 'rar'],
  ['application/vnd.rar', 'rar'],
  ['application/x-7z-compressed', '7z'],
  ['image/jpeg', 'jpg'],
  ['image/png', 'png'],
  ['image/gif', 'gif'],
];

/** The extension for the value of a "content-type" header. */
export function extensionFromContentType(value: string | null | undefined): string | null {
  const type = value?.split(';')[0]?.trim().toLowerCase();
  return TYPES.find(([known]) => known === type)?.[1] ?? null;
}

export function contentTypeOf(path: string): string {
  const extension = path.split('.').at(-1)?.toLowerCase();
  const known = extension === 'jpeg' ? 'jpg' : extension;
  return TYPES.find(([, one]) => one === known)?.[0] ?? 'application/octet-stream';
}
