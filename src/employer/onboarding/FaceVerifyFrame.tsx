import { useRef, useState } from 'preact/hooks';
import { useSetUp } from '../../pages/index.ts';
import { hostedPageAt } from '../../platform/hostedPage.ts';
import { launch } from '../../platform/launcher.ts';
import { LoadingView } from '../../ui/LoadingView.tsx';
import { showToast } from '../../ui/toast.tsx';
import { readFrameMessage } from './frameMessage.ts';

interface Props {
  /** Where the identity service's page is, or that page itself. */
  address: string;
  /** The page says that there is a result; the service knows which. */
  onFinished: () => unknown;
}

export function FaceVerifyFrame({ address, onFinished }: Props) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [loaded, setLoaded] = useState(false);
  // A page that came as text gets an origin of its own, which has no name, and nothing of the app's.
  const page = /^https?:/.test(address) ? hostedPageAt(address) : { url: undefined, origin: 'null' };

  useSetUp(() => {
    const onMessage = async (event: MessageEvent) => {
      if (!frame.current || event.source !== frame.current.contentWindow || event.origin !== page.origin) return;
      const message = readFrameMessage(event.data);
      if (message?.type === 'finished') onFinished();
      else if (message && !(await launch(message.url))) showToast('未能打开支付宝，请确认已安装');
    };
    addEventListener('message', onMessage);
    return () => removeEventListener('message', onMessage);
  });

  return (
    <div class="relative h-full">
      {!loaded && (
        <div class="absolute inset-0">
          <LoadingView />
        </div>
      )}
      <iframe
        ref={frame}
        title="人脸核身"
        {...(page.url ? { src: page.url } : { srcdoc: address, sandbox: 'allow-scripts allow-forms' })}
        allow="camera"
        class="relative block size-full border-0"
        onLoad={() => setLoaded(true)}
      />
    </div>
  );
}
