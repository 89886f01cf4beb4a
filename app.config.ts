import type { ExpoConfig } from 'expo/config';
import { version } from './package.json';

// None of these settings is secret, and none is needed to start; a release needs the first:
//   EXPO_PUBLIC_SITE_ORIGIN            the web site, with the API below /api/v1
//   EXPO_PUBLIC_CRASH_ENDPOINT         where crash reports go
//   EXPO_PUBLIC_GOOGLE_WEB_CLIENT_ID   Google sign-in
//   EXPO_PUBLIC_LEGAL_NOTICE_AR, EXPO_PUBLIC_LEGAL_NOTICE_EN   who runs the service, shown in the app
//   EXPO_PUBLIC_PLAY_SIGNING_CERT_SHA256, EXPO_PUBLIC_CODE_UPDATE_KEY (public key of signed updates)
//   EXPO_PUBLIC_ZAIN_CASH_DOMAIN, …    the payment companies' sites: src/checkout/paymentHosts.ts
//   GOOGLE_SERVICES_FILE               the push project's google-services.json
//   SUPERQI_PACKAGE, SUPERQI_ACTION    the wallet app and the request that it takes
const settings = process.env;
const siteOrigin = settings.EXPO_PUBLIC_SITE_ORIGIN || 'https://nuvel.example';

/** The store takes a release only with a higher code than the last: 1.7.2 gives 1007002. */
const versionCode = version.split('.').reduce((code, part) => code * 1000 + Number(part), 0);

const READEX = 'node_modules/@expo-google-fonts/readex-pro';
const fonts = [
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
  './plugins/withNotificationColor',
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
  locales: { ar: { android: { app_name: 'نوفيل' } } },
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
