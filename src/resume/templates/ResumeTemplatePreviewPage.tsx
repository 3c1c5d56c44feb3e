/*
 * Shows the person's resume drawn in one layout, with a bar below to buy the layout or to print
 * it. An id from the address picks the holder, and both the page and its bar work from that one
 * state. The given store entry only helps at the start, since the holder loads the rest and loads
 * again when the page is shown again. `isOwned` decides between watermark notice and none, between
 * price and ownership, and between `purchase` and `print`.
 */
import { payFromPage, tellOfPayments } from '../../billing/pages.ts';
import { hasSessionEnded } from '../../net/index.ts';
import {
  pushLocation,
  useAfterFirstFrame,
  useHolder,
  useRoute,
  useSetUp,
  useShownAgain,
  useWatch,
} from '../../pages/index.ts';
import { formatFen } from '../../records/yuan.ts';
import { PageStatus } from '../../state/index.ts';
import type { Bytes } from '../../ui/media/pictures.ts';
import { useBytesUrl } from '../../ui/media/useBytesUrl.ts';
import { Page } from '../../ui/Page.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { perform } from '../../ui/perform.ts';
import { Spinner } from '../../ui/Spinner.tsx';
import { PlaceholderKind, StatusPlaceholderView } from '../../ui/StatusPlaceholderView.tsx';
import { ThemedButton } from '../../ui/ThemedButton.tsx';
import { showToast } from '../../ui/toast.tsx';
import { showGetTemplateSheet } from './GetTemplateSheet.tsx';
import { showPdfResultSheet } from './PdfResultSheet.tsx';
import {
  type ResumeTemplateDetailController,
  type ResumeTemplateDetailState,
  resumeTemplateDetailProvider,
} from './ResumeTemplateDetailController.ts';
import { ResumeTemplate } from './templateRecords.ts';

interface Props {
  id: number;
  /** The store's entry as JSON, which outlasts a reload; none when the page was opened by its address alone. */
  template?: unknown;
}

/** The person's own resume in one layout, to look at, to buy and to print. */
export function ResumeTemplatePreviewPage({ id, template }: Props) {
  const route = useRoute();
  // An id of 0 or less asks the service nothing and gets the placeholder. The entry arrives as
  // plain JSON, so it must go through `fromJson` before the getters of `ResumeTemplate` exist on
  // it.
  if (id > 0) return <TemplatePreview id={id} given={template ? ResumeTemplate.fromJson(template) : null} />;
  return (
    <Page title="模板预览">
      <StatusPlaceholderView
        kind={PlaceholderKind.empty}
        text="模板不存在或已下架"
        buttonText="返回"
        onButton={() => route.close()}
      />
    </Page>
  );
}

function TemplatePreview({ id, given }: { id: number; given: ResumeTemplate | null }) {
  const controller = useHolder(resumeTemplateDetailProvider(id));
  const state = useWatch(resumeTemplateDetailProvider(id));
  // These are called apart from the controller, as `loadPreview`, `purchase` and `generatePdf` are
  // when passed on below, so none of them may rely on the `this` of the call.
  const { open, load } = controller;
  useSetUp(tellOfPayments);
  useAfterFirstFrame(() => open(given));
  // The page above may have sold a membership, which brings every layout.
  useShownAgain(() => void load());
  // The title comes from the first record that is there, and only then is its name looked at. An
  // empty name therefore gives 模板预览 at once, without trying the next record.
  return (
    <Page
      title={(state.template ?? given ?? state.detail)?.name || '模板预览'}
      background="subtle"
      bottom={state.status === PageStatus.dataFetchState && <BottomBar state={state} controller={controller} />}
    >
      <Body state={state} onLoad={load} onLoadPreview={controller.loadPreview} />
    </Page>
  );
}

interface BodyProps {
  state: ResumeTemplateDetailState;
  onLoad: () => Promise<boolean>;
  onLoadPreview: () => Promise<void>;
}

function Body({ state, onLoad, onLoadPreview }: BodyProps) {
  const { status, error, previews, previewLoading, previewError } = state;
  // The order of these checks matters. An ended session comes before the pages, so even previews
  // already drawn give way to the error.
  if (status === PageStatus.errorState || (previewError !== null && hasSessionEnded()))
    return <PageStateView status={PageStatus.errorState} error={error} onRetry={onLoad} />;
  // Pages that are there win over a later `previewError`: a failed redraw doesn't take them away.
  if (previews.length > 0) return <Previews state={state} />;
  // While a new try is running, an old error may still be set; checking `previewLoading` lets the
  // spinner take its place.
  if (previewError !== null && !previewLoading) {
    return (
      <StatusPlaceholderView
        kind={PlaceholderKind.networkError}
        text={previewError}
        buttonText="重新生成"
        onButton={onLoadPreview}
      />
    );
  }
  return (
    <div role="status" class="h-full flex flex-col items-center justify-center gap-15 text-14 text-secondary">
      <Spinner size={32} />
      预览生成中...
    </div>
  );
}

