/*
 * Gives a file its content type by the ending of its name, and keeps stored files in a table that
 * starts with one sample PDF under `NURSE_RESUME`.
 */
import { extname } from 'node:path';
import { samplePdf } from '../kit/samplePdf.ts';
import { table } from './db.ts';

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.jpeg': 'image/jpeg',
  '.gif': 'image/gif',
  '.webp': 'image/webp',
  '.ico': 'image/x-icon',
  '.woff2': 'font/woff2',
  '.wasm': 'application/wasm',
  '.txt': 'text/plain; charset=utf-8',
  '.pdf': 'application/pdf',
  '.doc': 'application/msword',
  '.docx': 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  '.apk': 'application/vnd.android.package-archive',
};
/**
 * `extname` keeps the dot, so the keys of `TYPES` need it too, in lower case: "A.PNG" is looked up
 * as ".png". An unknown ending, or none, gives plain bytes.
 */
export const typeOf = (name: string) => TYPES[extname(name).toLowerCase()] ?? 'application/octet-stream';

/** The file that the seeded candidate has uploaded. */
export const NURSE_RESUME = 'attachment/2026/11/2/resume-1001.pdf';

/** Stored files by their object key. */
export const files = table(
  () => new Map([[NURSE_RESUME, samplePdf(['Lin Xiaoyu', 'Registered nurse, emergency and intensive care'])]]),
);
