import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex } from '@noble/hashes/utils.js';
import { AppChannel } from '../../platform/AppChannel.ts';
import { downloadFile } from '../../platform/fileDownload.ts';
import { Files } from '../../platform/files.ts';
import { showCenterToast } from '../../ui/toast.tsx';

/** Reads piece by piece: a package is larger than what a page should hold at once. */
async function md5Of(path: string, signal: AbortSignal): Promise<string> {
  const hash = md5.create();
  const reader = (await fetch(await Files.url(path), { signal })).body?.getReader();
  for (let step = await reader?.read(); step && !step.done; step = await reader?.read()) hash.update(step.value);
  return bytesToHex(hash.digest());
}

/** Gives the path of the package; one with another digest than expected is thrown away, and the call fails. */
export async function downloadAndVerifyApk(
  url: string,
  signal: AbortSignal,
  expectedMd5: string,
  onProgress: (fraction: number) => void,
): Promise<string> {
  const path = `${await Files.temporaryFolder()}/tvr_upgrade.apk`;
  await downloadFile({ url, path, connectTimeout: 30_000, receiveTimeout: 600_000 }, signal, onProgress);
  if ((await md5Of(path, signal)) !== expectedMd5.toLowerCase()) {
    await Files.delete(path).catch(() => {});
    throw new Error('安装包校验失败，请重新下载');
  }
  return path;
}

export async function installApkOrToast(path: string): Promise<void> {
  try {
    await AppChannel.installApk(path);
  } catch (error) {
    console.log(`[upgrade] install failed: ${error}`);
    showCenterToast('无法调起安装，请前往应用商店更新');
  }
}
