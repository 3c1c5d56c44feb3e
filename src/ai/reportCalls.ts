/** What came of asking the service for a report. */
export interface Outcome {
  success: boolean;
  message: string;
}

/** The service refused because no uses are left, and not for another reason. */
export const isQuotaShortMessage = (message: string): boolean => /余额不足|权益|次数|额度|quota/i.test(message);
