const { existsSync, readFileSync } = require('node:fs');
const storeSettings = require('./storeSettings.json');

const UPDATE_KEY = 'EXPO_PUBLIC_CODE_UPDATE_KEY';
/** Names of sample sites end so: a bundle for one of them reaches nobody. */
const SAMPLE_SITE = /^https:\/\/[^/]+\.example\/*$/;

/** A key has several lines, and XML, shells and their settings each write the ends in their own way. */
const inOneLine = (key) => key.replace(/&#x?\w+;|\\n|\s/g, '');

/** Phones take code updates from anybody, unless the manifest says whose signature they must bear. */
function namesUpdateKey(manifest, key) {
  const [, named = ''] =
    manifest.match(/"com\.hotupdater\.PUBLIC_KEY" android:value="([^"]*)"/) ?? [];
  return inOneLine(named) === inOneLine(key);
}

/** Names the settings that a release for the store lacks, be it here or in the generated Android project. */
exports.missingSettings = (settings, manifestFile) => {
  if (SAMPLE_SITE.test(settings.EXPO_PUBLIC_SITE_ORIGIN)) return [];
  const missing = storeSettings.filter((name) => !settings[name]);
  const key = settings[UPDATE_KEY];
  if (key && existsSync(manifestFile) && !namesUpdateKey(readFileSync(manifestFile, 'utf8'), key)) {
    missing.push(`${UPDATE_KEY} (in the Android project)`);
  }
  return missing;
};
