/*
 * Checks `callHost` and `sendOnWire` against a faked phone bridge. The stubbed `window` makes
 * `onPhone()` true, so requests go through the host and not the relay. The tests share one mock,
 * `call`, which uses up its queued answers in order before its lasting implementation applies.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { toBase64 } from './bytes.ts';
import { callHost, HostError, HostTimeoutError, MissingHandlerError } from './host.ts';
import { sendOnWire, type WireRequest } from './http.ts';

type Call = { channel: string; method: string; args: { id?: string; body?: string } };

/** The phone's side of the bridge. */
const call = vi.fn(async (_: Call): Promise<unknown> => ({ value: null }));
beforeAll(() => {
  vi.stubGlobal('window', { Capacitor: { Plugins: { HostBridge: { call, addListener: () => {} } } } });
});
beforeEach(() => {
  call.mockReset();
});
afterAll(() => {
  vi.unstubAllGlobals();
});

/**
 * Stays pending, so only a time limit or an abort can end the wait.
 */
const never = () => new Promise(() => {});

test('the answers of the host stay apart: a value, none, no such method, a refusal, silence', async () => {
  const answers = [{ value: 7 }, { value: null }, { missing: true }, { error: { code: 'denied', message: '不允许' } }];
  for (const answer of answers) call.mockResolvedValueOnce(answer);
  // Serves the fifth call, once the four queued answers are gone; the limit of 20 ms then ends it.
  call.mockImplementation(never);
  const ask = () => callHost('any', 'thing', null, 20);
  expect([await ask(), await ask()]).toEqual([7, null]);
  await expect(ask()).rejects.toThrow(MissingHandlerError);
  await expect(ask()).rejects.toEqual(expect.objectContaining({ code: 'denied', message: '不允许' }));
  await expect(ask()).rejects.toThrow(HostTimeoutError);
  expect(new HostError('a', 'b')).toBeInstanceOf(Error);
});

const request = (changes: Partial<WireRequest> = {}): WireRequest => ({
  method: 'GET',
  url: 'https://api.example/v1/',
  headers: {},
  body: '{"name":"护士"}',
  connectTimeout: 20,
  receiveTimeout: 20,
  ...changes,
});
const bytes = (text: string) => toBase64(new TextEncoder().encode(text));

test('on the phone the host sends, also a body with GET', async () => {
  call.mockResolvedValueOnce({ value: { status: 200, reason: 'OK', headers: {}, body: bytes('你好') } });
  const reply = await sendOnWire(request());
  expect([reply.status, await reply.body.text()]).toEqual([200, '你好']);
  expect(call.mock.calls[0]![0]).toMatchObject({
    channel: 'http',
    method: 'send',
    args: { method: 'GET', body: bytes('{"name":"护士"}') },
  });
});

test('a request ends when the host fails, falls silent, or nobody wants it any more', async () => {
  call.mockResolvedValueOnce({ value: { failure: 'connect' } });
  await expect(sendOnWire(request())).rejects.toMatchObject({ kind: 'connect' });
  call.mockImplementation(never);
  // The two timeouts add up to a limit of 40 ms, and `sendByHost` turns the `HostTimeoutError`
  // into this kind.
  await expect(sendOnWire(request())).rejects.toMatchObject({ kind: 'timeout' });

  // Forgets the recorded calls but keeps the implementation that never answers.
  call.mockClear();
  await expect(sendOnWire(request({ signal: AbortSignal.abort() }))).rejects.toThrow();
  const early = new AbortController();
  const pull = (body: ReadableStreamDefaultController) => {
    early.abort();
    body.close();
  };
  // With a mark of 0 the stream is pulled only when read, so the abort falls while `sendByHost`
  // collects the body, and its check after that has to stop the send.
  const readLate = new ReadableStream({ pull }, { highWaterMark: 0 });
  await expect(sendOnWire(request({ signal: early.signal, body: readLate }))).rejects.toThrow();
  expect(call).not.toHaveBeenCalled();
  const cancel = new AbortController();
  const sent = sendOnWire(request({ signal: cancel.signal, receiveTimeout: 5000 }));
  // The body is encoded asynchronously, so the abort waits until the send is out; the cancel is
  // then the second call, with the same id.
  await vi.waitFor(() => expect(call).toHaveBeenCalledTimes(1));
  cancel.abort();
  await expect(sent).rejects.toThrow();
  expect(call.mock.calls[1]![0]).toMatchObject({ method: 'cancel', args: { id: call.mock.calls[0]![0].args.id } });
});
