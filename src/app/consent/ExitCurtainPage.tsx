import { useRoute } from '../../pages/index.ts';
import { endProcess } from '../../platform/outside.ts';
import { ClosingCurtain } from '../../ui/ClosingCurtain.tsx';

/** Closes the screen, then the app; a phone that doesn't let itself be left shows the page again. */
export function ExitCurtainPage() {
  const route = useRoute();
  return <ClosingCurtain onClosed={() => endProcess().catch(() => route.close())} />;
}
