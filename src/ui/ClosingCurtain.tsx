/** Two black panels meet in the middle of the screen; then `onClosed` runs. */
export const ClosingCurtain = ({ onClosed }: { onClosed: () => void }) => (
  <div class="fixed inset-0 z-90">
    <div class="curtain absolute inset-x-0 top-0 h-1/2 origin-top bg-black" onAnimationEnd={onClosed} />
    <div class="curtain absolute inset-x-0 bottom-0 h-1/2 origin-bottom bg-black" />
  </div>
);
