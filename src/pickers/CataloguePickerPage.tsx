/*
 * Shows a search field over either the grouped catalogue or the hits for the typed text. The text
 * alone decides which: emptying it leads back to the groups. Marks and hits come down from the
 * picker's state, and taps go up through the callbacks, so no pick is kept or changed here. The
 * picker has to watch the same search text that is passed in, or its hits won't belong to what is
 * typed.
 */
import type { ComponentChildren } from 'preact';
import { useWatch } from '../pages/index.ts';
import type { Provider, Source } from '../state/index.ts';
import { Page } from '../ui/Page.tsx';
import { PlaceholderKind, StatusPlaceholderView } from '../ui/StatusPlaceholderView.tsx';
import { MarkedText } from '../ui/SuggestionList.tsx';
import { TextAction } from '../ui/TextAction.tsx';
import { SearchField } from '../ui/TextField.tsx';
import { CatalogueChip, ChipBlock } from './CatalogueChip.tsx';
import type { CataloguePickerState, DepartmentNode, PickedPosition, PositionNode } from './CataloguePicker.ts';
import { GroupedColumns } from './GroupedColumns.tsx';

interface Props {
  picker: Source<CataloguePickerState>;
  searchText: Provider<string>;
  /**
   * Held outside, because the columns are taken down while a search is shown.
   */
  groupIndex: Provider<number>;
  /** Scrolling through the positions moves the marked group. */
  followsScroll?: boolean;
  mark?: 'strong' | 'soft';
  /**
   * Replaces the picker's own marks on departments and positions alike. The group counts and the
   * disabled positions still follow the picker.
   */
  isMarked?: (node: PositionNode | DepartmentNode) => boolean;
  onPosition: (position: PositionNode) => void;
  onDepartment: (department: DepartmentNode) => void;
  /** Returns whether the search is over. */
  onHit: (hit: PickedPosition) => boolean;
  /** A hit tells its group as well as its department. */
  showsPath?: boolean;
  onSave: () => void;
  /** What is picked so far. */
  children: ComponentChildren;
}

/** The catalogue of positions: group by group, or what a typed text finds in it. */
export function CataloguePickerPage({ searchText, onSave, children, ...rest }: Props) {
  const typed = useWatch(searchText);
  // Writes to the shared provider, which redraws this page and gives the picker its new text.
  const search = (text: string) => searchText.holder.setState(text);
  return (
    <Page right={<TextAction label="保存" onClick={onSave} />}>
      <div class="h-full flex flex-col">
        {children}
        <SearchField class="shrink-0 px-15 pb-10" label="搜索职位" hint="请输入" value={typed} onChange={search} />
        <div class="grow min-h-0 border-t border-second">
          {typed ? <Hits typed={typed} onFound={() => search('')} {...rest} /> : <Groups {...rest} />}
        </div>
      </div>
    </Page>
  );
}

/**
 * Taken from the page's props by name, so that their types stay in one place.
 */
type GroupsProps = Pick<
  Props,
  'picker' | 'groupIndex' | 'followsScroll' | 'mark' | 'isMarked' | 'onPosition' | 'onDepartment'
>;

function Groups(props: GroupsProps) {
  const { picker, groupIndex, followsScroll, mark, onPosition, onDepartment } = props;
  // Without a rule of the caller's, a chip is marked when the picker has selected its node.
  const { isMarked = ({ isSelect }) => isSelect } = props;
  const { groups } = useWatch(picker);
  // Sections are built from the same array as the groups, so the section at an index belongs to
  // the group at that index. The first chip of a block stands for the whole department and is
  // never disabled, so it can be tapped again while its positions are locked. It counts towards
  // the block's estimated height: five positions make six chips, three rows and 21 + 3 * 50 =
  // 171px.
  return (
    <GroupedColumns
      groups={groups}
      index={groupIndex}
      followsScroll={followsScroll}
      sections={groups.map(({ departments }) =>
        departments.map((department) => (
          <ChipBlock key={department.value} title={department.label}>
            <CatalogueChip
              label="全部"
              selected={isMarked(department)}
              mark={mark}
              onClick={() => onDepartment(department)}
            />
            {department.positions.map((position) => (
              <CatalogueChip
                key={position.value}
                label={position.label}
                selected={isMarked(position)}
                mark={mark}
                disabled={position.disabled}
                onClick={() => onPosition(position)}
              />
            ))}
          </ChipBlock>
        )),
      )}
    />
  );
}

/**
 * `typed` serves for marking the found text; the finding itself was done by the picker.
 */
type HitsProps = Pick<Props, 'picker' | 'onHit' | 'showsPath'> & { typed: string; onFound: () => void };

function Hits({ picker, typed, onHit, showsPath, onFound }: HitsProps) {
  // Stays above the early return, since hooks have to run in the same order on every draw.
  const { hits } = useWatch(picker);
  if (hits.length === 0) return <StatusPlaceholderView kind={PlaceholderKind.empty} />;
  // The position's value is the key, so it may occur once among the hits. A tap calls `onHit`
  // first, and the text is cleared only when that returns true. On false, as when a limit refuses
  // the pick, the list and the text stay for another try.
  return (
    <ul class="h-full overflow-y-auto overscroll-contain">
      {hits.map((hit) => (
        <li key={hit.position.value} class="mx-15 border-b-[0.5px] border-second">
          <button
            type="button"
            class="w-full min-h-48 py-10 text-left break-words active:opacity-60"
            onClick={() => onHit(hit) && onFound()}
          >
            {showsPath ? <HitWithPath hit={hit} typed={typed} /> : <HitLine hit={hit} typed={typed} />}
          </button>
        </li>
      ))}
    </ul>
  );
}

interface HitProps {
  hit: PickedPosition;
  typed: string;
}

/**
 * One line, with the department after a slash. Marks go on the position's label alone, because the
 * search compares nothing else.
 */
const HitLine = ({ hit, typed }: HitProps) => (
  <span class="text-15 text-tertiary">
    <MarkedText text={hit.position.label} marks={typed} />/{hit.department}
  </span>
);

/**
 * Two lines, for places where the department's name alone wouldn't tell where the position stands.
 */
const HitWithPath = ({ hit, typed }: HitProps) => (
  <>
    <span class="block text-16 font-bold">
      <MarkedText text={hit.position.label} marks={typed} />
    </span>
    <span class="block text-12 text-tertiary">
      {hit.group}-{hit.department}
    </span>
  </>
);
