import type { ComponentChildren } from 'preact';

interface Props {
  header: ComponentChildren;
  /** What is still missing; only after a try to confirm. */
  error?: ComponentChildren;
  fields: ComponentChildren;
  confirm: ComponentChildren;
}

/** The edit form of a sheet: as high as its fields need, and they scroll when that is too much. */
export const FillFormFrame = ({ header, error, fields, confirm }: Props) => (
  <div class="max-h-[calc((100vh-env(safe-area-inset-bottom))*0.85)] flex flex-col">
    {header}
    {error}
    <div class="min-h-0 overflow-y-auto overscroll-contain">{fields}</div>
    {confirm}
  </div>
);
