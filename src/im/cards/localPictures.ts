/** Pictures that were sent from this phone, by the address that they got: they needn't be fetched to be shown. */
export const localPictures = new Map<string, string>();
