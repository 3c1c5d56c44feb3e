/** What the phone's web view gives a page in a frame, for a browser: a bridge to the app, and links to other apps. */
const WEB_VIEW = `<script>
  if (window !== parent) {
    const tell = (call) => parent.postMessage({ webView: call }, '*');
    window.CaptchaBridge = {
      postMessage: (text) => tell({ method: 'bridgeMessage', name: 'CaptchaBridge', text }),
    };
    addEventListener('click', (event) => {
      const link = event.target.closest('a[href]');
      if (!link || /^https?:$/.test(link.protocol)) return;
      event.preventDefault();
      tell({ method: 'appLink', url: link.href });
    });
  }
</script>`;

export const inWebView = (page: string): string => page.replace(/<head\b[^>]*>/i, (head) => head + WEB_VIEW);
