export { assetEndpoints } from './assets.ts';
export { cashier } from './cashier.ts';
export { memberCentre } from './memberCentre.ts';
export { membershipEndpoints } from './memberships.ts';
export { orderEndpoints } from './orders.ts';
export { packages } from './packages.ts';
