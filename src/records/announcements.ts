import { int, list, record, text } from './index.ts';
import { envelope } from './replies.ts';

/** A public recruitment announcement, as lists show it. */
export class AnnouncementItem extends record('AnnouncementItem', {
  id: int,
  title: text,
  type: text,
  /** Who published it. */
  origin: text,
  hospital_level: text,
  /** Departments that are looked for. */
  cat_name: list(text),
  organization: text,
  /** 1 is recommended. */
  rmd: int,
  status: text,
  new: int,
  create_time: text,
  start_time: text,
  end_time: text,
}) {}

class AnnouncementSearchPage extends record('AnnouncementSearchPage', {
  page: int,
  total: int,
  page_size: int,
  list: list(AnnouncementItem),
}) {}

export class AnnouncementSearchResponse extends envelope('AnnouncementSearchResponse', AnnouncementSearchPage) {}
