import { api, ResponseError } from '../net/index.ts';
import {
  anything,
  asBool,
  asJsonMap,
  asStringOrEmpty,
  lenientBool,
  lenientInt,
  lenientList,
  lenientReal,
  lenientRecord,
  lenientText,
  record,
} from '../records/index.ts';
import type { OrderToPay } from './purchase.ts';

/** A pack of uses on offer. */
export class AssetPackageSku extends record('AssetPackageSku', {
  sku_code: lenientText,
  product_name: lenientText,
  amount: lenientInt.or(0),
  price_yuan: lenientReal,
  price_original_yuan: lenientReal,
  is_recommended: lenientBool,
  group: lenientText,
  iap_product_id: lenientText,
}) {}

const reply = { code: lenientInt, status: lenientInt, msg: lenientText };
class AssetPackageOffer extends record('AssetPackageOffer', { items: lenientList(AssetPackageSku) }) {}
class AssetPackageOfferResponse extends record('AssetPackageOfferResponse', {
  ...reply,
  data: lenientRecord(AssetPackageOffer),
}) {}
class AssetPackageOrderResponse extends record('AssetPackageOrderResponse', { ...reply, data: anything }) {}

export const ValueAddedServicesApi = {
  getAssetPackageOffer: () =>
    api.get('/v1/candidate/asset_packages/offer', { platform: 'android' }, AssetPackageOfferResponse),
  createAssetPackageOrder: (sku_code: string) =>
    api.post('/v1/candidate/asset_packages/orders', { sku_code, channel: 'ANDROID' }, AssetPackageOrderResponse),
};

export async function loadPackages(): Promise<readonly AssetPackageSku[]> {
  const { data, msg } = await ValueAddedServicesApi.getAssetPackageOffer();
  if (!data) throw new ResponseError(0, msg || '权益包加载失败');
  return data.items;
}

export async function createPackageOrder({ sku_code, iap_product_id }: AssetPackageSku): Promise<OrderToPay> {
  const { data, msg } = await ValueAddedServicesApi.createAssetPackageOrder(sku_code);
  const order = asJsonMap(data) ?? {};
  // The number stands beside the order or in it.
  const orderNumber = asStringOrEmpty(order.order_number) || asStringOrEmpty(asJsonMap(order.order)?.order_number);
  if (!orderNumber) throw new ResponseError(0, msg || '下单失败，请稍后重试');
  return {
    ...{ orderNumber, skuCode: sku_code, kind: 'valueAddedPackage' },
    ...{ storeProductId: iap_product_id, reused: asBool(order.reused) },
  };
}
