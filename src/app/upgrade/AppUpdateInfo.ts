import { type Field, lenientInt, lenientText, record } from '../../records/index.ts';

/** Only a clear yes may bother people, or lock them out. */
const exactly: Field<boolean> = { absent: false, read: (json) => json === true };

const title: Field<string> = {
  absent: '发现新版本',
  read: (json) => (typeof json === 'string' && json) || title.absent,
};

const action: Field<string> = {
  absent: 'download',
  read: (json) => (typeof json === 'string' && json) || action.absent,
};

/** What the service says of the newest version. */
export class AppUpdateInfo extends record('AppUpdateInfo', {
  has_update: exactly,
  force: exactly,
  title,
  version_code: lenientInt.or(0),
  version_name: lenientText,
  modify_content: lenientText,
  action,
  download_url: lenientText,
  apk_md5: lenientText,
  market_url: lenientText,
}) {
  withMarketAction(): AppUpdateInfo {
    return this.with({ action: 'market' });
  }

  /** A package is only installed when it can be proved to be the right one. */
  get bringsPackage(): boolean {
    return this.action === 'download' && this.apk_md5 !== '' && this.download_url.startsWith('https:');
  }
}
