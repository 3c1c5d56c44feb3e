import { Company, CompanyAlbumImage, envelope } from '../../records/account.ts';
import { bool, list, record } from '../../records/index.ts';
import { CompanyAddress, EnterpriseDossier } from '../../records/jobs.ts';

export class CompanyProfileData extends record('CompanyProfileData', {
  company: Company,
  album_list: list(CompanyAlbumImage),
  address_list: list(CompanyAddress),
  company_dossier: EnterpriseDossier,
  complete: bool,
}) {}

export class CompanyResponse extends envelope('CompanyResponse', Company) {}
export class CompanyProfileResponse extends envelope('CompanyProfileResponse', CompanyProfileData) {}
export class CompanyAlbumResponse extends envelope('CompanyAlbumResponse', list(CompanyAlbumImage)) {}
