/*
 * Holds an address while it is being entered and offers the two ways to fill it in; saving is left
 * to the caller.
 */
import { useState } from 'preact/hooks';
import { showRegionPicker } from '../../pickers/regionPicker.ts';
import { CompanyAddress } from '../../records/jobs.ts';
import { askText } from '../writing/askText.tsx';

export const ADDRESS_DETAIL = '详细地址（街道/门牌号）';

/** An address being entered: its district from the wheels, its street on a page of its own. */
export function useAddressForm(before: CompanyAddress | null) {
  // `before` counts on the first render only; a later value doesn't replace what was entered.
  const [address, setAddress] = useState(() => before ?? new CompanyAddress());

  const pickRegion = () =>
    showRegionPicker(
      (province_name, city_name, area_name, province_id, city_id, area_id) =>
        setAddress((now) => now.with({ province_name, city_name, area_name, province_id, city_id, area_id })),
      {
        provinceCode: address.province_id ?? 110000,
        cityCode: address.city_id ?? 110100,
        districtCode: address.area_id ?? 110101,
      },
    );
  const editDetail = async () => {
    const detail = await askText({ title: ADDRESS_DETAIL, text: address.detail, maxLength: 50 });
    // An empty answer keeps the old street. The update starts from the current state, so a
    // district picked meanwhile isn't lost.
    if (detail) setAddress((now) => now.with({ detail }));
  };
  return { address, setAddress, pickRegion, editDetail };
}
