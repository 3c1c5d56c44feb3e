/*
 * Asks the service for the casting reminders that the member centre shows.
 */
import { api } from '../../net/index.ts';
import { CastingRemindersResponse } from './centreRecords.ts';

export const MemberCenterApi = {
  getCastingReminders: () => api.get('/v1/candidate/casting/weekly', null, CastingRemindersResponse),
};
