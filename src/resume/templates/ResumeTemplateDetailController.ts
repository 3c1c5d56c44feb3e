import { buy, type PayChannel } from '../../billing/pages.ts';
import { LoadedHolder, loading, ResponseError } from '../../net/index.ts';
import { Files } from '../../platform/files.ts';
import { bool, held, record, text } from '../../records/index.ts';
import { DeliveredEvent } from '../../state/events.ts';
import { EventBus, family, pageHolder, type Ref } from '../../state/index.ts';
import type { Bytes } from '../../ui/media/pictures.ts';
import { ResumeTemplateApi } from './ResumeTemplateApi.ts';
import { SecondaryApiClient, templateErrorText } from './SecondaryApiClient.ts';
import { goodData, ResumeTemplate, ResumeTemplateDetail, TemplateAccess, TemplateOffer } from './templateRecords.ts';

export class ResumeTemplateDetailState extends record('ResumeTemplateDetailState', {
  /** The store's own entry, when the page was opened from there. */
  template: ResumeTemplate,
  detail: ResumeTemplateDetail,
  access: TemplateAccess,
  offer: TemplateOffer,
  /** The person's resume in this layout, page by page. */
  previews: held<readonly Bytes[]>([]),
  ...loading,
  previewLoading: bool.or(false),
  previewError: text,
  paying: bool.or(false),
  generatingPdf: bool.or(false),
}) {
  get isOwned(): boolean {
    return this.access?.has_access === true;
  }
}

interface PdfGenerationOutcome {
  path: string;
  fileName: string;
}

/** Stands until the service says more: nobody is offered again what they have just paid for. */
const BOUGHT = new TemplateAccess({ has_access: true });

/** What can be done with one layout: see the resume in it, buy it, and have the resume printed. */
export class ResumeTemplateDetailController extends LoadedHolder<ResumeTemplateDetailState> {
  constructor(
    ref: Ref,
    private readonly id: number,
  ) {
    super(ref, new ResumeTemplateDetailState());
    ref.onDispose(EventBus.on(DeliveredEvent, this.refreshAfterPurchase));
  }

  private get item(): string {
    return `resume template ${this.id}`;
  }

  protected async fetch() {
    void this.loadPreview();
    const [detail, access, offer] = await Promise.all([
      ResumeTemplateApi.getDetail(this.id).then(goodData),
      ResumeTemplateApi.getAccessRights(this.id).then(goodData),
      ResumeTemplateApi.getOffer(this.id).then(goodData),
    ]);
    return { detail, access, offer };
  }

  /** With the store's entry, when the page was opened from there. */
  open = (template: ResumeTemplate | null): void => {
    this.publish({ template });
    void this.load();
  };

  /** A newer call takes the place of one that is under way: the pages of a layout just bought carry no watermark. */
  loadPreview = async (): Promise<void> => {
    const current = this.begin('preview');
    this.publish({ previewLoading: true, previewError: null });
    try {
      const first = await SecondaryApiClient.previewPage(this.id);
      const others = Array.from({ length: first.pageCount - 1 }, (_, i) =>
        SecondaryApiClient.previewPage(this.id, i + 1),
      );
      const previews = [first, ...(await Promise.all(others))].map(({ bytes }) => bytes);
      if (current()) this.publish({ previews, previewLoading: false });
    } catch (failure) {
      if (current()) this.publish({ previewLoading: false, previewError: templateErrorText(failure) });
    }
  };

  purchase = async (channel: PayChannel | null): Promise<string> => {
    const { offer, template } = this.state;
    if (!offer || !template || template.id < 1) throw new ResponseError(0, '暂未获取到商品信息');
    return buy({
      ...{ kind: 'resumeTemplate', item: this.item, channel },
      createOrder: () => this.createOrder(offer),
      onPaying: (paying) => this.publish({ paying }),
    });
  };

  private async createOrder({ iap_product_id }: TemplateOffer) {
    const reply = await ResumeTemplateApi.createOrder(this.id).catch((refusal) => {
      // It may be theirs already, bought on another phone.
      void this.load();
      throw refusal;
    });
    const orderNumber = goodData(reply)?.order_number;
    if (!orderNumber) throw new ResponseError(reply.status ?? 200, reply.msg || '下单失败，请稍后重试');
    return { orderNumber, skuCode: `RESUME_TEMPLATE_${this.id}`, storeProductId: iap_product_id };
  }

  /** Whatever was paid for: a membership brings this layout too. */
  private refreshAfterPurchase = ({ item }: DeliveredEvent): void => {
    // The pages on show carry the watermark of a layout that isn't paid.
    if (item === this.item) this.publish({ access: BOUGHT, previews: [] });
    void this.load();
  };

  /** Has the resume printed into a file of its own; the phone clears it away some day. */
  generatePdf = async (): Promise<PdfGenerationOutcome> => {
    this.publish({ generatingPdf: true });
    try {
      const bytes = await SecondaryApiClient.downloadPdf(this.id);
      const fileName = `resume_${this.id}_${Date.now()}.pdf`;
      const path = `${await Files.temporaryFolder()}/${fileName}`;
      await Files.write(path, bytes);
      return { path, fileName };
    } catch (failure) {
      throw new ResponseError(0, templateErrorText(failure));
    } finally {
      this.publish({ generatingPdf: false });
    }
  };
}

export const resumeTemplateDetailProvider = family((id: number) =>
  pageHolder((ref) => new ResumeTemplateDetailController(ref, id)),
);
