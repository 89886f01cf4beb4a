import { InteractionManager } from 'react-native';

/** How long a list may draw further rows at a stretch. */
const DRAWING_MS = 10;

// The app begins once the browser is through with its file. Whatever loads something or fails while the
// file still runs makes a browser that is being watched, as in every test, read all of it a second time
// for the trace.
queueMicrotask(() => {
  // Without a limit lists wait until the browser is idle: a busy one left them empty for half a minute.
  InteractionManager.setDeadline(DRAWING_MS);
  require('./index.ts');
});
