import { type CameraSource, standInCameras } from '../platform/camera.ts';

/** Looks at the window that the person chooses: there the code stands when phone and web page are on one machine. */
const screen: CameraSource = {
  list: async () => [{ id: 'screen', lensDirection: 'back' }],
  open: () => navigator.mediaDevices.getDisplayMedia({ video: true }),
};

export async function lendScreen(): Promise<void> {
  const { mediaDevices } = navigator;
  if (!mediaDevices || !('getDisplayMedia' in mediaDevices)) return;
  const hasCamera = (await mediaDevices.enumerateDevices()).some(({ kind }) => kind === 'videoinput');
  if (!hasCamera) standInCameras(screen);
}
