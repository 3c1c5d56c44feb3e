import { useRef } from 'preact/hooks';
import { useSetUp } from '../../pages/index.ts';
import { hostedPageAt } from '../../platform/hostedPage.ts';
import { launch } from '../../platform/launcher.ts';
import { asJsonMap } from '../../records/index.ts';
import { showToast } from '../../ui/toast.tsx';

/** Such an address would run something here, or reach the phone's files, in place of opening an app. */
const NO_APP = /^(https?|javascript|data|blob|about|file|content|intent):/i;

/** What the page asks the app to open for it: the face is scanned in an app of its own. */
export function appLinkOf(message: Record<string, unknown> | null): string | null {
  const { type, url } = message ?? {};
  return type === 'open' && typeof url === 'string' && /^[a-z][a-z\d+.-]*:/i.test(url) && !NO_APP.test(url)
    ? url
    : null;
}

function readMessage(text: unknown) {
  try {
    return asJsonMap(JSON.parse(`${text}`));
  } catch {
    return null;
  }
}

interface Props {
  /** Where the identity service's page is, or that page itself. */
  address: string;
  /** The page says that there is a result; the service knows which. */
  onFinished: () => unknown;
}

export function FaceVerifyFrame({ address, onFinished }: Props) {
  const frame = useRef<HTMLIFrameElement>(null);
  // A page that came as text gets an origin of its own, which has no name, and nothing of the app's.
  const page = /^https?:/.test(address) ? hostedPageAt(address) : { url: undefined, origin: 'null' };

  useSetUp(() => {
    const onMessage = async (event: MessageEvent) => {
      if (!frame.current || event.source !== frame.current.contentWindow || event.origin !== page.origin) return;
      const message = readMessage(event.data);
      const link = appLinkOf(message);
      if (message?.type === 'finished') onFinished();
      else if (link && !(await launch(link))) showToast('未能打开支付宝，请确认已安装');
    };
    addEventListener('message', onMessage);
    return () => removeEventListener('message', onMessage);
  });

  return (
    <iframe
      ref={frame}
      title="人脸核身"
      {...(page.url ? { src: page.url } : { srcdoc: address, sandbox: 'allow-scripts allow-forms' })}
      allow="camera"
      class="block w-full h-full border-0"
    />
  );
}
