// The other packages' native modules on Android, each from its own sources in node_modules.
import { randomUUID } from 'node:crypto';
import type { Phone } from '../phone';
import type { Callback, NativeModule } from './calls';
import { NativeError } from './values';

/** What the storage's database may hold, and the longest row that can be read back. */
const DATABASE_BYTES = 6 * 1024 * 1024;
const ROW_BYTES = 2 * 1024 * 1024;
const LONGEST_FILE_NAME_BYTES = 255;

const NOTIFICATIONS = 'android.permission.POST_NOTIFICATIONS';

/** Methods of which the app wants no answer, or has none to get here. */
const quiet = (names: string): NativeModule =>
  Object.fromEntries(names.split(/\s+/).map((name) => [name, () => null]));

function asyncStorage({ storage, report }: Phone): NativeModule {
  const refuse = (callback: Callback, message: string) => {
    report('storage', message);
    callback([{ message }]);
  };
  const save = (entries: Record<string, string>, callback: Callback) => {
    const values = { ...storage.values, ...entries };
    const bytes = Object.entries(values)
      .flat()
      .reduce((sum, one) => sum + Buffer.byteLength(one), 0);
    if (bytes > DATABASE_BYTES) return refuse(callback, 'database or disk is full (code 13)');
    storage.values = values;
    return callback();
  };
  return {
    multiGet(keys: string[], callback: Callback) {
      const pairs = keys.map((key) => [key, storage.values[key] ?? null] as const);
      const long = pairs.find(([, value]) => value && Buffer.byteLength(value) > ROW_BYTES);
      if (long) return refuse(callback, `Row too big to fit into CursorWindow: ${long[0]}`);
      return callback(null, pairs);
    },
    multiSet(pairs: [string, unknown][], callback: Callback) {
      const wrong = pairs.find(([, value]) => typeof value !== 'string');
      if (wrong) return refuse(callback, `Invalid Value: ${wrong[0]}`);
      return save(Object.fromEntries(pairs) as Record<string, string>, callback);
    },
    multiMerge(pairs: [string, string][], callback: Callback) {
      const merged = pairs.map(([key, value]) => {
        const old = JSON.parse(storage.values[key] ?? '{}');
        return [key, JSON.stringify({ ...old, ...JSON.parse(value) })];
      });
      save(Object.fromEntries(merged), callback);
    },
    multiRemove(keys: string[], callback: Callback) {
      for (const key of keys) delete storage.values[key];
      callback();
    },
    getAllKeys: (callback: Callback) => callback(null, Object.keys(storage.values)),
    clear(callback: Callback) {
      storage.values = {};
      callback();
    },
  };
}

/** FileOperations.kt: the disk takes no longer names, no folders, and no empty copies. */
function copyFault(name: string, bytes: Buffer | undefined): string | undefined {
  if (!bytes) return 'No such file or directory';
  if (!bytes.length) return 'No data was copied to the destination file';
  if (name.includes('/')) return 'ENOENT (No such file or directory)';
  const isLong = Buffer.byteLength(name) > LONGEST_FILE_NAME_BYTES;
  return isLong ? 'ENAMETOOLONG (File name too long)' : undefined;
}

