import { useState } from 'preact/hooks';
import { HostError, hostCalls, standIn } from '../../platform/host.ts';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import { AppUpdateInfo } from '../upgrade/AppUpdateInfo.ts';
import { showUpgradeDialog } from '../upgrade/UpgradeDialog.tsx';
import { Sample } from './Sample.tsx';

const PACKAGE = 'https://cdn.lanxiutong.example/release/lanxiutong.apk';
const offered = {
  version_name: '1.4.0',
  modify_content: '1. 职位列表打开更快\n2. 聊天里可以发送常用语\n3. 修复已知问题',
  download_url: PACKAGE,
};

const fail = () => {
  throw new HostError('refused', '');
};

/**
 * The payload is turned into JSON text first, so the receiver gets a string, not an object.
 */
const push = (method: string, payload: object) => hostCalls('tvrchan/push', method, JSON.stringify(payload));

/** The package's own digest, as the service would tell it. */
async function digestOfPackage(): Promise<string> {
  // A failed request, a reply that isn't JSON or one without data makes this reject, and the offer
  // that awaits it then ends before its dialog opens.
  const reply = await fetch('/relay/get?url=https://api.lanxiutong.example/v1/v1/shared/app/version/check');
  return (await reply.json()).data.apk_md5;
}

export function ServiceSection() {
  const [ignored, setIgnored] = useState(0);
  // Order decides here: changes are spread last and win over both the fixed fields and the fetched
  // digest. With apk_md5 set to f00d, the digest is still fetched, then replaced. The second
  // argument counts how often the dialog was put off, which the heading shows.
  const offer = async (changes: object) =>
    showUpgradeDialog(
      AppUpdateInfo.fromJson({ ...offered, apk_md5: await digestOfPackage(), ...changes }),
      () => void setIgnored(ignored + 1),
    );
  return (
    <>
      <Sample name={`Upgrade, put off ${ignored} times`}>
        <ThemedButton label="Optional" onClick={() => offer({})} />
        <ThemedButton label="Forced" onClick={() => offer({ force: true })} />
        <ThemedButton kind="outlined" label="Wrong digest" onClick={() => offer({ apk_md5: 'f00d' })} />
        <ThemedButton kind="outlined" label="No digest" onClick={() => offer({ apk_md5: '' })} />
        <ThemedButton
          kind="outlined"
          label="Long notes"
          onClick={() => offer({ modify_content: `${offered.modify_content}\n`.repeat(8) })}
        />
      </Sample>
      <Sample name="From now on the phone">
        <ThemedButton
          kind="outlined"
          label="can't install"
          onClick={() => standIn('tovarune_app/channel', { installApk: fail })}
        />
        <ThemedButton
          kind="outlined"
          label="opens no other app"
          onClick={() => standIn('outside', { open: () => false })}
        />
        <ThemedButton
          kind="outlined"
          label="updates by itself"
          onClick={() => standIn('tvrchan/upgrade', { promptUpdate: () => ({ handled: true }) })}
        />
        <ThemedButton
          kind="outlined"
          label="has no push or statistics"
          onClick={() => {
            // Push and statistics are separate channels, so each needs its own failing init.
            standIn('tvrchan/push', { init: fail });
            standIn('tvrchan/umeng', { init: fail });
          }}
        />
      </Sample>
      <Sample name="Push">
        <ThemedButton
          kind="outlined"
          label="New token"
          onClick={() => push('onPushToken', { brand: 'web', token: crypto.randomUUID() })}
        />
        <ThemedButton
          kind="outlined"
          label="Notification tapped"
          onClick={() => push('onPushClick', { conv_id: '1', msg_id: '1', from_uid: 'tovaruneHospitalImUser1002' })}
        />
      </Sample>
    </>
  );
}
