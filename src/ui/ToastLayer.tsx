import { useWatch } from '../pages/index.ts';
import { overlays } from './toast.tsx';

export function ToastLayer() {
  return (
    <>
      {useWatch(overlays).map(({ id, view }) => (
        <div key={id}>{view}</div>
      ))}
    </>
  );
}
