/*
 * Runs the album, camera and gallery gates against prepared answers, and checks which callback
 * ran, whether a page or dialog stands open afterwards, and that no notice is left. The table
 * covers the answers; the last test holds the phone's question open to see the notice itself.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { navigator } from '../pages/index.ts';
import { HostError, standIn } from '../platform/host.ts';
import { type PermissionStatus, permissionAnswer } from '../platform/permissions.ts';
import { PermissionHelper } from './PermissionHelper.tsx';
import { overlays } from './toast.tsx';

beforeEach(() => {
  // Both are shared by the whole module: a dialog left open by one case would count as the dialog
  // of the next.
  permissionAnswer.given = {};
  for (const entry of navigator.entries) navigator.close(entry);
});

/**
 * A notice on its way out may still be in the list, so it is not counted.
 */
const notices = () => overlays.read().filter((overlay) => !overlay.leaving && overlay.group === 'notice').length;

test.each<[keyof typeof gates, PermissionStatus, { ran: string[]; dialog: boolean }]>([
  ['ensureAlbumPermission', 'granted', { ran: ['granted'], dialog: false }],
  ['ensureAlbumPermission', 'denied', { ran: ['denied'], dialog: true }],
  ['ensureAlbumPermission', 'permanentlyDenied', { ran: [], dialog: true }],
  ['requestCamera', 'limited', { ran: [], dialog: true }],
  ['requestGallery', 'limited', { ran: [], dialog: false }],
  ['requestGallery', 'permanentlyDenied', { ran: [], dialog: true }],
])('%s, answered with %s', async (gate, answer, expected) => {
  // `pass` calls `onDenied` for 'denied' alone, so 'permanentlyDenied' runs neither callback.
  permissionAnswer.next = answer;
  const ran: string[] = [];
  await gates[gate](
    () => ran.push('granted'),
    () => ran.push('denied'),
  );
  expect({ ran, dialog: navigator.top !== undefined }).toEqual(expected);
  expect(notices()).toBe(0);
});

const gates = {
  ensureAlbumPermission: PermissionHelper.ensureAlbumPermission,
  // The second callback is dropped here, because `requestCamera` would take it for its `purpose`
  // text.
  requestCamera: (granted: () => unknown, _: () => unknown) => PermissionHelper.requestCamera(granted),
  requestGallery: (granted: () => unknown, _: () => unknown) => PermissionHelper.requestGallery(granted),
};

test('the notice stands while the phone asks, and goes also when the phone fails', async () => {
  let fail = () => {};
  const asked = new Promise((_, reject) => {
    fail = () => reject(new HostError('busy', 'another question is open'));
  });
  standIn('permissions', { request: () => asked });
  const done = PermissionHelper.requestCamera(() => {});
  // The notice comes only after the present status has been awaited, hence the waiting.
  await vi.waitFor(() => expect(notices()).toBe(1));
  fail();
  await done;
  expect(notices()).toBe(0);
});
