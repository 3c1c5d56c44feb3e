import { expect, test, vi } from 'vitest';
import { GoHomeTabEvent, SwitchTabEvent, UnreadRecountedEvent } from './events.ts';
import { EventBus } from './index.ts';

test('events reach the listeners of their type a moment later, in order, until those leave', async () => {
  vi.useFakeTimers();
  const heard: string[] = [];
  EventBus.on(SwitchTabEvent, () => {
    throw new Error('a page failed');
  });
  const leave = EventBus.on(SwitchTabEvent, ({ index }) => heard.push(`tab ${index}`));
  EventBus.on(Object, (event) => heard.push(event.constructor.name));
  EventBus.fire(new SwitchTabEvent(1));
  EventBus.fire(new GoHomeTabEvent());
  EventBus.on(GoHomeTabEvent, () => heard.push('too late'));
  expect(heard).toEqual([]);
  await Promise.resolve();
  expect(heard).toEqual(['tab 1', 'SwitchTabEvent', 'GoHomeTabEvent']);
  expect(() => vi.runAllTimers()).toThrow('a page failed');

  EventBus.fire(new SwitchTabEvent(2));
  leave();
  EventBus.fire(new UnreadRecountedEvent());
  await Promise.resolve();
  expect(heard.slice(3)).toEqual(['SwitchTabEvent', 'UnreadRecountedEvent']);
  vi.useRealTimers();
});
