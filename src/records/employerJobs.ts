import { envelope } from './account.ts';
import { int, list, real, text } from './fields.ts';
import { CompanyAddress } from './jobs.ts';
import { record } from './record.ts';

/** One of the company's online jobs, with its place of work; codes are shown through the tables of options. */
export class EmployerJobBrief extends record('EmployerJobBrief', {
  id: int,
  source: int,
  title: text,
  salary: int,
  education: int,
  experience: int,
  label: int,
  profess: text,
  rmd: int,
  quick: int,
  hot: int,
  address_id: int,
  province_id: int,
  city_id: int,
  area_id: int,
  towncode: int,
  province_name: text,
  city_name: text,
  area_name: text,
  township: text,
  detail: text,
  lon: real,
  lat: real,
}) {}

export class EmployerJobPage extends record('EmployerJobPage', {
  page: int,
  total: int,
  page_size: int,
  list: list(EmployerJobBrief),
}) {}
export class EmployerJobListResponse extends envelope('EmployerJobListResponse', EmployerJobPage) {}

export class CompanyAddressPage extends record('CompanyAddressPage', {
  list: list(CompanyAddress),
  total: int,
  page: int,
  page_size: int,
}) {}
export class CompanyAddressListReply extends envelope('CompanyAddressListReply', CompanyAddressPage) {}
