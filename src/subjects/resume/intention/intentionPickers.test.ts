/*
 * Checks the pickers for areas, positions and job categories through their providers, without
 * rendering a page. Most cases set the unsaved picks directly, call the picker and read what is
 * shown afterwards. The rules at stake are the limits, a whole taking the place of its parts, and
 * the stored choice showing until something is picked. The last table checks where the separate
 * area page opens.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { useAppPhone } from '../../../../server/testing/appPhone.ts';
import { initSelection } from '../../../pickers/areaSelection.ts';
import { jobCategoryPickerProvider, pickedJobCategoriesProvider } from '../../../pickers/JobCategoryPickerNotifier.ts';
import { IntentionCategory, RegionNode, ResumeBasics, ResumeDetail } from '../../../records/resume.ts';
import { dropPersonalState } from '../../../state/index.ts';
import { jobIntentionProvider } from '../JobIntentionController.ts';
import { resumeDetailProvider } from '../resumeDetail.ts';
import { intentionCityPickerProvider, intentionProvinceIndexProvider } from './IntentionCityPickerNotifier.ts';
import { positionPickerProvider, positionSearchTextProvider } from './PositionPickerController.ts';
import {
  pickedIntentionAreasProvider,
  pickedIntentionPositionsProvider,
  shownIntentionAreasProvider,
  shownIntentionPositionsProvider,
} from './pickedIntention.ts';

const phone = useAppPhone();
beforeEach(() => phone.start({ role: 'candidate' }));

const idsOf = (picks: readonly { id: number | null }[]) => picks.map(({ id }) => id);

describe('the areas of a job intention', () => {
  // Positions in the province list, as `selectProvince` takes them, not region codes.
  const [HOT, BEIJING, HEBEI, SHANXI, GUANGDONG] = [0, 1, 3, 4, 19];
  // Writes the cell directly, past the limit and the replacing of parts, so a case can start from
  // any picks. Without ids it sets an empty list, which is not null and so hides the stored areas.
  const pick = (...ids: number[]) =>
    pickedIntentionAreasProvider.holder.setState(ids.map((id) => new RegionNode({ id, name: `${id}` })));
  // Asks for the holder each time, since every change makes a new one; a kept one would show old
  // lists.
  const picker = () => intentionCityPickerProvider.holder;
  // Looks among the cities on show, so the right province, or the hot cities, must be open first.
  const cityRow = (code: number) => picker().state.cities.find(({ value }) => value === code)!;

  // `toggled` is a city, or null for the whole province.
  it.each([
    ['a sixth city is refused', [1, 2, 3, 4, 5], HOT, 440100, false, [1, 2, 3, 4, 5]],
    ['of five picked cities one can go', [1, 2, 3, 4, 440100], HOT, 440100, true, [1, 2, 3, 4]],
    ['a province takes the place of its cities', [440100, 9, 440300], GUANGDONG, null, true, [9, 440000]],
    ['so it also fits beside four others', [130600, 1, 131000, 2, 3], HEBEI, null, true, [1, 2, 3, 130000]],
    ['beside five others it does not', [1, 2, 3, 4, 5], SHANXI, null, false, [1, 2, 3, 4, 5]],
    ['a picked province can go', [1, 2, 3, 4, 140000], SHANXI, null, true, [1, 2, 3, 4]],
    ['the hot cities are no province', [110100], HOT, null, true, [110100]],
  ])('%s', (_, before, province, toggled, taken, after) => {
    // Ids such as 1 to 5 merely fill places. Hebei's case starts with five picks, loses 130600 and
    // 131000, and ends with four: 1, 2, 3 and 130000. Shanxi has no city among its five, so
    // nothing makes room and it is refused.
    pick(...before);
    picker().selectProvince(province);
    const result = toggled ? picker().toggleCity(cityRow(toggled)) : picker().toggleWholeProvince();
    expect([result, idsOf(shownIntentionAreasProvider.read())]).toEqual([taken, after]);
  });

  it('stores a city with its province, also one picked among the hot cities', () => {
    pick();
    picker().toggleCity(cityRow(440100));
    picker().selectProvince(GUANGDONG);
    // The whole province pushes out 440100. The second call takes the province away again and
    // doesn't bring the city back, so 441900 starts from an empty list.
    picker().toggleWholeProvince();
    picker().toggleWholeProvince();
    picker().toggleCity(cityRow(441900));
    picker().selectProvince(HEBEI);
    picker().toggleWholeProvince();
    expect(shownIntentionAreasProvider.read()).toEqual([
      new RegionNode({ id: 441900, pid: 440000, name: '东莞', level: 3 }),
      new RegionNode({ id: 130000, pid: 0, name: '河北省', level: 1 }),
    ]);
  });

  it('counts by province and marks the cities of a whole one as taken', () => {
    // 110100 is picked beside its whole province 110000: Beijing still counts 1, while Guangdong
    // counts its two cities.
    pick(441900, 440100, 131000, 110000, 110100);
    const counts = picker().state.provinces.filter(({ count }) => count > 0);
    expect(counts.map(({ label, count, isSelect }) => [label, count, isSelect])).toEqual([
      ['北京', 1, true],
      ['河北省', 1, false],
      ['广东省', 2, false],
    ]);
    expect(cityRow(440100)).toMatchObject({ isSelect: true, disabled: false });
    expect(cityRow(110100)).toMatchObject({ isSelect: false, disabled: true });
    // The hot cities were on show so far; the row has to look the same under its own province.
    picker().selectProvince(BEIJING);
    expect(cityRow(110100)).toMatchObject({ isSelect: false, disabled: true });
  });
});

describe('the positions of the catalogue', () => {
  const [INTERNAL, SURGERY] = [10006, 10007];
  const pick = (...ids: number[]) =>
    pickedIntentionPositionsProvider.holder.setState(ids.map((id) => new IntentionCategory({ id, name: `${id}` })));
  const picker = () => positionPickerProvider.holder;
  // Despite the `!` this gives undefined for an id that is no department. The table below relies
  // on it to tell departments from positions.
  const departmentOf = (id: number) =>
    picker()
      .state.groups.flatMap(({ departments }) => departments)
      .find(({ value }) => value === id)!;
  const positionOf = (id: number) =>
    picker()
      .state.groups.flatMap(({ departments }) => departments.flatMap(({ positions }) => positions))
      .find(({ value }) => value === id)!;

  it.each([
    ['a sixth position is refused', [1, 2, 3, 4, 5], 10011, false, [1, 2, 3, 4, 5]],
    ['of five one can go', [1, 2, 10011, 4, 5], 10011, true, [1, 2, 4, 5]],
    ['a department takes the place of its positions', [10011, 1, 10012, 2, 3], INTERNAL, true, [1, 2, 3, INTERNAL]],
    ['but not of others', [1, 2, 3, 4, 10011], SURGERY, false, [1, 2, 3, 4, 10011]],
    ['a picked department can go', [1, INTERNAL], INTERNAL, true, [1]],
  ])('%s', (_, before, toggled, taken, after) => {
    pick(...before);
    const department = departmentOf(toggled);
    // With five picks, department 10006 takes the place of its positions 10011 and 10012, which
    // leaves 1, 2, 3 and 10006. Department 10007 has no part among its five, so it would be a
    // sixth pick and is refused.
    const result = department ? picker().toggleDepartment(department) : picker().togglePosition(positionOf(toggled));
    expect([result, idsOf(shownIntentionPositionsProvider.read())]).toEqual([taken, after]);
  });

  it('marks a whole department once, and none of its positions', () => {
    pick(INTERNAL, 10011, 10021, 99);
    // The first group counts the department once and 10021 once. 10011 is covered by its
    // department, and 99 adds to no group.
    expect(picker().state.groups.map(({ count }) => count)).toEqual([2, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0]);
    expect(positionOf(10011)).toMatchObject({ isSelect: false, disabled: true });
    expect(positionOf(10021)).toMatchObject({ isSelect: true, disabled: false });
    // An id is enough to find the pick. 10011 was in the list all along, so it shows as picked
    // once its department no longer covers it.
    picker().removePick(new IntentionCategory({ id: INTERNAL }));
    expect(positionOf(10011)).toMatchObject({ isSelect: true, disabled: false });
  });

  // Matches in other departments, which stay on offer when 10006 itself is picked.
  const elsewhere = ['儿内科', '口腔内科', '肿瘤内科', '中医内科'];
  it.each([
    ['管内科', [], ['心血管内科']],
    ['管内科', [10014], []],
    ['内科', [INTERNAL], elsewhere],
    ['(', [], []],
    ['', [], []],
  ])('finds by %j beside %j what can still be picked', (text, picked, found) => {
    pick(...picked);
    // The text is matched literally: "(" finds nothing, where as a regular expression it would
    // throw. An empty text finds nothing either, instead of everything.
    positionSearchTextProvider.holder.setState(text);
    expect(picker().state.hits.map(({ position }) => position.label)).toEqual(found);
  });

  it('files a job under three categories at most', () => {
    const categories = () => jobCategoryPickerProvider.holder;
    const [internal, surgery] = categories().state.groups[0]!.departments;
    // Three positions fill the limit, so another department is refused. Their own department is
    // accepted, because it replaces all three and leaves one pick.
    for (const position of internal!.positions.slice(0, 3)) expect(categories().togglePosition(position)).toBe(true);
    expect(categories().toggleDepartment(surgery!)).toBe(false);
    expect(categories().toggleDepartment(internal!)).toBe(true);
    expect(pickedJobCategoriesProvider.read()).toMatchObject([{ label: '内科', id: INTERNAL }]);
  });
});

describe('what shows before anything is picked', () => {
  // Area and position share one id, so `shown` lists it twice while both come from the stored
  // resume.
  const stored = (id: number) =>
    new ResumeDetail({
      resume: new ResumeBasics({
        job_area: [new RegionNode({ id, name: '杭州' })],
        job_intention_data: [new IntentionCategory({ id, name: '护士' })],
      }),
    });
  const shown = () => [...idsOf(shownIntentionAreasProvider.read()), ...idsOf(shownIntentionPositionsProvider.read())];

  it('is the stored intention, and never the choice of who used the phone before', () => {
    resumeDetailProvider.holder.take({ data: stored(330100) });
    expect(shown()).toEqual([330100, 330100]);
    // Removing the single area leaves an empty list, not null, so the stored area doesn't come
    // back into view. The job intention still has it, as nothing was confirmed.
    intentionCityPickerProvider.holder.removeArea(new RegionNode({ id: 330100 }));
    pickedIntentionPositionsProvider.holder.setState([new IntentionCategory({ id: 10011 })]);
    expect(shown()).toEqual([10011]);
    expect(idsOf(jobIntentionProvider.read().areas ?? [])).toEqual([330100]);

    // Clears the unsaved picks; otherwise the empty areas and position 10011 would cover the next
    // person's stored choice.
    dropPersonalState();
    resumeDetailProvider.holder.take({ data: stored(440100) });
    expect(shown()).toEqual([440100, 440100]);
    expect(intentionProvinceIndexProvider.read()).toBe(0);
  });
});

it.each([
  [440300, 19, 22, 'a city opens its province'],
  [110000, 1, 1, 'and so does the province'],
  [0, 0, 9, 'the whole country opens the hot cities'],
  [999999, 0, 9, 'a city of no province too'],
  [990000, 0, 0, 'an unknown province has no cities'],
  [undefined, 0, 0, 'without a place no cities are offered'],
])('the area page given %s opens province %i with %i cities: %s', (areaId, index, count, _) => {
  // The index alone can't tell the last cases apart: 999999 and 990000 both give 0, but the first
  // comes with the nine hot cities and the second with none.
  const { selectedIndex, cities } = initSelection(areaId);
  expect([selectedIndex, cities.length]).toEqual([index, count]);
});
