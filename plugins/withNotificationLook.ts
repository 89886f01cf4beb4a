import {
  AndroidConfig,
  type ConfigPlugin,
  withAndroidManifest,
  withStringsXml,
} from 'expo/config-plugins';

const COLOR = 'com.google.firebase.messaging.default_notification_color';
const { addMetaDataItemToMainApplication, ensureToolsAvailable, getMainApplicationOrThrow } =
  AndroidConfig.Manifest;

/**
 * Notifications carry the brand's colour instead of the push library's white. The library's own
 * setting, in firebase.json, takes only the colours that the library names itself.
 */
const withBrandColor: ConfigPlugin = (config) =>
  withAndroidManifest(config, (mod) => {
    mod.modResults = ensureToolsAvailable(mod.modResults);
    const application = getMainApplicationOrThrow(mod.modResults);
    addMetaDataItemToMainApplication(application, COLOR, '@color/colorPrimary', 'resource');
    const item = application['meta-data']?.find(({ $ }) => $['android:name'] === COLOR);
    if (item) Object.assign(item.$, { 'tools:replace': 'android:resource' });
    return mod;
  });

/** What Android's settings call the app's notifications; the push library's own name is English only. */
const withChannelName: ConfigPlugin<string> = (config, name) =>
  withStringsXml(config, (mod) => {
    const item = { $: { name: 'fcm_fallback_notification_channel_label' }, _: name };
    mod.modResults = AndroidConfig.Strings.setStringItem([item], mod.modResults);
    return mod;
  });

/** The Arabic name of the channel stands with the other Arabic texts, in the app's `locales`. */
const withNotificationLook: ConfigPlugin<{ channelName: string }> = (config, { channelName }) =>
  withChannelName(withBrandColor(config), channelName);

export default withNotificationLook;
