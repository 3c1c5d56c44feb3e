/** One picture of a report; without an address it isn't stored yet. */
export interface ReportEvidenceImage {
  readonly path: string;
  readonly url: string | null;
}

export const MOST_PICTURES = 5;

/**
 * Stores what has no address yet, one picture after the other: a weak network carries one at a time. A picture that
 * fails or takes too long stays without, and the others go on.
 */
export async function uploadPending(
  images: readonly ReportEvidenceImage[],
  upload: (path: string) => Promise<string | null>,
  onStored: (path: string, url: string) => void,
  isWanted: () => boolean,
): Promise<void> {
  for (const { path } of images.filter(({ url }) => url === null)) {
    const url = await upload(path);
    if (!isWanted()) return;
    if (url) onStored(path, url);
  }
}
