import { apiBaseUrl, HttpClient, HttpFailure, type HttpReply, RequestHook, toApiError } from '../../net/index.ts';
import type { Bytes } from '../../ui/media/pictures.ts';

/** Files come without the usual envelope, and the service takes its time to draw them. */
const client = new HttpClient({ connectTimeout: 30_000, receiveTimeout: 120_000, interceptors: [new RequestHook()] });

interface PreviewPageImage {
  bytes: Bytes;
  pageCount: number;
  pageIndex: number;
}

const TEMPLATES = 'v1/candidate/resume_templates';

const post = (path: string, body: Record<string, unknown>) =>
  client.send<Bytes>({
    method: 'POST',
    url: `${apiBaseUrl()}${TEMPLATES}/${path}`,
    body,
    expect: 'bytes',
    accepts: (status) => status < 500,
  });

function messageIn(bytes: Bytes): string | null {
  try {
    const { msg } = JSON.parse(new TextDecoder().decode(bytes));
    return typeof msg === 'string' ? msg : null;
  } catch {
    return null;
  }
}

/** A refusal comes as JSON in the place of the file. */
function checkByteReply({ status, headers, data }: HttpReply<Bytes>, defaultMessage: string): Bytes {
  const isFile = status === 200 && !headers['content-type']?.includes('application/json');
  if (!isFile) throw new Error(messageIn(data) ?? defaultMessage);
  if (data.length === 0) throw new Error(defaultMessage);
  return data;
}

const PDF_MARK = [0x25, 0x50, 0x44, 0x46];

/** The resume as the service prints it: page by page as pictures, and whole as a PDF. */
export const SecondaryApiClient = {
  async previewPage(templateId: number, pageIndex = 0): Promise<PreviewPageImage> {
    const reply = await post(`${templateId}/preview`, { page_index: pageIndex });
    const bytes = checkByteReply(reply, '模板预览生成失败');
    const pageCount = Math.max(1, Number.parseInt(reply.headers['x-page-count'] ?? '', 10) || 1);
    return { bytes, pageCount, pageIndex };
  },

  async downloadPdf(templateId: number): Promise<Bytes> {
    const bytes = checkByteReply(await post(`${templateId}/download`, {}), '简历下载失败');
    if (!PDF_MARK.every((byte, i) => bytes[i] === byte)) throw new Error('下载文件异常，请稍后重试');
    return bytes;
  },
};

/** What the person is told when a preview, a purchase or a download has failed. */
export const templateErrorText = (failure: unknown): string =>
  failure instanceof Error && !(failure instanceof HttpFailure) && failure.message
    ? failure.message
    : toApiError(failure).message || String(failure);
