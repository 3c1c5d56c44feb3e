/*
 * Holds the filter and the picked place that the announcement lists share. A change is stored
 * first and announced by AnnouncementFilterChangedEvent afterwards; the order matters, since the
 * lists read the filter when the event makes them restart.
 */
import { isProvinceCode } from '../pickers/regionCodes.ts';
import type { RegionNode } from '../records/resume.ts';
import { AnnouncementFilterChangedEvent } from '../state/events.ts';
import { EventBus, valueCell } from '../state/index.ts';
import { AnnouncementFilter } from './records.ts';

export const announcementFilterProvider = valueCell(AnnouncementFilter.initial);

/** The place that the filter asks for, with its name. */
export const pickedPlaceProvider = valueCell<RegionNode | null>(null);

type MoreFilters = Pick<AnnouncementFilter, 'cat_name' | 'hospital_level' | 'organization'>;

/** Takes over choices; the lists load anew when that asks for something else. */
export function narrowAnnouncements(choices: MoreFilters | Pick<AnnouncementFilter, 'expired'>): void {
  const before = announcementFilterProvider.read();
  const after = before.with(choices);
  announcementFilterProvider.holder.setState(after);
  if (!after.equals(before)) EventBus.fire(new AnnouncementFilterChangedEvent());
}

export function pickAnnouncementPlace(place: RegionNode): void {
  // A place without an id ends with 0 in both fields, whichever way isProvinceCode decides.
  const code = place.id ?? 0;
  const isProvince = isProvinceCode(code);
  pickedPlaceProvider.holder.setState(place);
  // One field is filled and the other cleared, so no former province stays beside a new city:
  // 330000 gives province_id 330000 and city_id 0, and 330100 the reverse.
  announcementFilterProvider.holder.updateState((filter) =>
    filter.with({ province_id: isProvince ? code : 0, city_id: isProvince ? 0 : code }),
  );
  EventBus.fire(new AnnouncementFilterChangedEvent());
}

/**
 * Place and expired are left out of this number.
 */
export const countMoreFilters = ({ cat_name, hospital_level, organization }: MoreFilters): number =>
  [cat_name, hospital_level, organization].filter(Boolean).length;
