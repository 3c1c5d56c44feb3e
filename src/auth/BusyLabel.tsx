import { ActivitySpinner } from '../ui/Spinner.tsx';

/** Says on a button that the service has not answered yet. */
export const BusyLabel = ({ text, busy }: { text: string; busy: boolean }) => (
  <>
    {busy && <ActivitySpinner size={18} />}
    {text}
  </>
);
