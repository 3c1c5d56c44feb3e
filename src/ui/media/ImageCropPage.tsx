/*
 * Crops a picture that the caller already has: CropView edits it, and the route closes with the
 * result.
 */
import { useState } from 'preact/hooks';
import { useRoute } from '../../pages/index.ts';
import { showLoading } from '../toast.tsx';
import { CropEditorController, cropCurrentImage } from './CropEditorState.ts';
import { CropView } from './CropView.tsx';
import type { Bytes } from './pictures.ts';

/** Closes with the square that was cut out, as PNG, or with nothing. */
export function ImageCropPage({ picture }: { picture: Bytes }) {
  const route = useRoute();
  const [controller] = useState(() => new CropEditorController());

  const save = async () => {
    showLoading();
    const cropped = await cropCurrentImage(controller);
    // Without a decoded picture there is no result, and the page stays open.
    if (cropped) route.close(cropped);
  };

  return <CropView controller={controller} picture={picture} onBack={() => route.close()} onSave={save} />;
}
