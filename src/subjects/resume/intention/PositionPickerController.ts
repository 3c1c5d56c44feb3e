/*
 * Connects the general catalogue picker to the positions of the job intention: it reads the shown
 * picks, writes the unsaved ones and turns catalogue nodes into records. Search text and open
 * group sit in cells outside the controller, so pages can pass them on separately.
 */
import { CataloguePicker, type DepartmentNode, type PositionNode } from '../../../pickers/CataloguePicker.ts';
import { IntentionCategory } from '../../../records/resume.ts';
import { pageHolder, type Ref, valueCell } from '../../../state/index.ts';
import { pickedIntentionPositionsProvider, shownIntentionPositionsProvider } from './pickedIntention.ts';

export const POSITION_LIMIT = 5;

export const positionSearchTextProvider = valueCell('');
export const positionGroupIndex = valueCell(0);
/**
 * Kept apart from `positionGroupIndex`, so the guest page and the resume page don't move each
 * other's open group.
 */
export const guestPositionGroupIndex = valueCell(0);

/**
 * Positions and departments become the same kind of record; `level` is carried over from the node.
 */
export const intentionOf = ({ value, parent_id, label, level }: PositionNode | DepartmentNode) =>
  new IntentionCategory({ id: value, pid: parent_id, name: label, level });

/** The positions of the job intention. */
class PositionPickerController extends CataloguePicker<IntentionCategory> {
  constructor(ref: Ref) {
    super(ref, {
      picks: shownIntentionPositionsProvider,
      replace: (picks) => pickedIntentionPositionsProvider.holder.setState(picks),
      searchText: positionSearchTextProvider,
      limit: POSITION_LIMIT,
      pickOf: intentionOf,
    });
  }
}

export const positionPickerProvider = pageHolder((ref) => new PositionPickerController(ref));
