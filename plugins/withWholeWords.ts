import { AndroidConfig, type ConfigPlugin, withAndroidStyles } from 'expo/config-plugins';

const ANDROID_15 = '35';

/**
 * From Android 15 on, texts break their lines by the ink of their letters, while React Native measures
 * them without it: the last word of a text that just fits would vanish.
 */
const withWholeWords: ConfigPlugin = (config) =>
  withAndroidStyles(config, (mod) => {
    mod.modResults = AndroidConfig.Styles.assignStylesValue(mod.modResults, {
      add: true,
      parent: AndroidConfig.Styles.getAppThemeGroup(),
      name: 'android:useBoundsForWidth',
      value: 'false',
      targetApi: ANDROID_15,
    });
    return mod;
  });

export default withWholeWords;
