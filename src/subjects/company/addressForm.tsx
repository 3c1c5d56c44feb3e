import { showRegionPicker } from '../../pickers/regionPicker.ts';
import { type CompanyAddress, regionOf } from '../../records/jobs.ts';
import { FormSelectRow } from '../../ui/FormSelectRow.tsx';
import { askText } from '../writing/askText.tsx';

/** Whether nothing is missing that the rows ask for. */
export const isWholeAddress = ({ city_id, detail }: CompanyAddress): boolean => Boolean(city_id && detail);

interface Props {
  address: CompanyAddress;
  onChange: (address: CompanyAddress) => void;
  /** What the district is called here, and what stands between its parts. */
  title: string;
  between: string;
}

const DETAIL = '详细地址（街道/门牌号）';

/** The district from the wheels, and the street on a page of its own. */
export function AddressRows({ address, onChange, title, between }: Props) {
  const pickRegion = () =>
    showRegionPicker(
      (province_name, city_name, area_name, province_id, city_id, area_id) =>
        onChange(address.with({ province_name, city_name, area_name, province_id, city_id, area_id })),
      {
        provinceCode: address.province_id ?? 110000,
        cityCode: address.city_id ?? 110100,
        districtCode: address.area_id ?? 110101,
      },
    );
  const editDetail = async () => {
    const detail = await askText({ title: DETAIL, text: address.detail, maxLength: 50 });
    if (detail) onChange(address.with({ detail }));
  };
  return (
    <>
      <FormSelectRow
        title={title}
        value={address.city_id ? regionOf(address, between) : null}
        placeholder={`请选择${title}`}
        filled
        onClick={pickRegion}
      />
      <FormSelectRow title={DETAIL} value={address.detail} placeholder="请输入详细地址" filled onClick={editDetail} />
    </>
  );
}
