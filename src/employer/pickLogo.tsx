/*
 * Asks on a bottom sheet where the picture shall come from, and returns what that way yields. Both
 * ways first go through a permission request, then leave their result in the local `logo`.
 */
import { pushPage, pushSlideUpRoute } from '../pages/index.ts';
import { pickAndCropPicture } from '../ui/media/pickPicture.tsx';
import type { Bytes } from '../ui/media/pictures.ts';
import { PermissionHelper } from '../ui/PermissionHelper.tsx';
import { CameraCapturePage } from '../ui/pages.ts';
import { showBottomActionSheet } from '../ui/sheet.tsx';

/** A square picture from the camera or the gallery; null when none was taken. */
export async function pickLogo(): Promise<Bytes | null> {
  // Keeps its null when the sheet is closed without a choice or the permission callback never
  // runs.
  let logo: Bytes | null = null;
  const take = async () => {
    logo = await pushSlideUpRoute<Bytes>(<CameraCapturePage />);
  };
  const pick = async () => {
    logo = await pickAndCropPicture(pushPage);
  };
  // `logo` is read as soon as this wait ends, so the handlers return what the permission request
  // gives them instead of dropping it; a picture that came after the return would be lost.
  await showBottomActionSheet([
    { label: '拍照', onClick: () => PermissionHelper.requestCamera(take) },
    { label: '从相册选取', onClick: () => PermissionHelper.requestGallery(pick) },
  ]);
  return logo;
}
