export type LensDirection = 'front' | 'back' | 'other';

export interface CameraDescription {
  id: string;
  lensDirection: LensDirection;
}

/** What went wrong; the description is for the person, and may be empty. */
export class CameraError extends Error {
  constructor(
    readonly code: string,
    readonly description: string,
  ) {
    super(`${code} ${description}`);
  }
}

/** The phone's cameras, as the engine gives them; another one can stand in to play what a machine has not. */
export interface CameraSource {
  list(): Promise<CameraDescription[]>;
  open(camera: CameraDescription): Promise<MediaStream>;
}

const DESCRIPTIONS: Record<string, string> = {
  NotAllowedError: '没有使用相机的权限',
  NotReadableError: '相机正被其他应用使用',
};

async function ask(video: MediaTrackConstraints | true): Promise<MediaStream> {
  // Only a page of a secure origin has cameras.
  if (!navigator.mediaDevices) throw new CameraError('NotSupportedError', '');
  try {
    return await navigator.mediaDevices.getUserMedia({ video, audio: false });
  } catch (failure) {
    const { name } = failure as DOMException;
    throw new CameraError(name, DESCRIPTIONS[name] ?? '');
  }
}

const stop = (stream: MediaStream) => {
  for (const track of stream.getTracks()) track.stop();
};

function directionOf(device: MediaDeviceInfo): LensDirection {
  const [facing] = (device as InputDeviceInfo).getCapabilities?.().facingMode ?? [];
  if (facing === 'user' || /front|前/i.test(device.label)) return 'front';
  return facing === 'environment' || /back|rear|后/i.test(device.label) ? 'back' : 'other';
}

const engineCameras: CameraSource = {
  async list() {
    const cameras = async () =>
      ((await navigator.mediaDevices?.enumerateDevices()) ?? []).filter(({ kind }) => kind === 'videoinput');
    let found = await cameras();
    // Before its first use the engine hides what a camera is called and where it looks.
    if (found.some(({ deviceId }) => !deviceId)) {
      stop(await ask(true));
      found = await cameras();
    }
    return found.map((device) => ({ id: device.deviceId, lensDirection: directionOf(device) }));
  },
  open: ({ id }) => ask({ deviceId: { exact: id }, width: { ideal: 1920 }, height: { ideal: 1080 } }),
};

let source = engineCameras;

export function standInCameras(other: CameraSource | null): void {
  source = other ?? engineCameras;
}

export const listCameras = (): Promise<CameraDescription[]> => source.list();

/** One open camera. Whoever makes it disposes of it, also while it still opens. */
export class CameraController {
  /** Shows what the camera sees; a code scanner reads its frames. */
  readonly video = document.createElement('video');
  isInitialized = false;
  private stream: MediaStream | null = null;
  private disposed = false;

  constructor(readonly camera: CameraDescription) {
    this.video.muted = true;
    this.video.playsInline = true;
  }

  get previewSize(): { width: number; height: number } | null {
    return this.isInitialized ? { width: this.video.videoWidth, height: this.video.videoHeight } : null;
  }

  async initialize(): Promise<void> {
    const stream = await source.open(this.camera);
    if (this.disposed) return stop(stream);
    this.stream = stream;
    this.video.srcObject = stream;
    // Fails only when the camera is disposed of before its first frame.
    await this.video.play().catch(() => {});
    this.isInitialized = !this.disposed && this.video.videoWidth > 0;
  }

  /** The frame in sight, as JPEG: upright as the person saw it. */
  async takePicture(): Promise<File> {
    const { previewSize: size } = this;
    if (!size || this.stream?.getVideoTracks()[0]?.readyState !== 'live') throw new CameraError('NotReadableError', '');
    const canvas = new OffscreenCanvas(size.width, size.height);
    canvas.getContext('2d')?.drawImage(this.video, 0, 0);
    const content = await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.95 });
    return new File([content], `${Date.now()}.jpg`, { type: 'image/jpeg' });
  }

  dispose(): void {
    this.disposed = true;
    this.isInitialized = false;
    if (this.stream) stop(this.stream);
    this.video.srcObject = null;
  }
}
