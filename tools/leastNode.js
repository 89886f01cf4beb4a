// Loaded before the tool itself: an old Node would stumble over its grammar, and never be told its age.
const { engines } = require('../package.json');

const partsOf = (version) => version.match(/\d+/g).map(Number);
const least = partsOf(engines.node);
const own = partsOf(process.versions.node);
const differs = least.findIndex((part, i) => part !== own[i]);
if (differs >= 0 && own[differs] < least[differs]) {
  console.error(`Node ${least.join('.')} or later is needed; this is ${process.versions.node}.`);
  process.exit(1);
}
