/*
 * Checks how photos are made ready and cropped, and how the camera behaves while its pages come
 * and go. The tables run the app's own modules inside a browser page: a photo with four coloured
 * quarters goes in, and a short text with the size and the colours comes out. That text shows
 * scaling, turning and cutting at once. The remaining tests open a gallery page of their own and
 * use the camera through its buttons.
 */
import { beforeAll, expect, test } from 'vitest';
import type { Page } from '../scripts/browser.ts';
import { useAppInWriting } from './app.ts';

const open = useAppInWriting();
/**
 * Opened once for both tables of pictures. The modules have to be on it before the first case
 * runs.
 */
let page: Page;

beforeAll(async () => {
  page = await open('/about');
  // As text, since the test runner rewrites the imports of its own files.
  await page.addScriptTag({
    type: 'module',
    content: `
      import * as pictures from '/src/ui/media/pictures.ts';
      import * as crop from '/src/ui/media/CropEditorState.ts';
      globalThis.tools = { pictures, crop };`,
  });
  // A module script runs asynchronously, and prepare adds its helpers to the object that this
  // script creates.
  await page.waitForFunction(() => 'tools' in globalThis);
  await page.evaluate(prepare);
});

interface Tools {
  /** A photo with a red, green, blue and white quarter, and the orientation that a camera notes in it. */
  photo(width: number, height: number, orientation: number): Promise<Blob>;
  /** Size and the colours of the four quarters' middles: "600x450 r g / b w". */
  describe(content: Blob): Promise<string>;
  pictures: typeof import('../src/ui/media/pictures.ts');
  crop: typeof import('../src/ui/media/CropEditorState.ts');
}
/**
 * Tells the compiler about a global that exists in the page. In the test's own process there is no
 * such value, so it is used just within functions that are evaluated there.
 */
declare const tools: Tools;

/** Runs in the page. */
function prepare() {
  // Kept inside the function because evaluate sends its source to the page, where nothing from the
  // surrounding module can be reached.
  const colours = ['#f00', '#0f0', '#00f', '#fff'];
  const canvasOf = (width: number, height: number) => {
    const context = new OffscreenCanvas(width, height).getContext('2d');
    if (!context) throw new Error('no canvas');
    return context;
  };
  Object.assign(tools, {
    async photo(width: number, height: number, orientation: number) {
      const context = canvasOf(width, height);
      colours.forEach((colour, i) => {
        context.fillStyle = colour;
        // The index gives column i % 2 and row i / 2 rounded down. For 600 × 450, blue has index 2
        // and starts at 0, 225.
        context.fillRect(((i % 2) * width) / 2, (Math.floor(i / 2) * height) / 2, width / 2, height / 2);
      });
      const jpeg = await context.canvas.convertToBlob({ type: 'image/jpeg', quality: 1 });
      const exif = [0x45, 0x78, 0x69, 0x66, 0, 0, 0x4d, 0x4d, 0, 42, 0, 0, 0, 8];
      const entry = [0, 1, 0x01, 0x12, 0, 3, 0, 0, 0, 1, 0, orientation, 0, 0, 0, 0, 0, 0];
      // The length of a JPEG segment counts its own two bytes but not the marker before them: 14 +
      // 18 + 2 = 34.
      const segment = new Uint8Array([0xff, 0xe1, 0, exif.length + entry.length + 2, ...exif, ...entry]);
      // The segment goes right behind the two bytes that start a JPEG, ahead of everything the
      // encoder wrote.
      return new Blob([jpeg.slice(0, 2), segment, jpeg.slice(2)], { type: 'image/jpeg' });
    },
    async describe(content: Blob) {
      const picture = await createImageBitmap(content);
      const { width, height } = picture;
      const context = canvasOf(width, height);
      context.drawImage(picture, 0, 0);
      const letter = (x: number, y: number) => {
        const { data } = context.getImageData(Math.floor(width * x), Math.floor(height * y), 1, 1);
        // Each channel becomes 1 above 127, so that small losses of the JPEG don't matter: 254, 3,
        // 0 gives 100, which is r. A mixed colour has no letter and shows up as undefined.
        return { '100': 'r', '010': 'g', '001': 'b', '111': 'w' }[
          [...data.slice(0, 3)].map((c) => +(c > 127)).join('')
        ];
      };
      return `${width}x${height} ${letter(0.25, 0.25)}${letter(0.75, 0.25)}/${letter(0.25, 0.75)}${letter(0.75, 0.75)}`;
    },
  });
}

