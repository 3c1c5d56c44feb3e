/*
 * Lists the catalogue's positions as chips, one block for each department. Both lists are
 * flattened once, when the module loads, and matched by place; a tap closes the route with an id
 * taken from the entry's `value`.
 */
import { useRoute } from '../pages/index.ts';
import { IntentionCategory } from '../records/resume.ts';
import { valueCell } from '../state/index.ts';
import { CatalogueChip, ChipBlock } from './CatalogueChip.tsx';
import { GroupedColumns } from './GroupedColumns.tsx';
import { type CatalogueEntry, JobCategoryCatalogue } from './JobCategoryCatalogue.ts';
import { PickerPage } from './PickerPage.tsx';

/**
 * Lives outside the component, so each opening of the page hands over the same cell.
 */
const selectedDepartmentIndex = valueCell(0);

const departments = JobCategoryCatalogue.departments.flat();
/**
 * Must keep the order of `departments`: the section at place 2 takes its title from
 * `departments[2]`.
 */
const positionsOfDepartments = JobCategoryCatalogue.positions.flat();

/** One position, found by its department. Closes with an `IntentionCategory`. */
export function SingleIntentionSelectPage() {
  const route = useRoute();
  const onPositionTap = ({ value, label }: CatalogueEntry) =>
    route.close(new IntentionCategory({ id: value, name: label }));
  return (
    <PickerPage title="选择科室">
      <GroupedColumns
        groups={departments}
        index={selectedDepartmentIndex}
        opensAtTop
        sections={positionsOfDepartments.map((positions, d) => (
          <ChipBlock key={d} title={departments[d]?.label ?? ''}>
            {positions.map((position) => (
              <CatalogueChip key={position.value} label={position.label} onClick={() => onPositionTap(position)} />
            ))}
          </ChipBlock>
        ))}
      />
    </PickerPage>
  );
}
