import { AndroidConfig, type ConfigPlugin, withAndroidManifest } from 'expo/config-plugins';

/** Names the wallet app that may take payments, and lets this app see it on the phone. */
const withWallet: ConfigPlugin<{ packageName: string; action: string }> = (
  config,
  { packageName, action },
) =>
  withAndroidManifest(config, (mod) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(mod.modResults);
    const add = AndroidConfig.Manifest.addMetaDataItemToMainApplication;
    add(application, 'iq.nuvel.WALLET_PACKAGE', packageName);
    add(application, 'iq.nuvel.WALLET_ACTION', action);
    const { manifest } = mod.modResults;
    manifest.queries = [
      ...(manifest.queries ?? []),
      { package: [{ $: { 'android:name': packageName } }] },
    ];
    return mod;
  });

export default withWallet;
