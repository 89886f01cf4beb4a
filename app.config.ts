import type { ExpoConfig } from 'expo/config';
import { version } from './package.json';

// README.md says what each setting is; tools/storeSettings.json lists those that a release needs.
const settings = process.env;
const siteOrigin = settings.EXPO_PUBLIC_SITE_ORIGIN || 'https://nuvel.example';

/** The store takes a release only with a higher code than the last: 1.7.2 gives 1007002. */
const versionCode = version.split('.').reduce((code, part) => code * 1000 + Number(part), 0);

const READEX = 'node_modules/@expo-google-fonts/readex-pro';
export const fonts = [
  { family: 'ReadexPro-Regular', path: `${READEX}/400Regular/ReadexPro_400Regular.ttf` },
  { family: 'ReadexPro-Medium', path: `${READEX}/500Medium/ReadexPro_500Medium.ttf` },
  { family: 'ReadexPro-SemiBold', path: `${READEX}/600SemiBold/ReadexPro_600SemiBold.ttf` },
];

const plugins: ExpoConfig['plugins'] = [
  [
    'expo-font',
    {
      android: {
        // Each face has a family of its own, so none is ever made bold by the system.
        fonts: fonts.map(({ family, path }) => ({
          fontFamily: family,
          fontDefinitions: [{ path, weight: 400 }],
        })),
      },
    },
  ],
  [
    'expo-splash-screen',
    {
      image: './assets/splash.png',
      imageWidth: 120,
      backgroundColor: '#f9fafb',
      dark: { image: './assets/splash-dark.png', backgroundColor: '#141925' },
    },
  ],
  ['./plugins/withRootName', { name: 'zuzevizuvev' }],
  ['./plugins/withSiteLinks', { siteOrigin }],
  ['./plugins/withNotificationLook', { channelName: 'Notifications' }],
  './plugins/withArrivals',
  './plugins/withWholeWords',
  './plugins/withUprightScreens',
  // Keeps the stored tokens out of backups and moves to another phone.
  ['expo-secure-store', { faceIDPermission: false, configureAndroidBackup: true }],
  ['expo-image-picker', { microphonePermission: false }],
  [
    './plugins/withCodeUpdates',
    { channel: 'production', publicKey: settings.EXPO_PUBLIC_CODE_UPDATE_KEY },
  ],
];
if (settings.GOOGLE_SERVICES_FILE) plugins.push('@react-native-firebase/app');
if (settings.SUPERQI_PACKAGE && settings.SUPERQI_ACTION) {
  plugins.push([
    './plugins/withWallet',
    { packageName: settings.SUPERQI_PACKAGE, action: settings.SUPERQI_ACTION },
  ]);
}

const config: ExpoConfig = {
  name: 'Nuvel',
  slug: 'nuvel',
  version,
  scheme: 'nuvel',
  platforms: ['android', 'web'],
  orientation: 'portrait',
  icon: './assets/icon.png',
  primaryColor: '#1d4ed8',
  locales: {
    ar: {
      android: { app_name: 'نوفيل', fcm_fallback_notification_channel_label: 'الإشعارات' },
    },
  },
  experiments: { reactCompiler: true },
  web: { bundler: 'metro', output: 'single', favicon: './assets/favicon.png' },
  android: {
    package: 'iq.nuvel.app',
    versionCode,
    googleServicesFile: settings.GOOGLE_SERVICES_FILE,
    allowBackup: false,
    adaptiveIcon: {
      foregroundImage: './assets/icon-foreground.png',
      monochromeImage: './assets/icon-monochrome.png',
      backgroundColor: '#1d4ed8',
    },
    permissions: [
      'android.permission.CAMERA',
      'android.permission.POST_NOTIFICATIONS',
      'android.permission.VIBRATE',
    ],
    blockedPermissions: [
      'android.permission.RECORD_AUDIO',
      'android.permission.SYSTEM_ALERT_WINDOW',
    ],
  },
  plugins,
};

export default config;
