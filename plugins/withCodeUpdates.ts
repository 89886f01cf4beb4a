import {
  AndroidConfig,
  type ConfigPlugin,
  withAndroidManifest,
  withMainApplication,
} from 'expo/config-plugins';
import { createFingerprintAsync } from 'expo/fingerprint';

const HOST_CONTEXT = 'context = applicationContext,';
const BUNDLE_FILE = `
      jsBundleFilePath =
        if (BuildConfig.DEBUG) null
        else com.hotupdater.HotUpdater.getJSBundleFile(applicationContext),`;

/** Lets a release build start from newer code that was fetched, signed and checked. */
export function startFromFetchedCode(mainApplication: string): string {
  if (mainApplication.includes('com.hotupdater')) return mainApplication;
  if (!mainApplication.includes(HOST_CONTEXT)) {
    throw new Error('MainApplication has another form: code updates found no place in it');
  }
  return mainApplication.replace(HOST_CONTEXT, HOST_CONTEXT + BUNDLE_FILE);
}

const withCodeUpdates: ConfigPlugin<{ channel: string; publicKey?: string }> = (
  config,
  { channel, publicKey },
) => {
  const hosted = withMainApplication(config, (mod) => {
    mod.modResults.contents = startFromFetchedCode(mod.modResults.contents);
    return mod;
  });
  return withAndroidManifest(hosted, async (mod) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(mod.modResults);
    const { hash } = await createFingerprintAsync(mod.modRequest.projectRoot, {
      platforms: ['android'],
    });
    const values = { CHANNEL: channel, FINGERPRINT_HASH: hash, PUBLIC_KEY: publicKey };
    for (const [name, value] of Object.entries(values)) {
      if (!value) continue;
      AndroidConfig.Manifest.addMetaDataItemToMainApplication(
        application,
        `com.hotupdater.${name}`,
        value,
      );
    }
    return mod;
  });
};

export default withCodeUpdates;
