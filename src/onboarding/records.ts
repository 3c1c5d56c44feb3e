import { int, list, record, text } from '../records/index.ts';

/** A job title that holds the searched text. */
export class PositionSearchHit extends record('PositionSearchHit', {
  id: int,
  /** The group and the department of the position. */
  path: text,
  parent: text,
  /** What stands before the searched text, the text, and what follows it. */
  title: list(text),
}) {
  get textPieces(): readonly string[] {
    return this.title ?? [];
  }
}
