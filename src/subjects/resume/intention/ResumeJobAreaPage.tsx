/*
 * Shows provinces beside the cities of the open one, with the picked areas as chips above. Taps go
 * to the city picker's holder, which changes the unsaved areas or the open province; the watched
 * providers then bring the new lists back here. Refused picks are told with the limit. The job
 * intention itself is written in `confirm` alone, so leaving the page another way hands nothing
 * over.
 */
import { useRef } from 'preact/hooks';
import { useRoute, useSetUp, useWatch } from '../../../pages/index.ts';
import { GroupColumn } from '../../../pickers/GroupColumn.tsx';
import { PickedChips } from '../../../pickers/PickedChips.tsx';
import { PickerPage } from '../../../pickers/PickerPage.tsx';
import { tellPick } from '../../../pickers/tellPick.ts';
import { useSteadyScroll } from '../../../pickers/useSteadyScroll.ts';
import { Icon } from '../../../ui/Icon.tsx';
import { TextAction } from '../../../ui/TextAction.tsx';
import { ToggleSwitch } from '../../../ui/ToggleSwitch.tsx';
import { showToast } from '../../../ui/toast.tsx';
import { jobIntentionProvider } from '../JobIntentionController.ts';
import { ResumeView } from '../ResumeView.tsx';
import {
  AREA_LIMIT,
  type CityRow,
  intentionCityPickerProvider,
  intentionProvinceIndexProvider,
  type ProvinceRow,
} from './IntentionCityPickerNotifier.ts';
import { pickedIntentionAreasProvider, shownIntentionAreasProvider } from './pickedIntention.ts';

/**
 * Takes the answer of a toggle: false means that the limit refused the pick.
 */
const tellLimit = (taken: boolean) => tellPick(taken, `最多添加${AREA_LIMIT}个地区`);

/**
 * Switches the open province as a whole on or off among the unsaved areas. It hands nothing to the
 * job intention; that is done by `confirm` in the page.
 */
const confirmIntentionAreas = () => tellLimit(intentionCityPickerProvider.holder.toggleWholeProvince());

function onCityTap(city: CityRow) {
  // The button of such a city stays clickable so that a tap can explain itself. Without this
  // branch the city could be added beside its own province, since `toggleCity` doesn't look for
  // that.
  if (city.disabled) showToast('已选择整个省份，暂不能选择具体城市');
  else tellLimit(intentionCityPickerProvider.holder.toggleCity(city));
}

/** Where a candidate wants to work. Only "确定" hands the choice to the job intention. */
export function ResumeJobAreaPage() {
  const route = useRoute();
  const areas = useWatch(shownIntentionAreasProvider);
  const index = useWatch(intentionProvinceIndexProvider);
  const { provinces, cities } = useWatch(intentionCityPickerProvider);
  // Undefined when the index has no row, which is why the uses below allow for a missing province.
  const province = provinces[index];
  // Drops what an earlier visit left behind: null lets the stored areas show again, and index 0
  // opens the hot cities.
  useSetUp(() => {
    pickedIntentionAreasProvider.holder.setState(null);
    intentionProvinceIndexProvider.holder.setState(0);
  });

  const confirm = () => {
    // Null means that nothing was touched, so there is nothing to hand over. An empty list is
    // truthy and does get through: removing every area clears them in the job intention too.
    if (pickedIntentionAreasProvider.read()) jobIntentionProvider.holder.setAreas(areas);
    route.close();
  };
  // The shade over the cities lets taps pass, so a tap on a city of a picked province still
  // reaches `onCityTap` and its message. The index as key of `Cities` mounts a new list for each
  // province instead of reusing the scrolled one.
  return (
    <PickerPage title="选择地区" action={<TextAction label="确定" onClick={confirm} />}>
      <ResumeView>
        {() => (
          <div class="h-full flex flex-col">
            <PickedChips
              picks={areas}
              labelOf={({ name }) => name}
              limit={AREA_LIMIT}
              onRemove={(area) => intentionCityPickerProvider.holder.removeArea(area)}
            />
            <div class="grow min-h-0 flex border-t border-second">
              <GroupColumn
                groups={provinces}
                index={index}
                onTap={(place) => intentionCityPickerProvider.holder.selectProvince(place)}
              />
              <div class="grow min-w-0 flex flex-col">
                {index === 0 ? <HotCitiesHead /> : <WholeProvinceRow province={province} />}
                <div class="relative grow min-h-0">
                  <Cities key={index} cities={cities} />
                  <div
                    class={`absolute inset-0 bg-black/6 pointer-events-none transition-opacity duration-200 ${
                      province?.isSelect ? '' : 'opacity-0'
                    }`}
                  />
                </div>
              </div>
            </div>
          </div>
        )}
      </ResumeView>
    </PickerPage>
  );
}

const HotCitiesHead = () => (
  <div class="px-15 py-10">
    <h3 class="text-14 font-bold">热门城市</h3>
    <p class="text-12 text-tertiary">常用求职城市，点击选择</p>
  </div>
);

/**
 * Draws nothing without a province. The label encloses the switch, so its text belongs to the
 * control, and the handler toggles by the picker's state rather than by a value from the switch.
 */
const WholeProvinceRow = ({ province }: { province?: ProvinceRow }) =>
  province && (
    // biome-ignore lint/a11y/noLabelWithoutControl: the switch is the control
    <label class={`px-15 py-10 flex items-center gap-10 ${province.isSelect ? 'bg-tint' : ''}`}>
      <span class={`grow min-w-0 ${province.isSelect ? 'text-link' : ''}`}>
        <span class="block text-14 font-bold">全{province.label}</span>
        <span class={`block text-12 ${province.isSelect ? '' : 'text-tertiary'}`}>
          {province.isSelect ? '已选整省，与具体城市互斥' : '选择整个省份'}
        </span>
      </span>
      <ToggleSwitch label={`全${province.label}`} value={province.isSelect} onChange={confirmIntentionAreas} />
    </label>
  );

/**
 * A row looks picked, taken by its province, or free. Picked is tested first, but the two never
 * meet: `buildLists` leaves `isSelect` false on a disabled city. So under a whole province no city
 * is ticked and all are dimmed.
 */
function Cities({ cities }: { cities: readonly CityRow[] }) {
  const list = useRef<HTMLUListElement>(null);
  // Gets the ref of the list element, which is the part that scrolls; the head above it stays in
  // place.
  useSteadyScroll(list);
  return (
    <ul ref={list} class="h-full overflow-y-auto overscroll-contain">
      {cities.map((city) => (
        <li key={city.value}>
          <button
            type="button"
            aria-pressed={city.isSelect}
            class={`w-full min-h-45 px-15 py-6 flex items-center gap-10 text-left text-15 ${
              city.isSelect ? 'bg-subtle text-on-tint' : city.disabled ? 'text-tertiary' : ''
            }`}
            onClick={() => onCityTap(city)}
          >
            <span
              class={`shrink-0 size-18 rounded-4 border grid place-items-center ${
                city.isSelect
                  ? 'border-brand bg-brand text-white'
                  : `border-tertiary ${city.disabled ? 'opacity-40' : ''}`
              }`}
            >
              {city.isSelect && <Icon name="check" size={14} strokeWidth={3} />}
            </span>
            <span class="min-w-0 truncate">{city.label}</span>
          </button>
        </li>
      ))}
    </ul>
  );
}
