import type { useRoute } from '../pages/index.ts';
import { PermissionHelper } from '../ui/PermissionHelper.tsx';

/** The file picker opens once the phone's photos may be read; a refusal ends the upload with the question's own text. */
export const startDeviceAttachmentUpload = (pickAndUpload: () => unknown): Promise<void> =>
  PermissionHelper.ensureAlbumPermission(pickAndUpload);

/** Leaves time to read that the upload went well. Whoever left the page meanwhile loses no other one. */
export function closeUploadPageAfterUpload(page: Pick<ReturnType<typeof useRoute>, 'close'>): void {
  setTimeout(() => page.close(), 600);
}
