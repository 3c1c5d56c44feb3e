import { int, record, text } from '../../records/index.ts';
import { RegionNode } from '../../records/resume.ts';
import { keptHolder, StateHolder } from '../../state/index.ts';

class GuestIntention extends record('GuestIntention', {
  /** 1 studies, 2 works. */
  identity: int.or(2),
  expectedPosition: text,
  workCity: RegionNode,
}) {}

/** What somebody without an account says about the work they look for; the guest's job list starts from it. */
class GuestIntentionNotifier extends StateHolder<GuestIntention> {
  setIdentity = (identity: number): void => this.setState(this.state.with({ identity }));
  setExpectedPosition = (expectedPosition: string): void => this.setState(this.state.with({ expectedPosition }));
  setWorkCity = (workCity: RegionNode): void => this.setState(this.state.with({ workCity }));
}

export const guestIntentionProvider = keptHolder((ref) => new GuestIntentionNotifier(ref, new GuestIntention()));
