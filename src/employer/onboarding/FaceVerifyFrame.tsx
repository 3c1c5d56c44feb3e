import { useState } from 'preact/hooks';
import { useSetUp } from '../../pages/index.ts';
import { hostedPageAt, onAppLink } from '../../platform/hostedPage.ts';
import { launch } from '../../platform/launcher.ts';
import { LoadingView } from '../../ui/LoadingView.tsx';
import { showToast } from '../../ui/toast.tsx';

/** A page that came as text gets an origin of its own, and nothing of the app's. */
const sourceOf = (address: string) =>
  /^https?:/.test(address) ? hostedPageAt(address).url : `data:text/html;charset=utf-8,${encodeURIComponent(address)}`;

/** The identity service's page, or where that is. It stays in its frame, and scans the face in an app of its own. */
export function FaceVerifyFrame({ address }: { address: string }) {
  const [loaded, setLoaded] = useState(false);
  useSetUp(() =>
    onAppLink(async (url) => {
      if (!(await launch(url))) showToast('未能打开支付宝，请确认已安装');
    }),
  );
  return (
    <div class="relative h-full">
      {!loaded && (
        <div class="absolute inset-0">
          <LoadingView />
        </div>
      )}
      <iframe
        title="人脸核身"
        src={sourceOf(address)}
        sandbox="allow-scripts allow-forms allow-same-origin allow-top-navigation-to-custom-protocols"
        allow="camera"
        class="relative block size-full border-0"
        onLoad={() => setLoaded(true)}
      />
    </div>
  );
}
