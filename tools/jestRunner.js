// A worker that simply runs out of work frees its whole heap piece by piece first. With the app's
// toolkit in it, that takes longer than Jest waits before it kills the worker and warns of leaks.
process.once('exit', () => process.exit());

module.exports = require('jest-circus/runner');
