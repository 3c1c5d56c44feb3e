/*
 * Lets fingers move and zoom a decoded picture under a square frame. Gestures become changes for a
 * CropEditorState, which corrects them and calls back for a redraw; CropDrawing then turns its
 * transform into CSS. The editor is registered in the controller it is given, which is how the
 * buttons and the saving outside this view reach it.
 */
import { useCallback, useEffect, useLayoutEffect, useState } from 'preact/hooks';
import { useSetUp } from '../../pages/index.ts';
import { Spinner } from '../Spinner.tsx';
import { type CropEditorController, CropEditorState, CropTransform, cropFit, type Size } from './CropEditorState.ts';
import { type Bytes, decodePicture } from './pictures.ts';
import { useFingers } from './useFingers.ts';

interface Props {
  controller: CropEditorController;
  bytes: Bytes;
}

/** A picture under a square frame; fingers move and zoom the picture. */
export function CropEditorView({ controller, bytes }: Props) {
  const [, redraw] = useState({});
  // The editor is changed in place, which Preact doesn't notice; a new object as state forces the
  // render.
  const [editor] = useState(() => new CropEditorState(() => redraw({})));
  const [unreadable, setUnreadable] = useState(false);
  const area = useFingers<HTMLDivElement>({
    // A move by nothing is left out because settleTransform takes a change without x and y for a
    // zoom, and could enlarge a picture that just fits.
    onMove: (x, y) => (x !== 0 || y !== 0) && editor.settleTransform(new CropTransform(x, y)),
    onPinch: (factor) => editor.settleTransform(new CropTransform(0, 0, 0, factor)),
  });

  // The removal matters when a controller outlives this view: cropCurrentImage takes the first
  // editor, and an old one left there has no picture any more.
  useSetUp(() => {
    controller.editors.push(editor);
    return () => controller.editors.splice(controller.editors.indexOf(editor), 1);
  });

  useLayoutEffect(() => {
    const element = area.current;
    if (!element) return;
    const measure = () => {
      // The square and the smallest scale follow from this size, so it is measured at once and
      // again whenever the element is resized.
      editor.area = { width: element.clientWidth, height: element.clientHeight };
      redraw({});
    };
    const observer = new ResizeObserver(measure);
    observer.observe(element);
    measure();
    return () => observer.disconnect();
  }, []);

  useEffect(() => {
    let left = false;
    decodePicture(new Blob([bytes])).then(
      (picture) => {
        // Decoded too late, after the view closed or got other bytes: nobody else would release
        // this bitmap.
        if (left) return picture.close();
        editor.picture = picture;
        redraw({});
      },
      () => setUnreadable(true),
    );
    return () => {
      left = true;
      editor.picture?.close();
      editor.picture = null;
    };
  }, [bytes]);

  return (
    <div ref={area} class="relative size-full overflow-hidden bg-white touch-none select-none">
      {editor.picture ? (
        <CropDrawing editor={editor} picture={editor.picture} />
      ) : (
        <div class="size-full bg-black text-white text-14 flex items-center justify-center">
          {unreadable ? '图片无法打开，请换一张' : <Spinner size={36} />}
        </div>
      )}
    </div>
  );
}

function CropDrawing({ editor, picture }: { editor: CropEditorState; picture: ImageBitmap }) {
  const { area, transform } = editor;
  // A picture of 600 × 800 in an area of 390 × 800 gives a side of 390 and a scale of 0.65.
  const { side, scale } = cropFit(picture, area);
  // Drawn once: while fingers move, only the transform changes.
  const draw = useCallback(
    (canvas: HTMLCanvasElement | null) => void canvas?.getContext('2d')?.drawImage(picture, 0, 0),
    [picture],
  );
  // CSS applies the transforms from right to left: the canvas is centred on its own middle,
  // scaled, turned, and last moved in screen pixels. imageCoversCrop reckons with the same order,
  // so both must change together.
  return (
    <>
      <canvas
        role="img"
        aria-label="待裁剪的图片"
        ref={draw}
        width={picture.width}
        height={picture.height}
        class="absolute left-1/2 top-1/2 max-w-none origin-top-left"
        style={{
          transform: `translate(${transform.x}px, ${transform.y}px) rotate(${transform.angle}rad) scale(${scale * transform.scale}) translate(-50%, -50%)`,
        }}
      />
      <CropOverlayPainter area={area} side={side} />
    </>
  );
}

/** Darkens what will be cut off, and draws the frame around the rest. */
function CropOverlayPainter({ area: { width, height }, side }: { area: Size; side: number }) {
  // Drawn inside the outer rectangle with the even-odd rule, the square counts twice and stays
  // clear. An area of 390 × 800 has it from 205 to 595 down.
  const square = `M${(width - side) / 2} ${(height - side) / 2}h${side}v${side}h${-side}z`;
  return (
    <svg aria-hidden="true" class="absolute inset-0 size-full pointer-events-none" fill="none">
      <path d={`M0 0h${width}v${height}H0z${square}`} fill="#000" fill-opacity="0.5" fill-rule="evenodd" />
      <path d={square} stroke="#fff" stroke-width="4" stroke-linejoin="round" stroke-dasharray="10 5" />
    </svg>
  );
}
