import { anything, int, list, text } from './fields.ts';
import { record } from './record.ts';
import { envelope } from './replies.ts';

/** A name that the service offers while one types. Its id comes as a number or a text, and stays what it is. */
export class SuggestItem extends record('SuggestItem', { id: anything, title: text.required }) {}

class SuggestCategoryRef extends record('SuggestCategoryRef', { title: text, id: int }) {}

export class JobTitleSuggestion extends record('JobTitleSuggestion', {
  id: anything,
  cate1: SuggestCategoryRef,
  cate2: SuggestCategoryRef,
  cate3: SuggestCategoryRef,
  job_title: int,
  title: text.required,
}) {}

export class CollegeSuggestion extends record('CollegeSuggestion', {
  id: anything,
  title: text.required,
  top985: int,
  top211: int,
}) {}

export class SuggestListResponse extends envelope('SuggestListResponse', list(SuggestItem)) {}
export class JobTitleSuggestResponse extends envelope('JobTitleSuggestResponse', list(JobTitleSuggestion)) {}
export class CollegeSuggestResponse extends envelope('CollegeSuggestResponse', list(CollegeSuggestion)) {}
