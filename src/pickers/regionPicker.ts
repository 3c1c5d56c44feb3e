/*
 * Lets a region be chosen on linked wheels and hands its names and codes to the caller. Opening
 * and turning both draw their rows from `regionsAfter`, so each wheel follows from the ones to its
 * left. Whether there is a third wheel is settled on opening, and the layout, the text size and
 * the answer depend on it.
 */
import { chosenIn, type OptionsAfter, openCascade, turnCascade } from './cascade.ts';
import { cascadeWheels, textSizeOf } from './optionPickers.ts';
import { showPickerSheet } from './PickerSheet.tsx';
import { type RegionOption, RegionTable } from './RegionTable.ts';

/** Where the wheels start. Only a district code brings the third wheel. */
export interface InitialRegion {
  provinceCode?: number | null;
  cityCode?: number | null;
  districtCode?: number | null;
  provinceName?: string;
  cityName?: string;
}

/** Without a third wheel there is no district; a city without districts has an empty name and the code 0. */
type OnRegion = (
  provinceName: string,
  cityName: string,
  districtName: string | undefined,
  provinceCode: number,
  cityCode: number,
  districtCode: number | undefined,
) => void;

const provinces = RegionTable.provinceNames.map(
  (name, i): RegionOption => ({ name, code: RegionTable.provinceCodes[i] ?? 0 }),
);

/**
 * The city is asked first, since a province is chosen whenever a city is. Cities are found by the
 * province's name, districts by the city's code.
 */
const regionsAfter: OptionsAfter<RegionOption> = ([province, city]) =>
  city ? RegionTable.districtsOfCity(city.code) : province ? RegionTable.citiesOfProvince(province.name) : provinces;

export function openRegions({ provinceCode, cityCode, districtCode, provinceName, cityName }: InitialRegion) {
  // For the province a code other than 0 goes before the name; for the city the name goes before
  // the code.
  const wanted = [
    ({ name, code }: RegionOption) => (provinceCode ? code === provinceCode : name === provinceName),
    ({ name, code }: RegionOption) => (cityName ? name === cityName : code === cityCode),
  ];
  if (districtCode != null) wanted.push(({ code }) => code === districtCode);
  return openCascade(regionsAfter, wanted);
}

export const turnRegions = (columns: ReturnType<typeof openRegions>, place: number, row: number) =>
  turnCascade(regionsAfter, columns, place, row);

export function showRegionPicker(onConfirm: OnRegion, initial: InitialRegion = {}): Promise<boolean> {
  const start = openRegions(initial);
  // With two wheels, a name of 7 characters is written at 18 instead of 16.
  const sizeOf = (text: string) => textSizeOf(text, start.length > 2 ? 0 : 2);
  return showPickerSheet(start, {
    label: '选择地区',
    class: start.length > 2 ? 'px-8 gap-4' : undefined,
    columns: (columns) => cascadeWheels(columns, ['省份', '城市', '区县'], ({ name }) => name, sizeOf),
    turn: turnRegions,
    onConfirm: (columns) => {
      const none = { name: '', code: 0 };
      // The defaults also fill `third` when there are only two wheels, so the number of columns
      // has to decide whether a district is reported.
      const [province = none, city = none, third = none] = chosenIn(columns);
      const district = columns.length > 2 ? third : undefined;
      onConfirm(province.name, city.name, district?.name, province.code, city.code, district?.code);
    },
  });
}
