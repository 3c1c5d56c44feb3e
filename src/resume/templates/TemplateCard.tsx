/*
 * Draws one layout of the store as a card, with cover, name and price, and opens its preview. The
 * price texts come ready from `ResumeTemplate`; the card only picks their colour by `entitled`. A
 * cover passes through `resolveTemplateImageUrl` first, and `BlankPage` stands in when it can't be
 * shown.
 */
import { pushLocation } from '../../pages/index.ts';
import { config } from '../../platform/config.ts';
import { Icon } from '../../ui/Icon.tsx';
import { NetworkImage } from '../../ui/NetworkImage.tsx';
import { Spinner } from '../../ui/Spinner.tsx';
import type { ResumeTemplate } from './templateRecords.ts';

/** Pictures of layouts come with a whole address, or with a path on the web host. */
export const resolveTemplateImageUrl = (value: string): string =>
  !value || value.startsWith('http') ? value : `https://${config.webHost}${value}`;

/**
 * The id goes into the address and the entry goes along as JSON. The preview page can do without
 * the entry but not without the id.
 */
export const openTemplate = (template: ResumeTemplate) =>
  pushLocation(`/my/resume/template/preview?id=${template.id}`, template.toJson());

const gold = 'text-gold-deep';

interface Props {
  template: ResumeTemplate;
  onClick: () => unknown;
}

export function TemplateCard({ template, onClick }: Props) {
  // The two labels are independent: a layout bought at a discount shows 已购买 and still has its old
  // price struck through.
  const { name, coverUrl, vipExclusive, entitled, priceLabel, originalPriceLabel } = template;
  return (
    <button
      type="button"
      class="flex flex-col rounded-10 overflow-hidden bg-surface text-left shadow-[0_1px_6px_rgb(0_0_0/0.08)] active:opacity-80"
      onClick={() => void onClick()}
    >
      <span class="relative block">
        <NetworkImage
          src={resolveTemplateImageUrl(coverUrl)}
          class="w-full aspect-70/99 *:object-top"
          placeholder={
            <span class="size-full grid place-items-center bg-second">
              <Spinner size={20} />
            </span>
          }
          fallback={<BlankPage />}
        />
        {vipExclusive && (
          <span class="absolute top-8 left-8 px-6 py-2 flex items-center gap-3 rounded-4 bg-[#3a2f1c] text-11 text-[#f9dda4]">
            <Icon name="crown" size={12} />
            会员专享
          </span>
        )}
      </span>
      <span class="block p-12">
        <span class="text-14 leading-[1.4] line-clamp-2 break-words">{name}</span>
        <span class="mt-6 flex items-baseline gap-6">
          <span class={`text-15 font-bold ${entitled ? gold : 'text-urgent'}`}>{priceLabel}</span>
          {originalPriceLabel && <s class="text-12 text-tertiary">{originalPriceLabel}</s>}
        </span>
      </span>
    </button>
  );
}

/**
 * Heights of the text lines in a picture 99 high; each is also a key, so they must differ. Every
 * third line is short, like the end of a paragraph: those at 50 and 74 are 34 wide, the others 54.
 */
const lines = [30, 36, 50, 56, 62, 74, 80, 86];

/** A written page, for a cover that can't be had. */
const BlankPage = () => (
  <svg viewBox="0 0 70 99" class="size-full bg-[#f4f6fa]" aria-hidden="true">
    <circle cx="55" cy="15" r="7" fill="#d3dcea" />
    <path d="M8 12h26M8 18h18" stroke="#b8c6dc" stroke-width="3" />
    {lines.map((y, i) => (
      <path key={y} d={`M8 ${y}h${i % 3 === 2 ? 34 : 54}`} stroke="#d3dcea" stroke-width="2" />
    ))}
  </svg>
);
