import { InteractionManager, VirtualizedList } from 'react-native';

/** How long a list may draw further rows at a stretch. */
const DRAWING_MS = 10;

type List = { componentDidUpdate(before: object): void; _maybeCallOnEdgeReached(): void };

/**
 * Whoever jumps to the end of a list is there before its last rows are drawn, and a list doesn't take
 * that for its end. Where their height was known before, it would not look again: no next page came.
 */
function lookForEndOnceDrawn(): void {
  const list: List = VirtualizedList.prototype as never;
  const { componentDidUpdate } = list;
  list.componentDidUpdate = function (before) {
    componentDidUpdate.call(this, before);
    this._maybeCallOnEdgeReached();
  };
}

// The app begins once the browser is through with its file. Whatever loads something or fails while the
// file still runs makes a browser that is being watched, as in every test, read all of it a second time
// for the trace.
queueMicrotask(() => {
  // Without a limit lists wait until the browser is idle: a busy one left them empty for half a minute.
  InteractionManager.setDeadline(DRAWING_MS);
  lookForEndOnceDrawn();
  require('./index.ts');
});
