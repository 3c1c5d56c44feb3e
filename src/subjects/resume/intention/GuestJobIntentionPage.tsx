/*
 * Lets somebody pick one position or one department and closes the route with its name. The choice
 * lives in this component's own state, so the tap handlers leave the unsaved positions of the job
 * intention alone; the catalogue and its search come from the shared picker, while the open group
 * has a cell of its own.
 */
import { useState } from 'preact/hooks';
import { useRoute } from '../../../pages/index.ts';
import type { DepartmentNode, PositionNode } from '../../../pickers/CataloguePicker.ts';
import { CataloguePickerPage } from '../../../pickers/CataloguePickerPage.tsx';
import { PickedChips } from '../../../pickers/PickedChips.tsx';
import type { IntentionCategory } from '../../../records/resume.ts';
import {
  guestPositionGroupIndex,
  intentionOf,
  positionPickerProvider,
  positionSearchTextProvider,
} from './PositionPickerController.ts';

/** One position for somebody without an account. Closes with its name. */
export function GuestJobIntentionPage() {
  const route = useRoute();
  const [chosen, setChosen] = useState<IntentionCategory | null>(null);
  // Serves positions, departments and search hits alike. One choice has no limit that could refuse
  // it, hence the constant true.
  const choose = (node: PositionNode | DepartmentNode) => {
    setChosen(intentionOf(node));
    route.close(node.label);
    return true;
  };
  return (
    <CataloguePickerPage
      picker={positionPickerProvider}
      searchText={positionSearchTextProvider}
      groupIndex={guestPositionGroupIndex}
      followsScroll
      isMarked={({ value }) => value === chosen?.id}
      onPosition={choose}
      onDepartment={choose}
      onHit={({ position }) => choose(position)}
      onSave={() => route.close(chosen?.name)}
    >
      <PickedChips picks={chosen ? [chosen] : []} labelOf={({ name }) => name} onRemove={() => setChosen(null)} />
    </CataloguePickerPage>
  );
}
