/*
 * Fetches the packs of uses a candidate can buy and orders one of them by its sku_code. Both
 * replies share the fields in reply.
 */
import { api } from '../net/index.ts';
import {
  anything,
  lenientBool,
  lenientInt,
  lenientList,
  lenientReal,
  lenientRecord,
  lenientText,
  record,
} from '../records/index.ts';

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
/**
 * The shape of data is left open here, so whoever reads the order has to check it before use.
 */
class AssetPackageOrderResponse extends record('AssetPackageOrderResponse', { ...reply, data: anything }) {}

export const ValueAddedServicesApi = {
  // The two calls don't name the platform alike: this one sends platform as android, the order
  // sends channel as ANDROID.
  getAssetPackageOffer: () =>
    api.get('/v1/candidate/asset_packages/offer', { platform: 'android' }, AssetPackageOfferResponse),
  createAssetPackageOrder: (sku_code: string) =>
    api.post('/v1/candidate/asset_packages/orders', { sku_code, channel: 'ANDROID' }, AssetPackageOrderResponse),
};
