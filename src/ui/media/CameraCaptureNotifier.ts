/*
 * Opens one phone camera at a time, takes photos with it and holds what the capture page draws.
 * openCamera lists the cameras, picks one and passes it to startCamera, which publishes the
 * controller in the state only after initialize has finished. A photo goes from takePicture
 * through onPictureTaken into the state, where it stays until dropPhoto.
 */
import {
  CameraController,
  type CameraDescription,
  CameraError,
  type LensDirection,
  listCameras,
} from '../../platform/camera.ts';
import { pageHolder, type Ref, StateHolder, valueCell } from '../../state/index.ts';
import { showCenterToast } from '../toast.tsx';
import { type Bytes, preparePhoto } from './pictures.ts';

/** The phone's cameras, as they were listed last. */
const availableCameraList = valueCell<readonly CameraDescription[]>([], { ofDevice: true });

/**
 * [front, back] gives the back camera, [front] gives the front one, and an empty list gives
 * undefined, which openCamera answers with a toast.
 */
export const backFacingCamera = (cameras: readonly CameraDescription[]): CameraDescription | undefined =>
  cameras.find(({ lensDirection }) => lensDirection === 'back') ?? cameras[0];

interface CameraCaptureState {
  /** None while no camera shows its picture. */
  controller: CameraController | null;
  /** Taken, and now to be cropped. */
  photo: Bytes | null;
}

const NOT_READY = '相机初始化失败';

class CameraCaptureNotifier extends StateHolder<CameraCaptureState> {
  /** Also while the camera still opens, so that it can be let go. */
  private controller: CameraController | null = null;
  private capturing = false;

  constructor(ref: Ref) {
    super(ref, { controller: null, photo: null });
    ref.onDispose(() => this.controller?.dispose());
  }

  async openCamera(wanted?: CameraDescription): Promise<void> {
    // counts is asked again after each wait: once it says no, this run publishes no controller and
    // shows no failure.
    const counts = this.begin('camera');
    try {
      const cameras = await listCameras();
      if (!counts()) return;
      availableCameraList.holder.setState(cameras);
      const camera = wanted ?? backFacingCamera(cameras);
      if (camera) await this.startCamera(camera, counts);
      else showCenterToast('未检测到可用相机');
    } catch (failure) {
      if (counts()) showCenterToast((failure instanceof CameraError && failure.description) || NOT_READY);
    }
  }

  private async startCamera(camera: CameraDescription, counts: () => boolean): Promise<void> {
    const controller = new CameraController(camera);
    // Most phones open one camera at a time.
    this.controller?.dispose();
    // Set before initialize is awaited, so that onDispose and a next startCamera can dispose a
    // camera that is still opening.
    this.controller = controller;
    // The old controller is disposed by now, so the preview has to let go of it before the new one
    // is ready.
    this.updateState((state) => ({ ...state, controller: null }));
    await controller.initialize();
    if (counts()) this.updateState((state) => ({ ...state, controller }));
  }

  async switchLens(): Promise<void> {
    // With no controller, or with any lens but the front one, the front is wanted.
    const wanted: LensDirection = this.controller?.camera.lensDirection === 'front' ? 'back' : 'front';
    const camera = availableCameraList.read().find(({ lensDirection }) => lensDirection === wanted);
    if (this.controller && camera) await this.openCamera(camera);
    else showCenterToast('当前设备不支持切换镜头');
  }

  async takePicture(): Promise<File | null> {
    const { controller } = this;
    if (!controller?.isInitialized) {
      showCenterToast(NOT_READY);
      return null;
    }
    if (this.capturing) return null;
    // Cleared in finally, so a failed shot doesn't block the next one. A call made meanwhile gets
    // null, which onPictureTaken ignores.
    this.capturing = true;
    try {
      return await controller.takePicture();
    } catch (failure) {
      const { code, description } = failure as CameraError;
      showCenterToast(`Error: ${code}\n${description}`);
      return null;
    } finally {
      this.capturing = false;
    }
  }

  /** Shows the photo for cropping; one that can't be read leaves the camera as it was. */
  async onPictureTaken(file: File | null): Promise<void> {
    if (!file) return;
    const photo = await preparePhoto(file).catch(() => null);
    if (photo) this.updateState((state) => ({ ...state, photo }));
  }

  dropPhoto(): void {
    this.updateState((state) => ({ ...state, photo: null }));
  }
}

export const cameraCaptureProvider = pageHolder(
  (ref) => new CameraCaptureNotifier(ref),
  (holder) => holder.openCamera(),
);
