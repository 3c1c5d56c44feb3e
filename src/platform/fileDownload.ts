import { storeFile } from './filesStandIn.ts';
import { callHost, hostCalls, onHostCall, onPhone, standIn } from './host.ts';
import { sendOnWire, TransportError } from './http.ts';

interface Download {
  url: string;
  path: string;
  connectTimeout: number;
  receiveTimeout: number;
}

interface Progress {
  id: string;
  received: number;
  total: number;
}

/**
 * Brings a large file straight to the phone's storage, past the page's memory. Fails when it is aborted, when no file
 * came, or when time ran out. Hears of progress only when the sender says how much there is.
 */
export async function downloadFile(
  download: Download,
  signal: AbortSignal,
  onProgress: (fraction: number) => void,
): Promise<void> {
  // An abort that has already happened fires no event, so the listener below would miss it.
  signal.throwIfAborted();
  const id = crypto.randomUUID();
  const stopHearing = onHostCall('files', 'downloadProgress', (args) => {
    const { id: of, received, total } = args as Progress;
    // Other downloads report under the same name, so the id picks out this one. With 50 of 200
    // received, the fraction is 0.25.
    if (of === id && total > 0 && !signal.aborted) onProgress(received / total);
  });
  // Rejects at once on abort, without waiting for the host to confirm; otherwise it never settles.
  const aborted = new Promise<never>((_, reject) => {
    signal.addEventListener('abort', () => {
      void callHost('files', 'cancelDownload', { id }).catch(() => {});
      reject(signal.reason);
    });
  });
  try {
    await Promise.race([callHost('files', 'download', { id, ...download }, 0), aborted]);
  } finally {
    stopHearing();
  }
}

const running = new Map<string, AbortController>();

async function downloadInBrowser({ id, path, ...request }: Download & { id: string }): Promise<void> {
  const stop = new AbortController();
  running.set(id, stop);
  try {
    const { status, headers, body } = await sendOnWire({
      method: 'GET',
      headers: {},
      body: null,
      signal: stop.signal,
      ...request,
    });
    if (status !== 200 || !body.body) throw new TransportError('connect');
    // Without the header the total is 0, and the listener above then passes no progress on.
    const total = Number(headers['content-length'] ?? 0);
    const parts: Uint8Array<ArrayBuffer>[] = [];
    let received = 0;
    const reader = body.body.getReader();
    for (let step = await reader.read(); !step.done; step = await reader.read()) {
      parts.push(step.value);
      received += step.value.length;
      hostCalls('files', 'downloadProgress', { id, received, total });
    }
    // The file is stored only when whole, and not if the abort came after the last piece.
    if (!stop.signal.aborted) storeFile(path, new Blob(parts));
  } finally {
    // A cancel that comes after this finds no entry and does nothing.
    running.delete(id);
  }
}

if (!onPhone()) {
  standIn('files', {
    download: (args) => downloadInBrowser(args as Download & { id: string }),
    cancelDownload: (args) => running.get((args as { id: string }).id)?.abort(),
  });
}
