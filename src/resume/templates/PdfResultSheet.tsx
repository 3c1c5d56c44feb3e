import { useRoute } from '../../pages/index.ts';
import { Files } from '../../platform/files.ts';
import { shareFile } from '../../platform/share.ts';
import { checkWeChatInstalled, ensureWeChatRegistered, Wechat } from '../../platform/wechat.ts';
import { Icon, type IconName } from '../../ui/Icon.tsx';
import { useOneAtATime } from '../../ui/oneAtATime.ts';
import { showModalSheet } from '../../ui/sheet.tsx';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import { showToast } from '../../ui/toast.tsx';

interface PrintedResume {
  path: string;
  fileName: string;
}

/** What can be done with a resume that has just been printed. */
export const showPdfResultSheet = (file: PrintedResume) =>
  showModalSheet(() => <PdfResultSheet {...file} />, {
    label: '简历 PDF 已生成',
    class: 'rounded-t-20 bg-surface',
  });

async function saveToDevice({ path, fileName }: PrintedResume): Promise<string> {
  const target = `${await Files.documentsFolder()}/resume_pdf/${fileName}`;
  await Files.copy(path, target);
  return `已保存：${target}`;
}

async function sendToWechat({ path }: PrintedResume): Promise<string | undefined> {
  if (!(await checkWeChatInstalled())) return '请先安装微信';
  await ensureWeChatRegistered();
  await Wechat.shareFile(path, '我的简历', '.pdf');
}

/** Each gives what the person is told, if anything. */
const actions: [IconName, string, failed: string, run: (file: PrintedResume) => Promise<unknown>][] = [
  ['download', '保存到本地', '保存失败', saveToDevice],
  ['share', '系统分享', '分享失败', ({ path }) => shareFile(path).then(() => undefined)],
  ['wechat', '微信发送', '微信发送失败', sendToWechat],
];

function PdfResultSheet(file: PrintedResume) {
  const route = useRoute();
  const [start, busy] = useOneAtATime(async (failed: string, run: (file: PrintedResume) => Promise<unknown>) => {
    const text = await run(file).catch((failure: unknown) => `${failed}：${(failure as Error).message}`);
    if (typeof text === 'string' && route.isOpen()) showToast(text);
  });
  return (
    <div class="px-20 pt-10 pb-15 text-center">
      <div class="mx-auto w-36 h-4 rounded-2 bg-outline" />
      <h2 class="mt-16 text-18 font-semibold">简历 PDF 已生成</h2>
      <p class="mt-6 text-12 text-tertiary line-clamp-2 break-all">{file.fileName}</p>
      <div class="py-24 flex">
        {actions.map(([icon, label, failed, run]) => (
          <button
            key={label}
            type="button"
            class="flex-1 flex flex-col items-center gap-8 text-12 text-secondary disabled:opacity-50"
            disabled={busy}
            onClick={() => void start(failed, run)}
          >
            <span class="size-52 grid place-items-center rounded-14 bg-chip text-primary">
              <Icon name={icon} size={24} class={icon === 'wechat' ? 'text-[#07c160]' : ''} />
            </span>
            {label}
          </button>
        ))}
      </div>
      <ThemedButton class="w-full" label="完成" disabled={busy} onClick={() => route.close()} />
    </div>
  );
}
