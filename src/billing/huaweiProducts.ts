/**
 * Translates the service's sku codes into the shop's product ids, and builds or recognises the ids
 * that belong to KESTO amounts. Plain codes go through a fixed table, while a template's id is put
 * together from the number in its code. Both lookups give null for what isn't listed, so a caller
 * has to deal with that before it starts a purchase.
 */
const products: Record<string, string> = {
  D_PLUS_30D: 'DPLUS_30D',
  D_PLUS_60D: 'DPLUS_60D',
  RESUME_DIAGNOSIS_5: 'com.tovarune.pkg.diagnosis.5',
  RESUME_DIAGNOSIS_20: 'com.tovarune.pkg.diagnosis.20',
  RESUME_DIAGNOSIS_30: 'com.tovarune.pkg.diagnosis.30',
  COMPETITION_ANALYSIS_5: 'com.tovarune.pkg.competition.5',
  COMPETITION_ANALYSIS_10: 'com.tovarune.pkg.competition.10',
  COMPETITION_ANALYSIS_20: 'com.tovarune.pkg.competition.20',
  RESUME_PINNED_2: 'com.tovarune.pkg.pinned.2',
  RESUME_PINNED_5: 'com.tovarune.pkg.pinned.5',
  RESUME_PINNED_10: 'com.tovarune.pkg.pinned.10',
  CASTING_INSIGHT_30D: 'com.tovarune.casting.insight',
};

/**
 * The zeros stay outside the group: RESUME_TEMPLATE_01003 yields 1003, and RESUME_TEMPLATE_1002
 * doesn't match.
 */
const TEMPLATE_SKU = /^RESUME_TEMPLATE_0*(1001|1003|1004|1005)$/;

/** The shop's product for what the service sells under this code; null when the shop doesn't carry it. */
export function huaweiProductOf(skuCode: string): string | null {
  // The pattern and the table keys are in capitals, so " d_plus_30d" has to be trimmed and raised
  // before it finds DPLUS_30D.
  const code = skuCode.trim().toUpperCase();
  const template = TEMPLATE_SKU.exec(code)?.[1];
  return template ? `com.tovarune.template.${template}` : (products[code] ?? null);
}

const KESTO = 'com.tovarune.kesto.';
const KESTO_AMOUNTS = [18, 38, 68, 98, 198, 398];

export const kestoProductOf = (amount: number): string | null =>
  KESTO_AMOUNTS.includes(amount) ? `${KESTO}${amount}` : null;

/**
 * Tests the prefix alone; the amount behind it isn't checked against KESTO_AMOUNTS.
 */
export const isKestoProduct = (productId: string): boolean => productId.startsWith(KESTO);
