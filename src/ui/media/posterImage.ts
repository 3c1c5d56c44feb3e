import { HttpClient, HttpFailure, ResponseError } from '../../net/index.ts';
import type { Bytes } from './pictures.ts';

const LONGEST_WAIT = 15_000;

async function decoded(url: string): Promise<HTMLImageElement> {
  const picture = new Image();
  picture.src = url;
  await picture.decode();
  return picture;
}

/** A picture of any host, with its type. The request carries nothing of the session. */
export async function fetchPicture(url: string, signal?: AbortSignal): Promise<Blob> {
  const client = new HttpClient({ connectTimeout: LONGEST_WAIT, receiveTimeout: LONGEST_WAIT });
  const { data, headers } = await client.send<Bytes>({ method: 'GET', url, expect: 'bytes', signal });
  return new Blob([data], { type: headers['content-type'] });
}

/** A picture of a foreign origin would lock the canvas it is drawn on, so it comes as bytes. */
async function loadRemote(url: string, signal: AbortSignal): Promise<HTMLImageElement> {
  const local = URL.createObjectURL(await fetchPicture(url, signal));
  try {
    return await decoded(local);
  } finally {
    URL.revokeObjectURL(local);
  }
}

/** A picture that a poster is drawn with. */
export async function loadPosterImage(source: string, fromNetwork: boolean): Promise<HTMLImageElement> {
  if (!fromNetwork) return decoded(source);
  const time = AbortSignal.timeout(LONGEST_WAIT);
  try {
    return await loadRemote(source, time);
  } catch (failure) {
    if (time.aborted) throw new ResponseError(0, '图片加载超时');
    // Where there is no picture, the server's own words are for no reader of this app.
    throw failure instanceof HttpFailure && failure.kind === 'badResponse'
      ? new Error(`no picture: ${source}`)
      : failure;
  }
}
