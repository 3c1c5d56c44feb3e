/** The names under which people are known to the messaging service. */
export const candidateImUid = (userId: number): string => `tovaruneImUser${userId}`;
export const employerImUid = (userId: number): string => `tovaruneHospitalImUser${userId}`;

/** The digits of a messaging account are the person's id. */
export const userIdOf = (account: string): number => Number(account.replaceAll(/[^0-9]+/g, ''));
