interface Props {
  window: { left: number; top: number; width: number; height: number };
}

/** Dims the camera's picture around the place for the code; a line runs up and down in it. */
export const ScanWindowOverlay = ({ window }: Props) => (
  <div aria-hidden="true" class="absolute inset-0 overflow-hidden pointer-events-none">
    <div
      class="scan-window absolute outline-1 outline-white"
      style={{ ...window, boxShadow: '0 0 0 200vmax rgb(0 0 0 / 0.5)' }}
    >
      <div class="scan-line absolute inset-x-2 top-0 h-full border-t-2 border-[#00a1ff]" />
    </div>
  </div>
);
