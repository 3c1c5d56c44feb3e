import { ResponseError } from '../net/index.ts';
import { asBool, asJsonMap, asStringOrEmpty } from '../records/index.ts';
import type { OrderToPay } from './purchase.ts';
import { type AssetPackageSku, ValueAddedServicesApi } from './ValueAddedServicesApi.ts';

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
    orderNumber,
    skuCode: sku_code,
    storeProductId: iap_product_id,
    reused: asBool(order.reused),
  };
}
