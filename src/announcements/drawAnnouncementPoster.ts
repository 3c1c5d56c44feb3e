import { type Bytes, imageToByteData, newCanvas } from '../ui/media/pictures.ts';
import { drawPosterHeading, drawPosterText } from '../ui/poster.ts';

const [WIDTH, HEIGHT] = [750, 1020];
// It is made for other people's screens, so it does not follow the theme of this one.
const [DARK, GREY, BRAND] = ['#222222', '#666666', '#056FFA'];

type Canvas = OffscreenCanvasRenderingContext2D;

function drawBackground(canvas: Canvas): void {
  const ground = canvas.createLinearGradient(0, 0, 0, HEIGHT);
  ground.addColorStop(0, BRAND);
  ground.addColorStop(1, '#7DB4FF');
  canvas.fillStyle = ground;
  canvas.fillRect(0, 0, WIDTH, HEIGHT);
  canvas.fillStyle = '#FFFFFF';
  canvas.beginPath();
  canvas.roundRect(60, 60, 630, 900, 32);
  canvas.fill();
  canvas.fillStyle = '#F0F0F0';
  canvas.fillRect(120, 320, 510, 2);
}

/** A house with a cross, for whatever institution. */
function drawInstitution(canvas: Canvas): void {
  canvas.fillStyle = '#E8F0FE';
  canvas.beginPath();
  canvas.arc(188, 186, 65, 0, 2 * Math.PI);
  canvas.fill();
  canvas.fillStyle = BRAND;
  canvas.beginPath();
  canvas.roundRect(154, 152, 68, 68, 10);
  canvas.fill();
  canvas.fillStyle = '#FFFFFF';
  canvas.fillRect(182, 166, 12, 40);
  canvas.fillRect(168, 180, 40, 12);
}

/** The poster as PNG; scanned, its code opens the announcement. */
export function drawAnnouncementPoster(title: string, code: HTMLImageElement): Promise<Bytes> {
  const { canvas: sheet, context: canvas } = newCanvas(WIDTH, HEIGHT);
  drawBackground(canvas);
  drawInstitution(canvas);
  drawPosterText(canvas, '岚岫通｜最新公开招聘', DARK, 290, 143, 30, { width: 340 });
  drawPosterText(canvas, '汇聚全国最新公开招聘简章资讯', GREY, 290, 196, 24, { width: 340 });
  drawPosterHeading(canvas, { text: title, size: 36, colour: DARK, bold: true, x: 120, y: 400, width: 510, lines: 2 });
  canvas.drawImage(code, 265, 580, 220, 220);
  drawPosterText(canvas, '长按识别，了解公开招聘详情', GREY, 0, 835, 28, { align: 'center' });
  return imageToByteData(sheet);
}
