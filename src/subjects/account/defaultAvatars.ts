import { config } from '../../platform/config.ts';
import { defaultAvatarPaths } from '../../records/options.ts';

const addressOf = (path: string) => new URL(path, config.imageUrl).href;

/** Drawn faces, for those who show no photo. */
export const defaultAvatars = {
  female: defaultAvatarPaths.female.map(addressOf),
  male: defaultAvatarPaths.male.map(addressOf),
};
