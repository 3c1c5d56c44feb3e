/*
 * Shows either the live camera or the crop editor, depending on whether the notifier holds a
 * photo. The shutter passes the file from takePicture to onPictureTaken, and the photo that comes
 * of it switches the page to CropView. Saving cuts out the square and closes the route with it;
 * going back from the editor only drops the photo, and the camera shows again.
 */
import { useState } from 'preact/hooks';
import { useBackGuard, useHolder, useRoute, useWatch } from '../../pages/index.ts';
import type { CameraController } from '../../platform/camera.ts';
import { Icon } from '../Icon.tsx';
import { ThemedStatusBar } from '../ThemedStatusBar.tsx';
import { showLoading } from '../toast.tsx';
import { cameraCaptureProvider } from './CameraCaptureNotifier.ts';
import { CameraPreview } from './CameraPreview.tsx';
import { CropEditorController, cropCurrentImage } from './CropEditorState.ts';
import { CropView } from './CropView.tsx';

/** Takes a photo and has it cropped; closes with the square as PNG, or with nothing. */
export function CameraCapturePage() {
  const route = useRoute();
  const camera = useHolder(cameraCaptureProvider);
  const { controller, photo } = useWatch(cameraCaptureProvider);
  // Made once and kept across renders: CropEditorView registers its editor in this object, and
  // save reads the picture from the same one.
  const [crop] = useState(() => new CropEditorController());

  // photo is the value of this render, so dropping it first doesn't change the answer: false while
  // a photo is being cropped, true while the camera shows.
  useBackGuard(() => {
    camera.dropPhoto();
    return photo === null;
  });

  const shutter = async () => {
    showLoading();
    await camera.onPictureTaken(await camera.takePicture());
  };

  const save = async () => {
    showLoading();
    const cropped = await cropCurrentImage(crop);
    // Null means that there was nothing to cut out, for instance because the photo is still being
    // decoded; the page then stays open.
    if (cropped) route.close(cropped);
  };

  if (photo) return <CropView controller={crop} picture={photo} onBack={() => camera.dropPhoto()} onSave={save} />;
  return (
    <CameraView
      controller={controller}
      onClose={() => route.close()}
      onShutter={shutter}
      onSwitch={() => camera.switchLens()}
    />
  );
}

interface ViewProps {
  controller: CameraController | null;
  onClose(): void;
  onShutter(): void;
  onSwitch(): void;
}

function CameraView({ controller, onClose, onShutter, onSwitch }: ViewProps) {
  return (
    <ThemedStatusBar light>
      <main class="relative h-full bg-black">
        {controller && <CameraPreview controller={controller} />}
        <div class="absolute inset-x-0 bottom-[max(10px,env(safe-area-inset-bottom))] h-90 flex items-center justify-evenly">
          <button
            type="button"
            aria-label="关闭"
            class="size-50 rounded-full grid place-items-center bg-white/40 text-white active:opacity-60"
            onClick={onClose}
          >
            <Icon name="chevronDown" size={20} />
          </button>
          <button
            type="button"
            aria-label="拍照"
            class="size-60 rounded-full grid place-items-center bg-white/60 active:opacity-60"
            onClick={onShutter}
          >
            <span class="size-44 rounded-full bg-white" />
          </button>
          <button
            type="button"
            aria-label="切换镜头"
            class="size-50 rounded-full grid place-items-center bg-surface text-primary active:opacity-60"
            onClick={onSwitch}
          >
            <Icon name="switchCamera" size={20} />
          </button>
        </div>
      </main>
    </ThemedStatusBar>
  );
}
