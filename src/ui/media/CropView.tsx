/*
 * Lays the controls over the crop editor. The editor and the three tools share one controller, so
 * a tap on a tool changes the picture that the fingers move. Going back and saving are left to the
 * page that shows this view.
 */
import { Icon, type IconName } from '../Icon.tsx';
import { useOneAtATime } from '../oneAtATime.ts';
import { ThemedStatusBar } from '../ThemedStatusBar.tsx';
import type { CropEditorController } from './CropEditorState.ts';
import { CropEditorView } from './CropEditorView.tsx';
import type { Bytes } from './pictures.ts';

interface Props {
  controller: CropEditorController;
  picture: Bytes;
  onBack(): void;
  /**
   * The promise should last until the saving is over, as it is what useOneAtATime is given to work
   * with.
   */
  onSave(): Promise<void>;
}

/** The editor over the whole screen, with the way back, "保存" and the editor's buttons. */
export function CropView({ controller, picture, onBack, onSave }: Props) {
  // A save crops, encodes and closes the page, so two of them must not overlap.
  const [save] = useOneAtATime(onSave);
  return (
    <ThemedStatusBar light>
      <main class="relative h-full bg-black text-white">
        <CropEditorView controller={controller} bytes={picture} />
        <header class="absolute inset-x-0 top-0 pt-safe bg-linear-to-b from-black/50 to-transparent">
          <div class="h-56 px-20 flex items-center justify-between">
            <button type="button" aria-label="返回" class="w-50 h-50 -ml-10 pl-10 active:opacity-40" onClick={onBack}>
              <Icon name="back" size={24} />
            </button>
            <button
              type="button"
              class="h-50 min-w-50 text-16 font-semibold leading-[1.3] active:opacity-40"
              onClick={save}
            >
              保存
            </button>
          </div>
        </header>
        <div class="absolute inset-x-20 bottom-[max(30px,env(safe-area-inset-bottom))] h-50 rounded-4 bg-surface text-primary flex justify-evenly">
          <Tool icon="reset" label="还原" onClick={controller.reset} />
          <Tool icon="zoomIn" label="放大" onClick={controller.zoomIn} />
          <Tool icon="zoomOut" label="缩小" onClick={controller.zoomOut} />
        </div>
      </main>
    </ThemedStatusBar>
  );
}

/**
 * The controller's methods are handed over bare as onClick; that works because they are arrow
 * functions held in fields, which keep their this.
 */
const Tool = ({ icon, label, onClick }: { icon: IconName; label: string; onClick(): void }) => (
  <button type="button" aria-label={label} class="size-50 grid place-items-center active:opacity-40" onClick={onClick}>
    <Icon name={icon} size={22} />
  </button>
);
