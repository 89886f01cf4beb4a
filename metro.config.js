const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// A module is evaluated at its first use, so that the first screen does not wait for the others.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: false, inlineRequires: true },
});

// The crash client's screen recorder works in browsers only; a phone's bundle leaves it out.
config.resolver.resolveRequest = (context, name, platform) =>
  platform === 'android' && name.startsWith('@sentry-internal/replay')
    ? { type: 'empty' }
    : context.resolveRequest(context, name, platform);

module.exports = config;
