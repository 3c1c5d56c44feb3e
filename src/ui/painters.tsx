import { useLayoutEffect, useRef } from 'preact/hooks';

interface DialProps {
  size: number;
  /** 0 to 1; what lies beyond counts as the end. */
  value: number;
  label: string;
}

interface Dial {
  /** Radians, clockwise from three o'clock. */
  start: number;
  sweep: number;
  colours: [from: string, to: string];
}

const STROKE = 8;

function drawDial(canvas: CanvasRenderingContext2D, size: number, value: number, { start, sweep, colours }: Dial) {
  const [middle, radius] = [size / 2, size / 2 - 7];
  const cap = STROKE / 2 / radius;
  const arc = (from: number, length: number, style: string | CanvasGradient) => {
    canvas.beginPath();
    canvas.arc(middle, middle, radius, from, from + length);
    canvas.strokeStyle = style;
    canvas.stroke();
  };
  canvas.lineWidth = STROKE;
  canvas.lineCap = 'round';
  arc(start, sweep, 'rgb(255 255 255 / 0.16)');
  const filled = Math.min(Math.max(value, 0), 1) * sweep;
  if (filled === 0) return;
  // The round end before the start is still in the first colour.
  const shade = canvas.createConicGradient(start - cap, middle, middle);
  shade.addColorStop(0, colours[0]);
  shade.addColorStop(Math.min((sweep + cap) / (2 * Math.PI), 1), colours[1]);
  arc(start, filled, shade);
}

function DialView({ size, value, label, ...dial }: DialProps & Dial) {
  const view = useRef<HTMLCanvasElement>(null);
  useLayoutEffect(() => {
    const canvas = view.current?.getContext('2d');
    if (!canvas) return;
    canvas.setTransform(devicePixelRatio, 0, 0, devicePixelRatio, 0, 0);
    canvas.clearRect(0, 0, size, size);
    drawDial(canvas, size, value, dial);
  });
  const pixels = size * devicePixelRatio;
  return (
    <canvas
      ref={view}
      role="img"
      aria-label={label}
      width={pixels}
      height={pixels}
      style={{ width: size, height: size }}
    />
  );
}

/** A golden ring that closes as the score grows, for dark cards. */
export const ScoreRing = (props: DialProps) => (
  <DialView {...props} start={-Math.PI / 2} sweep={2 * Math.PI} colours={['rgb(255 214 139 / 0.5)', '#e0b145']} />
);

/** Three quarters of a ring, open at the bottom, for dark cards; the colour is written as #rrggbb. */
export const GaugeArc = ({ colour, ...props }: DialProps & { colour: string }) => (
  <DialView {...props} start={(3 * Math.PI) / 4} sweep={(3 * Math.PI) / 2} colours={[`${colour}73`, colour]} />
);

export const TriangleChart = ({ width = 200, height = 160 }: { width?: number; height?: number }) => (
  <svg aria-hidden="true" width={width} height={height} viewBox="0 0 200 160" preserveAspectRatio="none" fill="none">
    <path
      class="stroke-outline"
      d="M100 18L30 130H170ZM100 38L48 118H152ZM100 58L66 106H134ZM100 18V130M30 130H170M170 130L100 18"
    />
    <path stroke-width="2" stroke="#3f60ba" fill="#3f60ba" fill-opacity="0.18" d="M100 72L82 112H118Z" />
    <path stroke-width="2" stroke="#e0b145" fill="#e0b145" fill-opacity="0.18" d="M100 46L58 122H142Z" />
  </svg>
);
