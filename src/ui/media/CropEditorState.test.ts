/*
 * Checks the geometry of the crop editor without a screen: drags, zooms and turns are settled, and
 * the picture must still cover the square. The sizes are chosen so that the expected places can be
 * worked out by hand.
 */
import { describe, expect, test } from 'vitest';
import { CropEditorController, CropEditorState, CropTransform } from './CropEditorState.ts';

function editorOf(picture: [number, number], area: [number, number]) {
  const editor = new CropEditorState();
  // Width and height are all that the geometry reads, so no real bitmap is needed.
  editor.picture = { width: picture[0], height: picture[1] } as ImageBitmap;
  editor.area = { width: area[0], height: area[1] };
  const controller = new CropEditorController();
  controller.editors.push(editor);
  return { editor, controller };
}
const move = (x: number, y: number) => new CropTransform(x, y);

describe('the picture never leaves a part of the square empty', () => {
  test('dragged too far, its edge goes back to the edge of the square', () => {
    // 520 × 390 on the screen: 65 to spare on each side, nothing above and below.
    const { editor } = editorOf([800, 600], [390, 800]);
    for (const [by, ends] of [
      [move(50, 0), [50, 0]],
      [move(40, 30), [65, 0]],
      [move(-400, -30), [-65, 0]],
    ] as const) {
      // The moves add up: 50 + 40 = 90 goes back to 65, and 65 - 400 = -335 goes back to -65.
      editor.settleTransform(by);
      expect([editor.transform.x, editor.transform.y]).toEqual(ends);
    }
  });

  test('zoomed out too far, it covers the square just so', () => {
    const { editor, controller } = editorOf([600, 800], [390, 800]);
    controller.zoomOut();
    expect(editor.transform.scale).toBeGreaterThanOrEqual(1);
    expect(editor.transform.scale).toBeLessThan(1.02);
    for (let i = 0; i < 3; i++) controller.zoomIn();
    expect(editor.transform.scale / 1.33 ** 3).toBeCloseTo(1, 1);
    for (let i = 0; i < 20; i++) controller.zoomIn();
    expect(editor.transform.scale).toBe(10);
    controller.reset();
    expect(`${editor.transform}`).toBe('{x: 0.0, y: 0.0, angle: 0.0, scale: 1.0}');
  });

  test('turned, a drag that would bare a corner is undone', () => {
    const { editor } = editorOf([600, 600], [300, 600]);
    // The picture is 300 × 1.5 = 450 wide, so its edges lie 225 from its middle; the corners of
    // the square lie 150 × √2 ≈ 212 away. A drag by 5 fits, one by 60 more doesn't.
    editor.place(new CropTransform(0, 0, Math.PI / 4, 1.5));
    editor.settleTransform(move(5, 0));
    expect(editor.transform.x).toBe(5);
    editor.settleTransform(move(60, 0));
    expect(editor.transform.x).toBe(5);
    editor.settleTransform(new CropTransform(0, 0, 0, 0.5));
    expect(editor.imageCoversCrop()).toBe(true);
  });
});
