/*
 * Shows how to reach the upload page on a computer and signs the person in there after a scan. One
 * PcUploadLink serves for as long as the page is open: it connects on set-up and is closed on the
 * way out. A scanned text goes through readPageCode, and a code that counts goes to notify, which
 * sends the login over that link.
 */
import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { pushLocation, useRoute, useSetUp } from '../pages/index.ts';
import { config } from '../platform/config.ts';
import { Page } from '../ui/Page.tsx';
import { PrimaryButtonBar } from '../ui/PrimaryButtonBar.tsx';
import { showToast } from '../ui/toast.tsx';
import { PcUploadLink, readPageCode } from './PcUploadLink.ts';
import { AddressPicture, PageCodePicture } from './scanPictures.tsx';

/** Leads to the web page that takes resumes from a computer, and signs the person in there. */
export function PcUploadPage() {
  const route = useRoute();
  // Made in a state initializer so that all renders share one link; a new one per render would
  // lose the socket that the set-up opened.
  const [link] = useState(() => new PcUploadLink());

  const connectRelay = async () => {
    // True also comes back when the link was closed while still opening, so leaving early isn't
    // reported as a failure.
    if (await link.connectRelay()) return;
    console.log('connect error......');
    if (route.isOpen()) showToast('连接失败，请重试');
  };
  useSetUp(() => {
    void connectRelay();
    return () => link.close();
  });

  const scanAndNotify = async () => {
    const text = await pushLocation<string>('/my/resume/upload_scan');
    const code = text ? await readPageCode(text) : null;
    // A scan without a result, a text that isn't a page code, and a page left meanwhile all end
    // without a message.
    if (!code || !route.isOpen()) return;
    if ('refusal' in code) return showToast(code.refusal);
    if (await link.notify(code)) return;
    showToast('连接失败，请重试');
    // Only readies a connection for the next scan; the code just scanned isn't sent again.
    void connectRelay();
  };

  return (
    <Page title="打开电脑浏览器" bottom={<PrimaryButtonBar caption="点击开始扫码" onClick={scanAndNotify} />}>
      <div class="px-15 pt-10 pb-20 flex flex-col gap-24">
        <Step title="第一步" picture={<AddressPicture />}>
          在电脑浏览器中输入“<span class="text-link select-text">{config.webHost}</span>”
        </Step>
        <Step title="第二步" picture={<PageCodePicture />}>
          点击下方按钮，扫码电脑上的二维码
        </Step>
      </div>
    </Page>
  );
}

interface StepProps {
  title: string;
  picture: ComponentChildren;
  children: ComponentChildren;
}

const Step = ({ title, picture, children }: StepProps) => (
  <section>
    <h2 class="text-18 font-semibold leading-[1.3]">{title}</h2>
    <p class="mt-8 text-14 leading-[1.5] break-words text-secondary">{children}</p>
    <div class="mt-14 py-16 rounded-12 bg-subtle flex justify-center">{picture}</div>
  </section>
);