export function otherModules(phone: Phone): Record<string, NativeModule> {
  const { settings, storage, files } = phone;

  return {
    RNCAsyncStorage: asyncStorage(phone),
    RNCSafeAreaContext: {
      constants() {
        const { width, height, insets } = settings;
        return { initialWindowMetrics: { insets, frame: { x: 0, y: 0, width, height } } };
      },
    },
    RNSVGRenderableModule: {},
    RNSVGSvgViewModule: {},
    RNCWebViewModule: {
      isFileUploadSupported: () => true,
      shouldStartLoadWithLockIdentifier: phone.web.answer,
    },
    RNDocumentPicker: {
      async pick(options: Record<string, unknown>) {
        const picked = await phone.elsewhere(() => settings.documents(options));
        if (Array.isArray(picked) && picked.length) return picked;
        throw new NativeError('user canceled the document picker', 'OPERATION_CANCELED');
      },
      keepLocalCopy: ({ files: wanted }: { files: { uri: string; fileName: string }[] }) =>
        wanted.map(({ uri: sourceUri, fileName }) => {
          const bytes = files.get(sourceUri);
          const copyError = copyFault(fileName, bytes);
          if (!bytes || copyError) return { status: 'error', sourceUri, copyError };
          const folder = `file:///data/user/0/cache/${randomUUID()}`;
          const localUri = `${folder}/${encodeURIComponent(fileName)}`;
          files.set(localUri, bytes);
          return { status: 'success', sourceUri, localUri };
        }),
      releaseSecureAccess() {},
    },
    RNGoogleSignin: {
      constants: () => ({
        BUTTON_SIZE_STANDARD: 0,
        BUTTON_SIZE_WIDE: 1,
        BUTTON_SIZE_ICON: 2,
        SIGN_IN_CANCELLED: '12501',
        SIGN_IN_REQUIRED: '4',
        IN_PROGRESS: 'ASYNC_OP_IN_PROGRESS',
        PLAY_SERVICES_NOT_AVAILABLE: 'PLAY_SERVICES_NOT_AVAILABLE',
      }),
      configure() {},
      playServicesAvailable() {
        if (settings.playServices) return true;
        throw new NativeError('Play services not available', 'PLAY_SERVICES_NOT_AVAILABLE');
      },
      async signIn() {
        const idToken = await phone.elsewhere(() => settings.google());
        if (idToken === null) throw new NativeError('Sign in cancelled', '12501');
        const email = idToken?.replace('google:', '') ?? '';
        const user = { id: '1', email, name: '', givenName: '', familyName: '', photo: null };
        return { idToken, serverAuthCode: null, scopes: [], user };
      },
      signOut() {},
      hasPreviousSignIn: () => false,
      getCurrentUser: () => null,
    },
    RNSentry: {
      ...quiet(`addListener removeListeners closeNativeSdk addBreadcrumb clearBreadcrumbs setUser
        setContext setExtra setTag setAttribute setAttributes enableNativeFramesTracking
        disableNativeFramesTracking initNativeReactNavigationNewFrameTracking fetchNativeAppStart
        fetchNativeFrames fetchModules fetchNativePackageName fetchNativeStackFramesBy
        getCurrentReplayId captureReplay getNewScreenTimeToDisplay popTimeToDisplayFor
        captureScreenshot fetchViewHierarchy`),
      initNativeSdk: () => true,
      captureEnvelope(base64: string) {
        phone.crashes.push(Buffer.from(base64, 'base64').toString('utf8'));
        return true;
      },
      fetchNativeRelease: () => ({ build: '1', id: 'iq.nuvel.app', version: '1.7.0' }),
      fetchNativeSdkInfo: () => ({ name: 'sentry.java.android.react-native', version: '8.0.0' }),
      fetchNativeDeviceContexts: () => ({}),
      fetchNativeLogAttributes: () => ({}),
      crashedLastRun: () => false,
      setActiveSpanId: () => true,
      startProfiling: () => ({ started: false }),
      stopProfiling: () => ({}),
    },
    HotUpdater: {
      ...quiet('addListener removeListeners getBaseURL getBundleId setCohort'),
      constants: () => ({
        MIN_BUNDLE_ID: '00000000-0000-7000-8000-000000000000',
        APP_VERSION: '1.7.0',
        CHANNEL: 'production',
        DEFAULT_CHANNEL: 'production',
        FINGERPRINT_HASH: null,
      }),
      reload: phone.restart,
      reloadProcess: phone.restart,
      updateBundle: () => false,
      notifyAppReady: () => ({ status: 'STABLE' }),
      getCrashHistory: () => [],
      clearCrashHistory: () => true,
      resetChannel: () => true,
      getManifest: () => ({}),
      getCohort: () => '1',
    },
    NativeRNFBTurboApp: {
      ...quiet(`addListener removeListeners eventsNotifyReady eventsAddListener eventsRemoveListener
        setLogLevel`),
      // A build with the push project's settings has one app from the start.
      constants: () => ({
        NATIVE_FIREBASE_APPS: settings.push
          ? [
              {
                appConfig: { name: '[DEFAULT]', automaticDataCollectionEnabled: true },
                options: {
                  apiKey: 'host',
                  appId: '1:1:android:1',
                  projectId: 'host',
                  messagingSenderId: '1',
                },
              },
            ]
          : [],
        FIREBASE_RAW_JSON: '{}',
      }),
      metaGetAll: () => ({}),
      jsonGetAll: () => ({}),
      preferencesGetAll: () => ({}),
    },
    NativeRNFBTurboUtils: {
      constants: () => ({ isRunningInTestLab: false }),
      androidGetPlayServicesStatus: () => ({ isAvailable: settings.playServices, status: 0 }),
    },
    NativeRNFBTurboMessaging: {
      ...quiet('signalBackgroundMessageHandlerSet completeNotificationProcessing deleteToken'),
      constants: () => ({
        isAutoInitEnabled: true,
        isDeliveryMetricsExportToBigQueryEnabled: false,
        isNotificationDelegationEnabled: false,
      }),
      getInitialNotification: () => settings.launchMessage,
      getDidOpenSettingsForNotification: () => false,
      getToken: () => storage.pushToken,
      getIsHeadless: () => false,
      hasPermission: () => (storage.permissions.get(NOTIFICATIONS) === 'granted' ? 1 : 0),
      requestPermission: () => 1,
    },
  };
}
