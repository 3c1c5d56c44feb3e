export { chatActions } from './chatActions.ts';
export { chatHistory } from './chatHistory.ts';
export { chatSettings } from './chatSettings.ts';
export { messaging } from './messaging.ts';
