import { useLayoutEffect, useRef } from 'preact/hooks';
import type { CameraController } from '../../platform/camera.ts';

interface Props {
  controller: CameraController;
  class?: string;
}

/** What an open camera sees, as wide as its place. The front camera shows a person as a mirror does. */
export function CameraPreview({ controller, class: classes = '' }: Props) {
  const place = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const { video, camera } = controller;
    video.className = `size-full object-cover ${camera.lensDirection === 'front' ? '-scale-x-100' : ''}`;
    place.current?.replaceChildren(video);
    // The engine pauses a video that is moved in the page.
    void video.play().catch(() => {});
  }, [controller]);
  const { width, height } = controller.previewSize ?? { width: 1, height: 1 };
  return <div ref={place} class={`w-full max-h-full ${classes}`} style={{ aspectRatio: `${width} / ${height}` }} />;
}