// Widths above 600 come down to 600 and the height follows: 1920 × 600 / 1080 is 1066.67, expected
// as 1066. A width of 480 stays. With orientation 6 the sides are swapped first, so 3000 × 4000
// becomes 600 × 800.
test.each([
  [4000, 3000, 1, '600x450 rg/bw'],
  [1080, 1920, 1, '600x1066 rg/bw'],
  [480, 640, 1, '480x640 rg/bw'],
  // Held upright, most phones note a quarter turn.
  [4000, 3000, 6, '600x800 br/wg'],
  [4000, 3000, 3, '600x450 wb/gr'],
])('a photo of %i × %i with orientation %i is made ready as %s', async (width, height, orientation, expected) => {
  const found = await page.evaluate(
    async ([width, height, orientation]) => {
      const photo = await tools.photo(width, height, orientation);
      return tools.describe(new Blob([await tools.pictures.preparePhoto(photo)]));
    },
    [width, height, orientation] as const,
  );
  expect(found).toBe(expected);
});

// The colours tell which part was cut out. Two reds above two blues are the left half of the
// picture, and four reds lie wholly within its first quarter.
test.each([
  ['upright, as it opens', [600, 800], [390, 844], [0, 0, 1], '600x600 rg/bw'],
  ['lying, moved to its left edge', [600, 300], [390, 844], [195, 0, 1], '600x600 rr/bb'],
  ['upright, zoomed into one corner', [600, 800], [390, 844], [190, 300, 2], '600x600 rr/rr'],
  ['in a wide area', [600, 400], [844, 390], [0, 0, 1], '400x400 rg/bw'],
] as const)('the square of a picture that is %s', async (_, size, area, [x, y, scale], expected) => {
  const found = await page.evaluate(
    async ({ size, area, x, y, scale }) => {
      const editor = new tools.crop.CropEditorState();
      editor.picture = await createImageBitmap(await tools.photo(size[0], size[1], 1));
      editor.area = { width: area[0], height: area[1] };
      editor.place(new tools.crop.CropTransform(x, y, 0, scale));
      // Without a result from the crop the content is empty. The browser can't decode that, so the
      // case fails instead of comparing something.
      return tools.describe(new Blob([(await editor.crop()) ?? new Uint8Array()]));
    },
    { size, area, x, y, scale },
  );
  expect(found).toBe(expected);
});

async function openGallery() {
  const phone = await open('/gallery?media');
  await phone.getByRole('button', { name: 'Camera', exact: true }).waitFor();
  const tap = (name: string) => phone.getByRole('button', { name, exact: true }).last().tap();
  return { phone, tap };
}

test('a photo that was taken goes with the back key; the next one comes back as a square', async () => {
  const { phone, tap } = await openGallery();
  await tap('Camera');
  await phone.locator('video').waitFor();
  await tap('拍照');
  await phone.getByRole('button', { name: '保存' }).waitFor();
  // Going back discards the photo and returns to the camera, where the next tap takes another one.
  await phone.goBack();
  await tap('拍照');
  await phone.locator('canvas').waitFor();
  await tap('保存');
  const picture = phone.getByAltText('已裁剪的图片');
  await picture.waitFor();
  // The natural size belongs to the file itself. The size on the screen could be square through
  // styling alone.
  expect(await picture.evaluate((image: HTMLImageElement) => image.naturalWidth === image.naturalHeight)).toBe(true);
});

test('a camera that opens after its page was closed is switched off', async () => {
  const { phone, tap } = await openGallery();
  const late = await phone.evaluateHandle(() => {
    const { mediaDevices } = navigator;
    // Bound, since the browser refuses this method without its object, and taken before the
    // replacement, which would otherwise call itself.
    const open = mediaDevices.getUserMedia.bind(mediaDevices);
    const camera = { asked: false, open: () => {}, tracks: [] as MediaStreamTrack[] };
    mediaDevices.getUserMedia = async (wanted) => {
      camera.asked = true;
      // Holds the camera back until the test calls open, which by then is the function that
      // resolves this promise.
      await new Promise<void>((done) => {
        camera.open = done;
      });
      const stream = await open(wanted);
      camera.tracks.push(...stream.getTracks());
      return stream;
    };
    return camera;
  });
  await tap('Camera');
  await phone.waitForFunction((camera) => camera.asked, late);
  await tap('关闭');
  // The page has to be gone before the camera is let through, or the test would show an ordinary
  // closing.
  await phone.getByRole('button', { name: '关闭' }).waitFor({ state: 'detached' });
  await late.evaluate((camera) => camera.open());
  // As long as no stream has arrived there is no first track, and the waiting goes on.
  await phone.waitForFunction(({ tracks: [track] }) => track?.readyState === 'ended', late);
});
