import { AndroidConfig, type ConfigPlugin, withAndroidManifest } from 'expo/config-plugins';

const NAME = 'com.google.firebase.messaging.default_notification_color';
const { addMetaDataItemToMainApplication, ensureToolsAvailable, getMainApplicationOrThrow } =
  AndroidConfig.Manifest;

/**
 * Notifications carry the brand's colour instead of the push library's white. The library's own
 * setting, in firebase.json, takes only the colours that the library names itself.
 */
const withNotificationColor: ConfigPlugin = (config) =>
  withAndroidManifest(config, (mod) => {
    mod.modResults = ensureToolsAvailable(mod.modResults);
    const application = getMainApplicationOrThrow(mod.modResults);
    addMetaDataItemToMainApplication(application, NAME, '@color/colorPrimary', 'resource');
    const item = application['meta-data']?.find(({ $ }) => $['android:name'] === NAME);
    if (item) Object.assign(item.$, { 'tools:replace': 'android:resource' });
    return mod;
  });

export default withNotificationColor;
