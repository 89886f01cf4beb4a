const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// A module is evaluated at its first use, so that the first screen does not wait for the others.
config.transformer.getTransformOptions = async (_files, { dev, platform }) => {
  if (platform === 'android' && !dev && !process.env.EXPO_PUBLIC_SITE_ORIGIN) {
    throw new Error('A release needs EXPO_PUBLIC_SITE_ORIGIN: without it, the app has no server.');
  }
  return { transform: { experimentalImportSupport: false, inlineRequires: true } };
};

// The crash client's screen recorder works in browsers only; a phone's bundle leaves it out.
config.resolver.resolveRequest = (context, name, platform) =>
  platform === 'android' && name.startsWith('@sentry-internal/replay')
    ? { type: 'empty' }
    : context.resolveRequest(context, name, platform);

module.exports = config;
