/*
 * Holds the peers that are shielded, loaded through the messaging client and changed together with
 * the service by add and remove. The state is searched by peer_uid, while the service removes a
 * shield by its id, so remove may have to load the list again first.
 */
import { LoadedHolder, loading } from '../../net/index.ts';
import { list, record } from '../../records/index.ts';
import { keptHolder } from '../../state/index.ts';
import { ImService } from '../ImService.ts';
import { ShieldedPeer } from '../records.ts';

class ShieldsState extends record('ShieldsState', { shields: list(ShieldedPeer).or([]), ...loading }) {
  of(peerUid: string): ShieldedPeer | undefined {
    return this.shields.find(({ peer_uid }) => peer_uid === peerUid);
  }
}

/** From whom this person doesn't want to hear. */
class ShieldsHolder extends LoadedHolder<ShieldsState> {
  protected async fetch() {
    return { shields: await ImService.requireClient().fetchShields() };
  }

  /**
   * A peer who is in the list already isn't entered twice. The new entry carries no id from the
   * service.
   */
  async add(peer_uid: string): Promise<void> {
    await this.changeState(
      () => ImService.requireClient().addShield(peer_uid),
      (state) =>
        state.of(peer_uid) ? state : state.with({ shields: [...state.shields, new ShieldedPeer({ peer_uid })] }),
    );
  }

  async remove(peerUid: string): Promise<void> {
    // Of one that was just added only the service knows the number.
    const id = this.state.of(peerUid)?.id || (await this.fresh()).of(peerUid)?.id;
    // Even the fresh list has no id for this peer, so there is nothing to remove and the call ends
    // quietly.
    if (!id) return;
    await this.changeState(
      () => ImService.requireClient().removeShield(id),
      (state) => state.with({ shields: state.shields.filter(({ peer_uid }) => peer_uid !== peerUid) }),
    );
  }
}

export const shieldsProvider = keptHolder((ref) => new ShieldsHolder(ref, new ShieldsState()));
