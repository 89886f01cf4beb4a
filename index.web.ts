// The app begins once the browser is through with its file. Whatever loads something or fails while the
// file still runs makes a browser that is being watched, as in every test, read all of it a second time
// for the trace.
queueMicrotask(() => require('./index.ts'));
