import type { ComponentChildren } from 'preact';
import { shortened } from '../records/characters.ts';
import { Icon } from './Icon.tsx';

interface Props {
  label: string;
  value?: string | null;
  placeholder: string;
  /** Stands beside the value: a badge. */
  badge?: ComponentChildren;
}

const LONGEST = 20;

/** A field and what it holds; whoever uses it makes it a button. */
export function LabeledValueRow({ label, value, placeholder, badge }: Props) {
  return (
    <div class="py-10 flex items-center text-left">
      <span class="grow shrink-0 mr-12 font-bold">{label}</span>
      <span class={`min-w-0 text-right [overflow-wrap:anywhere] ${value ? '' : 'text-14 text-tertiary'}`}>
        {value ? shortened(value, LONGEST) : placeholder}
      </span>
      {badge}
      <Icon name="chevronRight" class="ml-10 text-tertiary" />
    </div>
  );
}
