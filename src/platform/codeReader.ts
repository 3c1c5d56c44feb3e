/** Finds the text of a code in a picture; null when no code can be read. */
export type CodeReader = (picture: OffscreenCanvas) => Promise<string | null>;

interface EngineDetector {
  detect(picture: OffscreenCanvas): Promise<{ rawValue: string }[]>;
}
declare const BarcodeDetector: (new () => EngineDetector) | undefined;

/** The engine reads every kind of code. Where it can't, a small reader for QR codes is loaded in its place. */
export async function openCodeReader(): Promise<CodeReader> {
  if (typeof BarcodeDetector !== 'undefined') {
    const detector = new BarcodeDetector();
    const read: CodeReader = async (picture) => (await detector.detect(picture))[0]?.rawValue || null;
    // Phones without the maker's scanning service have the class all the same; only a try tells.
    const blank = new OffscreenCanvas(8, 8);
    blank.getContext('2d');
    const works = await read(blank).then(
      () => true,
      () => false,
    );
    if (works) return read;
  }
  const { default: jsQR } = await import('jsqr');
  return async (picture) => {
    const { width, height } = picture;
    const pixels = picture.getContext('2d', { willReadFrequently: true })?.getImageData(0, 0, width, height);
    return (pixels && jsQR(pixels.data, width, height, { inversionAttempts: 'dontInvert' })?.data) || null;
  };
}
