import { AndroidConfig, type ConfigPlugin, withAndroidManifest } from 'expo/config-plugins';

const PROPERTY = {
  'android:name': 'android.window.PROPERTY_COMPAT_ALLOW_RESTRICTED_RESIZABILITY',
  'android:value': 'true',
};

/**
 * Keeps the app upright on tablets, too, where Android 16 ignores its orientation. Android 17 ignores
 * this property in apps that target it: there the pages keep to their greatest width.
 */
const withUprightScreens: ConfigPlugin = (config) =>
  withAndroidManifest(config, (mod) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(mod.modResults);
    Object.assign(application, { property: [{ $: PROPERTY }] });
    return mod;
  });

export default withUprightScreens;
