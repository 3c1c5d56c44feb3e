/** An arc that runs round, in the brand colour. */
export function Spinner({ size = 24 }: { size?: number }) {
  return (
    <svg role="img" aria-label="加载中" class="spinner text-brand" width={size} height={size} viewBox="0 0 36 36">
      <circle
        cx="18"
        cy="18"
        r="16"
        fill="none"
        stroke="currentColor"
        stroke-width="4"
        stroke-dasharray="70 31"
        stroke-linecap="round"
      />
    </svg>
  );
}

/** Twelve strokes that light up in turn, in the colour of the text around. */
export function ActivitySpinner({ size = 26 }: { size?: number }) {
  return (
    <svg role="img" aria-label="加载中" class="spinner spinner-steps" width={size} height={size} viewBox="0 0 26 26">
      {Array.from({ length: 12 }, (_, i) => (
        <path
          key={i}
          d="M13 1.500v5.500"
          stroke="currentColor"
          stroke-width="2"
          stroke-linecap="round"
          opacity={0.2 + (0.8 * i) / 11}
          transform={`rotate(${i * 30} 13 13)`}
        />
      ))}
    </svg>
  );
}
