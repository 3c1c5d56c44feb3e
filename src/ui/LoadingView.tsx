/** A pulse that runs along its line: calm, and the sign of the house. */
export function LoadingPulse({ width = 126 }: { width?: number }) {
  return (
    <svg viewBox="0 0 126 60" width={width} fill="none" stroke-width="3" stroke-linecap="round" stroke-linejoin="round">
      <title>加载中</title>
      <path class="stroke-outline" d={LINE} />
      <path class="stroke-brand loading-pulse" d={LINE} pathLength={100} />
    </svg>
  );
}

const LINE = 'M8 32h28l7-12 10 30 12-42 9 32 6-8h38';

export function LoadingView() {
  return (
    <div role="status" class="loading-view h-full min-h-120 pt-6 flex items-center justify-center">
      <LoadingPulse />
    </div>
  );
}
