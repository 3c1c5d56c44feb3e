import { int, list, text } from './index.ts';
import { jobPay } from './salaryRange.ts';

/** What the lists of a candidate's own say about a job, beside what the candidate did with it. */
export const recordedJob = {
  job_title: text,
  company_name: text,
  company_category: int,
  company_size: int,
  hospital_level: int,
  ...jobPay,
  education: int,
  experience: int,
  hr_name: text,
  hr_avatar: text,
  hr_post: text,
  company_tags: list(text),
  city_name: text,
  area_name: text,
  township: text,
  /** 1 still hires. */
  status: int,
  day: text,
  date: text,
  created_at: text,
  updated_at: text,
};
