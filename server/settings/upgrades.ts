import { createHash } from 'node:crypto';
import { table } from '../http/db.ts';
import { type Endpoints, reply, withoutSignature } from '../http/endpoints.ts';
import { CDN_URL } from '../http/settings.ts';

// Large enough for a progress bar to be seen moving.
const apk = Buffer.alloc(3_000_000, 'an app package for trying the upgrade ');

/** The newest release. Phones with a lower build number are offered it. */
export const release = table(() => ({
  version_code: 1,
  version_name: '1.0.0',
  force: false,
  title: '发现新版本',
  modify_content: '1. 职位列表打开更快\n2. 修复已知问题',
  action: 'download',
  download_url: `${CDN_URL}release/lanxiutong.apk`,
  apk_md5: createHash('md5').update(apk).digest('hex'),
  market_url: '',
}));

export const upgrades: Endpoints = {
  'GET /v1/shared/app/version/check': withoutSignature(({ db, query }) => {
    const newest = release(db);
    return { ...newest, has_update: Number(query.version_code) < newest.version_code };
  }),

  'GET /cdn/release/lanxiutong.apk': withoutSignature(() =>
    reply(apk, { headers: { 'content-type': 'application/vnd.android.package-archive' } }),
  ),
};
