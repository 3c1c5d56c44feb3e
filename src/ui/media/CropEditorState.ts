import { printReal } from '../../records/index.ts';
import { type Bytes, imageToByteData, newCanvas } from './pictures.ts';

const TURN = 2 * Math.PI;
const turned = (angle: number) => ((angle % TURN) + TURN) % TURN;

/** Where the person has put the picture, seen from where it first lay. */
export class CropTransform {
  constructor(
    readonly x = 0,
    readonly y = 0,
    readonly angle = 0,
    readonly scale = 1,
  ) {}

  add({ x, y, angle, scale }: CropTransform): CropTransform {
    return new CropTransform(this.x + x, this.y + y, turned(this.angle + angle), this.scale * scale);
  }

  subtract({ x, y, angle, scale }: CropTransform): CropTransform {
    return new CropTransform(this.x - x, this.y - y, turned(this.angle - angle), scale / this.scale);
  }

  toString(): string {
    const [x, y, angle, scale] = [this.x, this.y, this.angle, this.scale].map(printReal);
    return `{x: ${x}, y: ${y}, angle: ${angle}, scale: ${scale}}`;
  }
}

export interface Size {
  width: number;
  height: number;
}

interface Point {
  x: number;
  y: number;
}

/** The side of the square that is cut out, and the smallest scale at which the picture covers it. */
interface CropFit {
  side: number;
  scale: number;
}

export function cropFit(picture: Size, area: Size): CropFit {
  const side = Math.min(area.width, area.height);
  return { side, scale: Math.max(side / picture.width, side / picture.height) };
}

const MIN_SCALE = 0.1;
const MAX_SCALE = 10;

/** Keeps a picture over the square that is cut out of it, however it is moved. */
export class CropEditorState {
  transform = new CropTransform();
  picture: ImageBitmap | null = null;
  area: Size = { width: 0, height: 0 };

  constructor(private readonly onChange: () => void = () => {}) {}

  place({ x, y, angle, scale }: CropTransform): void {
    this.transform = new CropTransform(x, y, angle, Math.min(Math.max(scale, MIN_SCALE), MAX_SCALE));
    this.onChange();
  }

  /** Applies a change, and takes back as much of it as would leave a part of the square empty. */
  settleTransform(change: CropTransform): void {
    const before = this.transform;
    const after = before.add(change);
    this.place(after);
    if (!this.picture || this.imageCoversCrop()) return;
    if (change.x === 0 && change.y === 0) {
      const { scale } = this.transform;
      this.place(this.transform.add(new CropTransform(0, 0, 0, this.minimumCoveringScale() / scale)));
    } else if (after.angle === 0) {
      this.place(this.transform.add(new CropTransform(...this.wayBack())));
    } else {
      this.place(this.transform.add(new CropTransform(before.x - after.x, before.y - after.y)));
    }
  }

  /** Seen from the middle of the square, to which the picture's own middle is moved by the transform. */
  imageCoversCrop(scale = this.transform.scale): boolean {
    const { x, y, angle } = this.transform;
    const { width, height } = this.fitted(scale);
    const cos = Math.cos(angle);
    const sin = Math.sin(angle);
    return this.cropCorners().every((corner) => {
      const across = (corner.x - x) * cos + (corner.y - y) * sin;
      const down = (corner.y - y) * cos - (corner.x - x) * sin;
      return across >= -width / 2 && across < width / 2 && down >= -height / 2 && down < height / 2;
    });
  }

  minimumCoveringScale(): number {
    const { x, y, scale } = this.transform;
    const { width, height } = this.fitted(1);
    const half = Math.min(width, height) / 2;
    let upper = Math.max(...this.cropCorners().map((corner) => Math.hypot(corner.x - x, corner.y - y))) / half;
    let lower = scale;
    if (lower >= upper) return upper;
    while (Math.abs(upper - lower) > 1 / half) {
      const middle = (upper + lower) / 2;
      if (this.imageCoversCrop(middle)) upper = middle;
      else lower = middle + 1 / half;
    }
    return upper;
  }

  /** The square as a picture of its own, as sharp as the photo is. */
  async crop(): Promise<Bytes | null> {
    const { picture, area, transform } = this;
    if (!picture) return null;
    const { width, height } = picture;
    const upright = area.width <= area.height;
    const side = upright ? width : height;
    const perUnit = side / Math.min(area.width, area.height);
    const { canvas, context } = newCanvas(side, side);
    context.fillStyle = 'white';
    context.fillRect(0, 0, side, side);
    context.imageSmoothingQuality = 'high';
    context.translate(perUnit * transform.x + side / 2, perUnit * transform.y + side / 2);
    const scale = transform.scale * Math.max(1, upright ? width / height : height / width);
    context.scale(scale, scale);
    context.rotate(transform.angle);
    context.drawImage(picture, -width / 2, -height / 2);
    return imageToByteData(canvas);
  }

  private fitted(scale: number): Size {
    const { width, height } = this.picture ?? { width: 1, height: 1 };
    const fit = cropFit({ width, height }, this.area).scale * scale;
    return { width: width * fit, height: height * fit };
  }

  private cropCorners(): Point[] {
    const half = Math.min(this.area.width, this.area.height) / 2;
    return [-half, half].flatMap((x) => [-half, half].map((y) => ({ x, y })));
  }

  /** How far the picture's edges have to go back to the edges of the square. */
  private wayBack(): [x: number, y: number] {
    const { x, y, scale } = this.transform;
    const { width, height } = this.fitted(scale);
    const half = Math.min(this.area.width, this.area.height) / 2;
    const along = (middle: number, length: number) =>
      half > middle + length / 2 ? half - middle - length / 2 : Math.min(-half - (middle - length / 2), 0);
    return [along(x, width), along(y, height)];
  }
}

/** The buttons of an editor, and what it cuts out. */
export class CropEditorController {
  readonly editors: CropEditorState[] = [];

  reset = (): void => {
    for (const editor of this.editors) editor.place(new CropTransform());
  };
  zoomIn = (): void => this.zoom(1.33);
  zoomOut = (): void => this.zoom(0.75);

  private zoom(factor: number): void {
    for (const editor of this.editors) editor.settleTransform(new CropTransform(0, 0, 0, factor));
  }
}

/** A square PNG; none while there is no picture yet. */
export const cropCurrentImage = async (controller: CropEditorController): Promise<Bytes | null> =>
  (await controller.editors[0]?.crop()) ?? null;
