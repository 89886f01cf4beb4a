// A worker that is told to end leaves at once. By itself it would first wait for every timer that the
// app has set, such as that of the next try, and Jest would kill it and warn of leaks.
const TOLD_TO_END = 2;
process.on('message', ([message]) => message === TOLD_TO_END && process.exit());

module.exports = require('jest-circus/runner');
