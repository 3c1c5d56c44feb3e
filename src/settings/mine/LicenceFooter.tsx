import { pushPage } from '../../pages/index.ts';
import { config } from '../../platform/config.ts';
import { licences } from '../pages.ts';
import { offerServiceHotline } from './customerService.ts';

/** How to reach the service, and what it is allowed to do. */
export const LicenceFooter = () => (
  <footer class="pt-20 pb-10 flex flex-col items-center text-12 leading-[1.4] text-tertiary">
    <button type="button" class="min-h-44 px-15 active:opacity-50" onClick={() => void offerServiceHotline()}>
      客服电话：{config.serviceHotline}（工作日9:00-18:30）
    </button>
    <div class="flex flex-wrap justify-center">
      {licences.map(({ title, Page }, i) => (
        <span key={title} class="flex">
          {i > 0 && <span class="px-5 leading-36">|</span>}
          <button type="button" class="thumb min-h-36 active:opacity-50" onClick={() => void pushPage(<Page />)}>
            {title}
          </button>
        </span>
      ))}
    </div>
    <p class="mt-5">{config.icpRecord}</p>
  </footer>
);
