/*
 * Turns the calls of one role into HTTP requests and their replies into typed records. The methods
 * after `request` choose a path and a body and leave the rest to it: the token, the envelope
 * around a reply and the change of HTTP failures into `ImFailure`. The protected posts are there
 * for `ImClient`, which extends this class and falls back on them when its socket can't do the
 * work. Nothing is remembered between calls, so their order is up to the caller.
 */
import { HttpClient, HttpFailure, type Query, resolveUrl } from '../net/index.ts';
import { asJsonMap } from '../records/index.ts';
import { ImFailure } from './ImFailure.ts';
import { ImConversation, ImMessage, ImPeer, ImRole, ImSendAck, ShieldedPeer } from './records.ts';

/**
 * The index signature lets such a message serve as an `HttpBody`: an interface without it isn't
 * assignable to `Record<string, unknown>`.
 */
export interface MessageToSend extends Record<string, unknown> {
  client_msg_id: string;
  to_uid: string;
  kind: number;
  /** JSON text. */
  content: string;
}

/** The messaging service's REST endpoints, for one role. */
export class ImApi {
  /** These endpoints want neither the common headers nor the signature of all others. */
  private readonly restClient = new HttpClient({ connectTimeout: 10_000, receiveTimeout: 15_000 });

  /**
   * `token` is asked again at each request, so a renewed session needs no new instance.
   */
  constructor(
    readonly role: ImRole,
    protected readonly token: () => Promise<string | null>,
  ) {}

  /** Returns the reply's `data`; `path` goes on after the role's own part. */
  async request(method: string, path: string, query: Query = {}, body: HttpBody = null): Promise<unknown> {
    const url = resolveUrl(`/v1/${this.role === ImRole.employer ? 'employer' : 'candidate'}/im/${path}`);
    const headers = { 'content-type': 'application/json', 'jwt-token': (await this.token()) ?? '' };
    let reply: unknown;
    try {
      reply = (await this.restClient.send({ method, url, query, headers, body })).data;
    } catch (failure) {
      if (!(failure instanceof HttpFailure)) throw failure;
      // A refusal with an error status may still bring the service's envelope, whose code and
      // message then reach the caller. Only a failure without such a map becomes 5000.
      reply = asJsonMap(failure.reply?.data);
      if (!reply) throw new ImFailure(5000, '网络不太顺畅，请稍后再试');
    }
    const envelope = asJsonMap(reply) ?? {};
    // Both signs are needed: `{ success: true, code: 0 }` is thrown as a failure with code 0.
    if (envelope.success === true && envelope.code === 200) return envelope.data;
    throw ImFailure.from(envelope, '请求失败');
  }

  /** The newest conversations, at most 50: those that changed since a time, or those older than a given one. */
  async fetchConversations({ updatedAfter = '', before = '', beforeConvId = '' } = {}): Promise<ImConversation[]> {
    const query = { updated_after: updatedAfter, before, before_conv_id: beforeConvId };
    // An empty string means not given and stays out of the query; a call without arguments sends
    // only `limit=50`.
    const given = Object.fromEntries(Object.entries(query).filter(([, value]) => value !== ''));
    return unwrapList(await this.request('GET', 'conversations', { ...given, limit: 50 }), (json) =>
      ImConversation.fromJson(json),
    );
  }

  async fetchMessages(
    convId: string,
    limit: number,
    { afterSeq, beforeSeq }: { afterSeq?: number; beforeSeq?: number } = {},
  ): Promise<ImMessage[]> {
    const query = { conv_id: convId || null, after_seq: afterSeq, before_seq: beforeSeq, limit };
    return unwrapList(await this.request('GET', 'messages', query), (json) => ImMessage.fromJson(json));
  }

  async fetchUsers(uids: readonly string[]): Promise<ImPeer[]> {
    if (uids.length === 0) return [];
    return unwrapList(await this.request('GET', 'users', { ids: uids.join(',') }), (json) => ImPeer.fromJson(json));
  }

  async fetchShields(): Promise<ShieldedPeer[]> {
    return unwrapList(await this.request('GET', 'relations/shields'), (json) => ShieldedPeer.fromJson(json));
  }

  async addShield(targetUid: string): Promise<void> {
    need(targetUid, 'targetUid');
    await this.request('POST', 'relations/shield', {}, { target_uid: targetUid });
  }

  async removeShield(shieldId: string): Promise<void> {
    // Checked first, since an empty id would leave the bare path `relations/shield/`. The encoding
    // below keeps an id with a slash in one path segment.
    need(shieldId, 'shieldId');
    await this.request('DELETE', `relations/shield/${encodeURIComponent(shieldId)}`);
  }

  async reportMessage(msgId: string, reasonType: number): Promise<void> {
    need(msgId, 'msgId');
    await this.request('POST', 'report', {}, { msg_id: msgId, reason_type: reasonType, remark: '' });
  }

  async deleteConversation(convId: string): Promise<void> {
    need(convId, 'convId');
    await this.request('DELETE', `conversations/${encodeURIComponent(convId)}`);
  }

  async setConversationMute(convId: string, mute: boolean): Promise<void> {
    need(convId, 'convId');
    await this.request('PATCH', `conversations/${encodeURIComponent(convId)}`, {}, { is_mute: mute ? 1 : 0 });
  }

  protected async postMessage(message: MessageToSend): Promise<ImSendAck> {
    return ImSendAck.fromJson((await this.request('POST', 'messages', {}, message)) ?? {});
  }

  protected async postRecall(msgId: string): Promise<void> {
    await this.request('POST', 'recall', {}, { msg_id: msgId });
  }

  protected async postRead(convId: string, seq: number): Promise<void> {
    await this.request('POST', 'read', {}, { conv_id: convId, seq });
  }
}

type HttpBody = Record<string, unknown> | null;

export function need(value: string, name: string): void {
  if (value === '') throw new ImFailure(4000, `${name} required`);
}

/**
 * Takes a bare array as well as `{ list: [...] }`; anything else, such as null, gives an empty
 * list instead of a failure.
 */
function unwrapList<T>(data: unknown, read: (json: unknown) => T): T[] {
  const list = Array.isArray(data) ? data : asJsonMap(data)?.list;
  return Array.isArray(list) ? list.map((entry) => read(entry)) : [];
}
