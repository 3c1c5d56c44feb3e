import { CameraController, CameraError, listCameras } from '../platform/camera.ts';
import { type CodeReader, openCodeReader } from '../platform/codeReader.ts';
import { pause } from '../platform/host.ts';
import { backFacingCamera } from '../ui/media/CameraCaptureNotifier.ts';

interface Size {
  width: number;
  height: number;
}

/** How wide the place for the code is, as a part of the page. */
const WINDOW = 0.7;
/** Between two looks at the camera's picture. */
const PAUSE = 250;
/** Enough for the largest code that is shown to the app, and read within a moment on a slow phone. */
const MOST_PIXELS = 640;

/** The square in the middle of the page in which a code counts. */
export function scanWindowOf({ width, height }: Size) {
  const side = width * WINDOW;
  return { left: (width - side) / 2, top: (height - side) / 2, width: side, height: side };
}

/** The same square in the camera's picture, which covers the page and is cut where it is larger. */
function windowInPicture(page: Size, picture: Size) {
  const scale = Math.max(page.width / picture.width, page.height / picture.height);
  const side = (page.width * WINDOW) / scale;
  return { left: (picture.width - side) / 2, top: (picture.height - side) / 2, side };
}

/** Looks through the back camera until it has read one code, or is stopped. */
export class CodeScanner {
  private camera: CameraController | null = null;
  private stopped = false;

  /** Null when there is no camera, or the scanner was stopped meanwhile. Throws what the phone refuses with. */
  async open(): Promise<CameraController | null> {
    const found = backFacingCamera(await listCameras());
    if (!found || this.stopped) return null;
    this.camera = new CameraController(found);
    await this.camera.initialize();
    if (!this.stopped && !this.camera.isInitialized) throw new CameraError('NotReadableError', '');
    return this.stopped ? null : this.camera;
  }

  async read(page: () => Size): Promise<string | null> {
    const reader = await openCodeReader();
    while (!this.stopped) {
      const text = await this.look(reader, page());
      if (text) return this.stopped ? null : text;
      await pause(PAUSE);
    }
    return null;
  }

  private async look(reader: CodeReader, page: Size): Promise<string | null> {
    const picture = this.camera?.previewSize;
    if (!this.camera || !picture || !page.width) return null;
    const { left, top, side } = windowInPicture(page, picture);
    const size = Math.round(Math.min(side, MOST_PIXELS));
    const seen = new OffscreenCanvas(size, size);
    seen
      .getContext('2d', { willReadFrequently: true })
      ?.drawImage(this.camera.video, left, top, side, side, 0, 0, size, size);
    return reader(seen);
  }

  stop(): void {
    this.stopped = true;
    this.camera?.dispose();
  }
}
