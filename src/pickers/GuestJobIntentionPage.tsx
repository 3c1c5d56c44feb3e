/*
 * Lets a visitor pick one catalogue entry and hands its name back through the route. A tap on a
 * position, a department or a search hit runs `choose`, which stores the pick and closes at once.
 * The save button closes with the name of the stored pick.
 */
import { useState } from 'preact/hooks';
import { useRoute } from '../pages/index.ts';
import type { IntentionCategory } from '../records/account.ts';
import type { DepartmentNode, PositionNode } from './CataloguePicker.ts';
import { CataloguePickerPage } from './CataloguePickerPage.tsx';
import { PickedChips } from './PickedChips.tsx';
import {
  guestPositionGroupIndex,
  intentionOf,
  positionPickerProvider,
  positionSearchTextProvider,
} from './PositionPickerController.ts';

/** One position for somebody without an account. Closes with its name. */
export function GuestJobIntentionPage() {
  const route = useRoute();
  // Starts empty on each mount and feeds both the mark in the list and the single chip.
  const [chosen, setChosen] = useState<IntentionCategory | null>(null);
  const choose = (node: PositionNode | DepartmentNode) => {
    setChosen(intentionOf(node));
    route.close(node.label);
    return true;
  };
  // Without a pick, `chosen?.name` is undefined, so saving closes the page with no name.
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
