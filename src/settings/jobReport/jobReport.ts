/*
 * Checks a job report and sends it. findObstacle gives the words for the first thing that is
 * missing, and the page calls sendJobReport only when there is none. Sending adds the device text
 * and trims what was typed.
 */
import type { HttpFailure } from '../../net/index.ts';
import { AndroidDeviceInfoCache } from '../../platform/device.ts';
import { isMobileOrEmail } from '../../records/patterns.ts';
import { ReportApi } from './ReportApi.ts';

interface JobReport {
  jobId: number;
  /** Category and option: "职位虚假-薪资不符". */
  reason: string;
  description: string;
  /** Null when the service knows how to reach who reports. */
  contact: string | null;
}

/** What keeps the report from being sent; null when nothing does. */
export function findObstacle({ jobId, reason, description, contact }: JobReport): string | null {
  if (jobId < 1) return '缺少职位信息，请返回职位页重试';
  if (!reason) return '请选择举报原因';
  // Null passes both contact checks, while an empty or blank text is stopped by this one.
  if (contact !== null && !contact.trim()) return '请填写联系方式';
  if (contact !== null && !isMobileOrEmail(contact.trim())) return '请输入正确的手机号或邮箱';
  return description.trim() ? null : '请填写补充说明';
}

/**
 * A failed device lookup gives an empty text, so it can't keep the report from being sent.
 */
const deviceText = () =>
  AndroidDeviceInfoCache.get().then(
    ({ brand, model }) => `${brand} ${model}`.trim(),
    () => '',
  );

export async function sendJobReport(report: JobReport, pics: readonly string[]): Promise<void> {
  const body = {
    job_id: report.jobId,
    class: report.reason,
    content: report.description.trim(),
    contact: report.contact?.trim() ?? '',
    pics,
    device: await deviceText(),
  };
  // Caught only to log the status; the error is thrown on, since the page needs it to tell the
  // failure and to look for "contact" in its message.
  try {
    await ReportApi.createJobFeedback(body);
  } catch (failure) {
    const { status, message } = failure as HttpFailure;
    console.log(`[JobFeedback] create 请求异常: http=${status} ${message}`);
    throw failure;
  }
}
