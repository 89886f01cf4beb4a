// Generates the Android project into a temporary folder and checks that it holds what the app needs.
import { generateKeyPairSync } from 'node:crypto';
import { cpSync, existsSync, mkdtempSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { missingSettings } from './releaseSettings.js';
import { ensurePackages, giveUp, ROOT, run } from './setup.mjs';

const LEFT_OUT = ['node_modules', '.git', 'dist', 'android', '.expo'].map((name) =>
  join(ROOT, name),
);

/** File of the generated project, and what must stand in it. */
const EXPECTED = {
  'app/src/main/AndroidManifest.xml': [
    'android:scheme="nuvel"',
    'android:pathPattern="/services/..*"',
    'android.permission.POST_NOTIFICATIONS',
    'android:supportsRtl="true"',
    '@xml/secure_store_data_extraction_rules',
    'com.hotupdater.FINGERPRINT_HASH',
    'default_notification_color" android:resource="@color/colorPrimary"',
    'PROPERTY_COMPAT_ALLOW_RESTRICTED_RESIZABILITY" android:value="true"',
  ],
  // Forms are kept above the keyboard by measures that hold for this alone.
  'gradle.properties': ['edgeToEdgeEnabled=true'],
  'app/src/main/java/iq/nuvel/app/MainApplication.kt': [
    'HotUpdater.getJSBundleFile',
    '"ReadexPro-Regular"',
    '"ReadexPro-Medium"',
    '"ReadexPro-SemiBold"',
  ],
  'app/src/main/java/iq/nuvel/app/MainActivity.kt': [
    '"zuzevizuvev"',
    'Arrivals.noteStart(intent, savedInstanceState)',
  ],
  'app/src/main/res/values/styles.xml': ['android:useBoundsForWidth" tools:targetApi="35">false'],
  'app/src/main/res/values/strings.xml': ['notification_channel_label">Notifications'],
  'app/src/main/res/values-b+ar/strings.xml': ['نوفيل', 'notification_channel_label">"الإشعارات'],
};

ensurePackages();
const folder = mkdtempSync(join(tmpdir(), 'nuvel-android-'));
process.on('exit', () => rmSync(folder, { recursive: true, force: true }));

cpSync(ROOT, folder, { recursive: true, filter: (path) => !LEFT_OUT.includes(path) });
symlinkSync(join(ROOT, 'node_modules'), join(folder, 'node_modules'), 'dir');

const updateKey = () =>
  generateKeyPairSync('rsa', { modulusLength: 2048 }).publicKey.export({
    type: 'spki',
    format: 'pem',
  });
const EXPO_PUBLIC_CODE_UPDATE_KEY = updateKey();

const expo = join(ROOT, 'node_modules', '.bin', 'expo');
const prebuild = run(expo, ['prebuild', '-p', 'android', '--no-install'], {
  cwd: folder,
  env: { CI: '1', EXPO_PUBLIC_CODE_UPDATE_KEY },
});
if (prebuild.status !== 0) giveUp('The Android project could not be generated.');

const missing = Object.entries(EXPECTED).flatMap(([file, parts]) => {
  const path = join(folder, 'android', file);
  const text = existsSync(path) ? readFileSync(path, 'utf8') : '';
  return parts.filter((part) => !text.includes(part)).map((part) => `${file}: ${part}`);
});

const linked = run(
  join(ROOT, 'node_modules', '.bin', 'expo-modules-autolinking'),
  ['resolve', '-p', 'android', '--json'],
  { cwd: folder, stdio: ['ignore', 'pipe', 'inherit'], encoding: 'utf8' },
);
if (!linked.stdout.includes('iq.nuvel.phone.'))
  missing.push('the app’s own modules are not linked');

/** Whether a release with this key would be stopped because the project has another. */
const isStopped = (key) =>
  missingSettings(
    { EXPO_PUBLIC_CODE_UPDATE_KEY: key },
    join(folder, 'android/app/src/main/AndroidManifest.xml'),
  ).includes('EXPO_PUBLIC_CODE_UPDATE_KEY (in the Android project)');
if (isStopped(EXPO_PUBLIC_CODE_UPDATE_KEY)) missing.push('the key of signed code updates');
if (!isStopped(updateKey()))
  missing.push('a check that the key of signed code updates is the right one');

if (missing.length > 0) giveUp(`The generated project lacks:\n  ${missing.join('\n  ')}`);
console.log('The Android project is complete.');
