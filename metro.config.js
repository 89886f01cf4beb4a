const { getSentryExpoConfig } = require('@sentry/react-native/metro');
const { missingSettings } = require('./tools/releaseSettings');

// The bundle and its source map carry an id, by which crash reports find the lines of the source.
const config = getSentryExpoConfig(__dirname, { injectReleaseForWeb: false });

const MANIFEST = `${__dirname}/android/app/src/main/AndroidManifest.xml`;

function checkSettings() {
  const missing = missingSettings(process.env, MANIFEST);
  if (missing.length === 0) return;
  throw new Error(
    `A release needs these settings, which README.md explains: ${missing.join(', ')}. ` +
      'Then begin again with "expo prebuild", which writes some of them into the Android project.',
  );
}

// A module is evaluated at its first use, so that the first screen does not wait for the others.
config.transformer.getTransformOptions = async (_files, { dev, platform }) => {
  if (platform === 'android' && !dev) checkSettings();
  return { transform: { experimentalImportSupport: false, inlineRequires: true } };
};

config.resolver.resolveRequest = (context, name, platform) => {
  // The crash client's screen recorder works in browsers only; a phone's bundle leaves it out.
  if (platform === 'android' && name.startsWith('@sentry-internal/replay'))
    return { type: 'empty' };
  // One form of it for all: inlined requires hide which of them were imports, and it would come twice.
  const isESMImport = name === '@sentry/core' || context.isESMImport;
  return context.resolveRequest({ ...context, isESMImport }, name, platform);
};

module.exports = config;
