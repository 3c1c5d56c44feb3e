import { table } from '../http/db.ts';
import { type Endpoints, refuse } from '../http/endpoints.ts';

interface PushDevice {
  user_id: number;
  role: string;
  brand: string;
  device_id: string;
  push_token: string;
  app_version: string;
}

export const pushDevices = table((): PushDevice[] => []);

export const push: Endpoints = {
  'POST /v1/:role/push/device': ({ db, user, params, body }) => {
    const { brand, device_id, push_token, app_version } = body;
    if (!brand || !device_id || !push_token) throw refuse(400, '设备信息不完整');
    const devices = pushDevices(db);
    const known = devices.findIndex((device) => device.brand === brand && device.device_id === device_id);
    // One phone belongs to whoever signed in last.
    if (known >= 0) devices.splice(known, 1);
    devices.push({ user_id: user.id, role: params.role ?? '', brand, device_id, push_token, app_version });
    return true;
  },

  'DELETE /v1/:role/push/device': ({ db, user, body }) => {
    const devices = pushDevices(db);
    const known = devices.findIndex(
      (device) => device.user_id === user.id && device.brand === body.brand && device.device_id === body.device_id,
    );
    if (known >= 0) devices.splice(known, 1);
    return true;
  },
};