const Previews = ({ state: { isOwned, previews } }: { state: ResumeTemplateDetailState }) => (
  <div class="px-15 py-12 flex flex-col gap-12">
    {!isOwned && (
      <p class="px-12 py-8 rounded-8 bg-cream text-12 leading-[1.5] text-gold-deep">
        当前为带水印预览，购买模板或开通会员后可使用无水印版本
      </p>
    )}
    {previews.map((bytes, i) => (
      <PreviewPage key={`page ${i + 1}`} bytes={bytes} page={i + 1} />
    ))}
  </div>
);

function PreviewPage({ bytes, page }: { bytes: Bytes; page: number }) {
  // Until there is a URL the white box stands empty. Its fixed 210:297 ratio keeps the pages below
  // from jumping when the picture comes.
  const url = useBytesUrl(bytes);
  return (
    <div class="rounded-8 overflow-hidden bg-white shadow-[0_1px_8px_rgb(0_0_0/0.1)] aspect-210/297">
      {url && <img src={url} alt={`简历第${page}页`} class="w-full" />}
    </div>
  );
}

/**
 * The offer's price counts before the store's. An offer of 1990 fen reduced from 2990 gives ¥19.9
 * with ¥29.9 struck through; with equal prices `original` is null. Without an offer the price is
 * the template's `priceCents`, and nothing is struck through even if the store knows an earlier
 * price.
 */
function priceTexts({ offer, template }: ResumeTemplateDetailState): { price: string; original: string | null } {
  const isReduced = offer !== null && offer.offer_price < offer.original_price;
  return {
    price: `¥${formatFen(offer?.offer_price ?? template?.priceCents ?? 0)}`,
    original: isReduced ? `¥${formatFen(offer.original_price)}` : null,
  };
}

interface BarProps {
  state: ResumeTemplateDetailState;
  controller: ResumeTemplateDetailController;
}

const openVip = () => pushLocation('/my/vip');

function BottomBar({ state, controller }: BarProps) {
  const route = useRoute();
  const { isOwned, access, template, paying, generatingPdf } = state;
  const { price, original } = priceTexts(state);

  const purchase = async () => {
    const way = await showGetTemplateSheet(price);
    // The sheet can stay open for long. If the page has closed meanwhile, or the sheet ended
    // without a choice, no payment may start.
    if (!route.isOpen() || !way) return;
    await (way === 'vip' ? openVip() : payFromPage(controller.purchase));
  };
  const print = async () => {
    const pdf = await perform(controller.generatePdf, { running: '正在生成 PDF...', tell: showToast });
    // Without a PDF there is no result sheet; `perform` has been given `showToast` for what there
    // is to tell.
    if (pdf) await showPdfResultSheet(pdf);
  };

  // Ownership is asked first, so a person who owns the layout sees the PDF texts even while
  // `paying` is still set. The button is disabled by either flag, whichever text it has.
  const buttonText = isOwned ? (generatingPdf ? 'PDF 生成中...' : '使用此模板') : paying ? '支付处理中...' : '立即购买';
  return (
    <footer class="shrink-0 bg-surface border-t border-second">
      {!isOwned && !template?.vipActive && (
        <button type="button" class="w-full min-h-44 text-13 bg-cream text-gold-deep" onClick={() => void openVip()}>
          {'开通会员，全部模板免费用 >'}
        </button>
      )}
      <div class="px-15 py-10 flex items-center gap-15">
        {isOwned ? (
          <p class="flex-1 min-w-0 text-12 text-secondary">
            <span class="block text-16 font-bold text-gold-deep">已拥有</span>
            {access?.access_type === 'vip' ? '会员有效期内免费用' : '已购买，永久可用'}
          </p>
        ) : (
          <p class="flex-1 min-w-0 flex items-baseline gap-6">
            <span class="text-22 font-bold text-urgent">{price}</span>
            {original && <s class="text-12 text-tertiary">{original}</s>}
          </p>
        )}
        <ThemedButton
          class="min-w-150"
          label={buttonText}
          disabled={paying || generatingPdf}
          onClick={isOwned ? print : purchase}
        />
      </div>
    </footer>
  );
}
