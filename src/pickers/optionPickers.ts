import { characterCount } from '../records/characters.ts';
import type { Option } from '../records/options.ts';
import { type CascadeColumn, chosenIn, type OptionsAfter, openCascade, turnCascade } from './cascade.ts';
import { showPickerSheet } from './PickerSheet.tsx';
import type { WheelColumn } from './Wheel.tsx';

/** Long texts are written smaller, a little less so where the wheel is wide. */
export function textSizeOf(text: string, extra = 0): number {
  const count = characterCount(text);
  if (count <= 6) return 18;
  return (count <= 8 ? 16 : count <= 12 ? 12 : 10) + extra;
}

export const cascadeWheels = <T>(
  columns: readonly CascadeColumn<T>[],
  labels: readonly string[],
  textOf: (option: T) => string,
  sizeOf?: (text: string) => number,
): WheelColumn[] =>
  columns.map(({ options, row }, i) => {
    const textAt = (at: number) => (at < options.length ? textOf(options[at] as T) : '');
    return { label: labels[i] ?? '', count: options.length, row, textAt, sizeOf };
  });

/** Lets one of a few values be chosen; options and the initial value are compared by their texts. */
export function showOptionPickerSheet<T extends string | number>(
  options: readonly T[],
  onSelected: (value: T, index: number) => void,
  initial?: T | null,
): Promise<boolean> {
  const all = () => options;
  const start = openCascade(all, [(option) => String(option) === String(initial)]);
  return showPickerSheet(start, {
    label: '请选择',
    class: 'px-40',
    columns: (columns) => cascadeWheels(columns, ['选项'], String, textSizeOf),
    turn: (columns, place, row) => turnCascade(all, columns, place, row),
    onConfirm: (columns) => {
      const [value] = chosenIn(columns);
      if (value !== undefined) onSelected(value, columns[0]?.row ?? 0);
    },
  });
}

/** The same for a table of values with their labels. */
export const pickOption = <V extends string | number>(
  options: readonly Option<V>[],
  current: V | null | undefined,
  onPick: (value: V) => void,
): Promise<boolean> =>
  showOptionPickerSheet(
    options.map(({ label }) => label),
    (_, index) => onPick((options[index] as Option<V>).value),
    options.find(({ value }) => value === current)?.label,
  );

/** Texts that lead to further texts. A map keeps their order, where an object would put "10" before "08". */
export type OptionTree = Map<string, OptionTree> | readonly string[] | string;

export type Branches = { readonly [label: string]: Branches | readonly string[] };

/** The same for a tree whose labels are no numbers, which an object keeps in their order. */
export const treeOf = (branches: Branches | readonly string[]): OptionTree =>
  Array.isArray(branches)
    ? branches
    : new Map(Object.entries(branches as Branches).map(([label, after]) => [label, treeOf(after)]));

/** Where a list or a single text has ended the tree, the wheels to the right hold one empty text. */
export const optionsInTree =
  (tree: OptionTree): OptionsAfter<string> =>
  (chosen) => {
    let node: OptionTree = tree;
    for (const text of chosen) node = (node instanceof Map && node.get(text)) || '';
    return node instanceof Map ? [...node.keys()] : typeof node === 'string' ? [node] : node;
  };

/**
 * Lets two or three values be chosen, each from what the ones before it leave; answers with one text for each wheel.
 * The labels say what the wheels choose, for whoever doesn't see them.
 */
export function showLinkedColumnPicker(
  labels: readonly string[],
  tree: OptionTree,
  onConfirm: (texts: string[], indexes: number[]) => void,
  initial: readonly (string | null | undefined)[] = [],
): Promise<boolean> {
  const optionsAfter = optionsInTree(tree);
  const wanted = labels.map((_, i) => (option: string) => option === initial[i]);
  return showPickerSheet(openCascade(optionsAfter, wanted), {
    label: `请选择${labels.join('、')}`,
    class: 'px-8 gap-4',
    columns: (columns) => cascadeWheels(columns, labels, String),
    turn: (columns, place, row) => turnCascade(optionsAfter, columns, place, row),
    onConfirm: (columns) =>
      onConfirm(
        chosenIn(columns).map((text) => text ?? ''),
        columns.map(({ row }) => row),
      ),
  });
}
