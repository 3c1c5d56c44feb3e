import { api } from '../../net/index.ts';
import {
  ResumeTemplateDetailResponse,
  ResumeTemplateListResponse,
  TemplateAccessResponse,
  TemplateIapOrderResponse,
  TemplateOfferResponse,
  TemplateOrderResponse,
} from './templateRecords.ts';

const TEMPLATES = '/v1/candidate/resume_templates';
const platform = { platform: 'android' };

export const ResumeTemplateApi = {
  listTemplates: () => api.get(TEMPLATES, { page: 1, page_size: 50, ...platform }, ResumeTemplateListResponse),
  getDetail: (id: number) => api.get(`${TEMPLATES}/${id}`, platform, ResumeTemplateDetailResponse),
  getAccessRights: (id: number) => api.get(`${TEMPLATES}/${id}/access_rights`, platform, TemplateAccessResponse),
  getOffer: (id: number) => api.get(`${TEMPLATES}/${id}/purchase/offer`, platform, TemplateOfferResponse),
  createOrder: (id: number) => api.post(`${TEMPLATES}/${id}/orders`, { channel: 'ANDROID' }, TemplateIapOrderResponse),
  getOrder: (orderNumber: string) =>
    api.get(`${TEMPLATES}/orders/${encodeURIComponent(orderNumber)}`, null, TemplateOrderResponse),
};

export const templateOrderStatus = async (orderNumber: string): Promise<string> =>
  (await ResumeTemplateApi.getOrder(orderNumber)).data?.status ?? '';
