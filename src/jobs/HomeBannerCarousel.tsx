/*
 * Shows the home banners as a strip that can be swiped and that turns by itself, with a dot for
 * each banner. The strip's scroll position decides which banner is current: `place` works it out,
 * the timer scrolls on from there, and each scroll event copies the result into `current` for the
 * dots. A tap on a card opens a job or a company.
 */
import { useRef, useState } from 'preact/hooks';
import { pushPage, useRoute, useTimer, useWatch } from '../pages/index.ts';
import { useTabShown } from '../ui/KeepAliveTabs.tsx';
import { NetworkImage } from '../ui/NetworkImage.tsx';
import type { HomeBanner } from './CampaignApi.ts';
import { homeBannersProvider } from './homeBanners.ts';
import { CompanyDetailPage, JobDetailPage } from './pages.ts';

const TURN = 4000;
/**
 * The content_type whose content_id is a job's; with another value, null included, the id is taken
 * for a company's.
 */
const TO_JOB = 2;

/** One diagonal wash for each card, from the upper left; the seventh begins again. */
const homeBannerGradients = [
  '#0052d4e0, #4364f7cc, #6fb1fccc',
  '#11998ee0, #38ef7dc7',
  '#8e2de2e0, #4a00e0cc',
  '#ff416cd9, #ff4b2bbf',
  '#f7971ebf, #ffd200b8',
  '#8360c3e0, #2ebf91bf',
];

export function HomeBannerCarousel() {
  // Until data has arrived, and when it is empty, nothing is drawn, so Carousel can count on at
  // least one banner.
  const banners = useWatch(homeBannersProvider, ({ data }) => data) ?? [];
  return banners.length > 0 ? <Carousel banners={banners} /> : null;
}

function Carousel({ banners }: { banners: readonly HomeBanner[] }) {
  const track = useRef<HTMLElement>(null);
  const [current, setCurrent] = useState(0);
  // A ref, as the timer only needs the latest value and a touch should cause no redraw.
  const held = useRef(false);
  const route = useRoute();
  const tabShown = useTabShown();

  // Rounds to the nearest card, as each is as wide as the strip: at a width of 360, a scrollLeft
  // of 700 gives 1.94 and so 2.
  const place = () => (track.current ? Math.round(track.current.scrollLeft / track.current.clientWidth) : 0);
  useTimer(TURN, () => {
    // Stays put for a lone banner, under a finger, on a hidden tab, beneath another page and in a
    // hidden document.
    if (banners.length < 2 || held.current || !tabShown || !route.isTop() || document.hidden) return;
    if (matchMedia('(prefers-reduced-motion: reduce)').matches) return;
    // Wraps to the first: with three banners, (2 + 1) % 3 is 0. Starting from `place` and not from
    // a counter takes in what was swiped by hand.
    const next = (place() + 1) % banners.length;
    track.current?.scrollTo({ left: next * track.current.clientWidth, behavior: 'smooth' });
  });

  return (
    <div class="px-15 pb-10">
      <section
        ref={track}
        aria-label="推荐单位"
        class="min-h-80 flex overflow-x-auto overscroll-x-contain snap-x snap-mandatory no-scrollbar rounded-10"
        onScroll={() => setCurrent(place())}
        onTouchStart={() => {
          held.current = true;
        }}
        onTouchEnd={() => {
          held.current = false;
        }}
        onTouchCancel={() => {
          held.current = false;
        }}
      >
        {banners.map((banner, i) => (
          <BannerCard key={i} banner={banner} gradient={homeBannerGradients[i % homeBannerGradients.length] ?? ''} />
        ))}
      </section>
      <div class="mt-6 flex justify-center gap-5">
        {banners.map((_, i) => (
          <span
            key={i}
            class={`h-6 rounded-3 bg-brand transition-all ${i === current ? 'w-18 opacity-95' : 'w-6 opacity-45'}`}
          />
        ))}
      </div>
    </div>
  );
}

const trimmed = (text: string | null) => text?.trim() ?? '';

function openBannerTarget({ content_id, content_type }: HomeBanner) {
  // A missing, zero or negative id makes the tap do nothing.
  if (!content_id || content_id < 1) return;
  void pushPage(
    content_type === TO_JOB ? (
      <JobDetailPage jobId={content_id} isAd={0} keyword="" />
    ) : (
      <CompanyDetailPage companyId={content_id} />
    ),
  );
}

/**
 * Lays the colour wash over the picture and the text over both. The logo's fallback is the first
 * character of the title, or '?' for an empty title; spreading the string keeps a character made
 * of two code units whole. A title longer than 10 leaves the description one line instead of two.
 */
function BannerCard({ banner, gradient }: { banner: HomeBanner; gradient: string }) {
  const title = trimmed(banner.title);
  return (
    <button
      type="button"
      class="relative w-full shrink-0 snap-start snap-always px-12 py-6 flex items-center gap-10 rounded-10 overflow-hidden text-left text-white"
      onClick={() => openBannerTarget(banner)}
    >
      <NetworkImage src={trimmed(banner.pic_url)} class="absolute! inset-0" />
      <span class="absolute inset-0" style={{ background: `linear-gradient(to bottom right, ${gradient})` }} />
      <NetworkImage
        src={trimmed(banner.logo)}
        class="size-48 rounded-full"
        fallback={
          <span class="size-full grid place-items-center rounded-10 bg-white/25 text-18 font-bold">
            {[...title][0] ?? '?'}
          </span>
        }
      />
      <span class="relative flex-1 min-w-0">
        <span class="line-clamp-2 text-16 leading-[1.25] font-semibold">{title || '诚聘'}</span>
        <span class={`mt-4 text-12 leading-[1.35] opacity-90 ${title.length > 10 ? 'line-clamp-1' : 'line-clamp-2'}`}>
          {trimmed(banner.description) || 'Welcome to our team.'}
        </span>
      </span>
      <span class="relative shrink-0 px-10 py-4 rounded-20 border border-white text-12 font-semibold">诚聘英才</span>
    </button>
  );
}
