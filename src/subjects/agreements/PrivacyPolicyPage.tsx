/*
 * Shows the privacy policy with a working list of contents. Links to a section scroll there, links
 * that begin with "/" open the third-party list, and a tap on the title returns to the top.
 */
import { useRef } from 'preact/hooks';
import { pushPage } from '../../pages/index.ts';
import { DocumentPage } from './DocumentPage.tsx';
import privacyPolicy from './privacyPolicy.md?raw';
import { scrollWithin } from './scrollWithin.ts';
import { ThirdPartySharingListPage } from './ThirdPartySharingListPage.tsx';

export function PrivacyPolicyPage() {
  const scroller = useRef<HTMLDivElement>(null);

  /** "#3" is the third section; every phone breaks the lines elsewhere, so the place is looked up when it is needed. */
  const follow = (_: string, target: string) => {
    const frame = scroller.current!;
    if (target.startsWith('/')) void pushPage(<ThirdPartySharingListPage />);
    if (!target.startsWith('#')) return;
    // Sections count from 1, so "#3" takes index 2; a target without a matching heading is
    // ignored.
    const section = frame.querySelectorAll('h3')[Number(target.slice(1)) - 1];
    if (!section) return;
    const top = section.getBoundingClientRect().top - frame.getBoundingClientRect().top;
    // With the frame scrolled to 200 and the heading 300 below its top edge, this goes to 488,
    // leaving 12 pixels above the heading.
    scrollWithin(300, frame, frame.scrollTop + top - 12);
  };

  return (
    <DocumentPage
      title="岚岫通隐私协议"
      text={privacyPolicy}
      contents
      scroller={scroller}
      onTitle={() => scrollWithin(100, scroller.current!, 0)}
      onLink={follow}
    />
  );
}
