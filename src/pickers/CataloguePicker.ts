/*
 * Turns a list of picks and a search text into a marked catalogue and a list of hits, and turns
 * taps back into a new list of picks. The picks belong to whoever supplies the rules: a tap hands
 * a changed list to `replace`, and the watched source then brings the new marks. Nothing here
 * changes a node in place.
 */
import { type Ref, type Source, StateHolder } from '../state/index.ts';
import { JobCategoryCatalogue } from './JobCategoryCatalogue.ts';
import { matchLabel } from './matchLabel.ts';
import { togglePick, withoutPick } from './togglePick.ts';

interface CataloguePick {
  /**
   * A pick with null matches no node, so it gets no mark and isn't counted in a group.
   */
  readonly id: number | null;
}

interface CatalogueNode {
  /**
   * Compared with the ids of the picks. Departments and positions are looked up in the same set,
   * so their values must not overlap.
   */
  readonly value: number;
  readonly label: string;
  readonly isSelect: boolean;
}

export interface PositionNode extends CatalogueNode {
  readonly level: 3;
  readonly parent_id: number;
  /** Its whole department is picked. */
  readonly disabled: boolean;
}

export interface DepartmentNode extends CatalogueNode {
  readonly level: 2;
  readonly parent_id: null;
  readonly positions: readonly PositionNode[];
}

interface GroupNode {
  readonly label: string;
  /** How many picks lie in it. */
  readonly count: number;
  readonly departments: readonly DepartmentNode[];
}

/** A position that the search text finds, and where it stands. */
export interface PickedPosition {
  readonly position: PositionNode;
  readonly department: string;
  readonly group: string;
}

/** The catalogue with marks on what is picked. */
function buildPositionSelectionTree(picks: readonly CataloguePick[]): GroupNode[] {
  // One set for all lookups, so the picks aren't searched again for each node.
  const ids = new Set(picks.map(({ id }) => id));
  // The catalogue's lists run in parallel: group g owns departments[g], and its department d owns
  // positions[g][d]. A missing list counts as empty.
  return JobCategoryCatalogue.groups.map(({ label }, g) => {
    const departments = (JobCategoryCatalogue.departments[g] ?? []).map((department, d): DepartmentNode => {
      // A picked department outranks its positions. With picks 10 and 11, where 11 lies in
      // department 10, the department is selected, 11 is disabled and not selected, and the group
      // counts 1.
      const disabled = ids.has(department.value);
      const positions = (JobCategoryCatalogue.positions[g]?.[d] ?? []).map(
        (position): PositionNode => ({
          ...position,
          level: 3,
          parent_id: department.value,
          disabled,
          isSelect: !disabled && ids.has(position.value),
        }),
      );
      return { ...department, level: 2, parent_id: null, isSelect: disabled, positions };
    });
    const marked = departments.flatMap((department) => [department, ...department.positions]);
    return { label, departments, count: marked.filter(({ isSelect }) => isSelect).length };
  });
}

/**
 * Leaves out what is picked or covered by a picked department, so a hit disappears once it is
 * chosen. Hits keep the order of the catalogue.
 */
const searchPositions = (groups: readonly GroupNode[], query: string): PickedPosition[] =>
  groups.flatMap((group) =>
    group.departments.flatMap((department) =>
      department.positions
        .filter(({ label, isSelect, disabled }) => !isSelect && !disabled && matchLabel(label, query))
        .map((position) => ({ position, department: department.label, group: group.label })),
    ),
  );

export interface CataloguePickerState {
  readonly groups: readonly GroupNode[];
  readonly hits: readonly PickedPosition[];
}

interface Rules<P> {
  picks: Source<readonly P[]>;
  replace: (picks: readonly P[]) => void;
  searchText: Source<string>;
  limit: number;
  /**
   * Makes the owner's kind of pick from a node; its id has to be the node's value, or the mark
   * won't appear.
   */
  pickOf: (node: PositionNode | DepartmentNode) => P;
}

/** Positions, or whole departments in place of theirs, up to a limit. Made anew with every pick and search text. */
export class CataloguePicker<P extends CataloguePick> extends StateHolder<CataloguePickerState> {
  constructor(
    ref: Ref,
    private readonly rules: Rules<P>,
  ) {
    // Watched here, but merely read in the methods below, which need the value at the moment of
    // the tap.
    const groups = buildPositionSelectionTree(ref.watch(rules.picks));
    super(ref, { groups, hits: searchPositions(groups, ref.watch(rules.searchText)) });
  }

  /** False when the limit is reached. */
  togglePosition = (position: PositionNode): boolean => this.toggle(position);

  /**
   * Hands over the department's positions as well, so that picks among them can give way to the
   * whole.
   */
  toggleDepartment = (department: DepartmentNode): boolean => this.toggle(department, department.positions);

  removePick = (pick: P): void => this.rules.replace(withoutPick(this.rules.picks.read(), pick));

  /**
   * A null from togglePick leaves the picks untouched and becomes false. An empty list is still a
   * result, so taking away the last pick goes through.
   */
  private toggle(node: PositionNode | DepartmentNode, parts?: readonly PositionNode[]): boolean {
    const { picks, replace, limit, pickOf } = this.rules;
    const next = togglePick(picks.read(), pickOf(node), limit, parts);
    if (next) replace(next);
    return next !== null;
  }
}
