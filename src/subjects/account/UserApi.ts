import { api } from '../../net/index.ts';
import { PersonInfoResponse, UserIndexResponse } from './records.ts';

export const UserApi = {
  getUserIndex: () => api.post('/v2/user/index', null, UserIndexResponse),
  updatePersonInfo: (userId: number, changes: { avatar: string } | { post: string }) =>
    api.put(`/v3/users/person_info/${userId}`, changes, PersonInfoResponse),
};
