/*
 * Draws the small gradient badge with sparkles that marks AI features.
 */
import { Icon } from '../../ui/Icon.tsx';

export const AiMark = () => (
  <span class="shrink-0 size-22 grid place-items-center rounded-6 bg-linear-to-r from-[#6366f1] to-[#06b6d4] text-white">
    <Icon name="sparkles" size={14} />
  </span>
);
