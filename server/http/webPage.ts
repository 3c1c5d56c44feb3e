import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { reply, withoutSignature } from './endpoints.ts';

const LOOK = join(import.meta.dirname, 'webPage.css');

/** A page of the web host from its file. All have one look, which comes before their own styles. */
export const webPage = (file: string) =>
  withoutSignature(async () => {
    const [page, look] = await Promise.all([readFile(file, 'utf8'), readFile(LOOK, 'utf8')]);
    const html = page.replace('<style>', () => `<style>\n${look}`);
    return reply(html, { headers: { 'content-type': 'text/html; charset=utf-8' } });
  });
