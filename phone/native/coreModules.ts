// React Native's own modules on Android, as in ReactAndroid/src/main/java/com/facebook/react/modules.
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Alert, PermissionAnswer, Phone, SharedContent } from '../phone';
import type { Callback, NativeModule } from './calls';
import { messageOf, NativeError } from './values';

const ALERT = {
  buttonClicked: 'buttonClicked',
  dismissed: 'dismissed',
  buttonPositive: -1,
  buttonNegative: -2,
  buttonNeutral: -3,
};

/** A word or two takes a screen reader that long. */
const HEARD_MS = 500;

interface AlertOptions {
  title?: string;
  message?: string;
  buttonPositive?: string;
  buttonNegative?: string;
  buttonNeutral?: string;
  cancelable?: boolean;
}

interface AppException {
  message: string;
  originalMessage?: string;
  isFatal: boolean;
  stack?: { methodName: string; lineNumber: number; column: number }[];
  componentStack?: string;
}

const silent = { addListener() {}, removeListeners() {} };

export const sizesOf = ({ width, height, scale, fontScale }: Phone['settings']) => {
  const pixels = {
    width: Math.round(width * scale),
    height: Math.round(height * scale),
    scale,
    fontScale,
    densityDpi: scale * 160,
  };
  return { windowPhysicalPixels: pixels, screenPhysicalPixels: pixels };
};

export function coreModules(phone: Phone): Record<string, NativeModule> {
  const { settings, storage, emit, report, pictures } = phone;
  const { permissions } = storage;
  let announced = { text: '', at: Number.NEGATIVE_INFINITY };

  async function requestPermission(name: string): Promise<PermissionAnswer> {
    const known = permissions.get(name);
    if (known === 'granted' || known === 'never_ask_again') return known;
    const answer = await phone.elsewhere(() => settings.answerPermission(name));
    permissions.set(name, answer);
    return answer;
  }

  const sizeOf = async (address: string) => {
    const { width, height } = await pictures.load(address);
    return { width, height };
  };

  return {
    PlatformConstants: {
      constants: () => ({
        Version: settings.apiLevel,
        Release: '14',
        Serial: 'unknown',
        Fingerprint: 'host/host:14/release-keys',
        Model: 'Host',
        Manufacturer: 'Node',
        Brand: 'host',
        isTesting: false,
        reactNativeVersion: versionOf(phone.project),
        uiMode: 'normal',
      }),
      getAndroidID: () => 'b0a7b0a7b0a7b0a7',
    },
    SourceCode: { constants: () => ({ scriptURL: 'assets://index.android.bundle' }) },
    DeviceInfo: {
      constants: () => ({ Dimensions: sizesOf(settings), isEdgeToEdge: true }),
    },
    I18nManager: {
      constants: () => ({
        isRTL: phone.rtl,
        doLeftAndRightSwapInRTL: true,
        localeIdentifier: settings.language === 'ar' ? 'ar_IQ' : 'en_US',
      }),
      allowRTL(allowed: boolean) {
        storage.layout.allowed = allowed;
      },
      forceRTL(forced: boolean) {
        storage.layout.forced = forced;
      },
      swapLeftAndRightInRTL() {},
    },

    AppState: {
      ...silent,
      constants: () => ({ initialAppState: phone.appState }),
      getCurrentAppState: (success: Callback) => success({ app_state: phone.appState }),
    },
    Appearance: {
      ...silent,
      getColorScheme: () => phone.colorScheme,
      setColorScheme(style: 'light' | 'dark' | 'unspecified') {
        const colorScheme = style === 'unspecified' ? settings.colorScheme : style;
        if (colorScheme === phone.colorScheme) return;
        phone.colorScheme = colorScheme;
        emit('appearanceChanged', { colorScheme });
      },
    },
    AccessibilityInfo: {
      isReduceMotionEnabled: (callback: Callback) => callback(settings.reduceMotion),
      isInvertColorsEnabled: (callback: Callback) => callback(false),
      isHighTextContrastEnabled: (callback: Callback) => callback(false),
      isGrayscaleEnabled: (callback: Callback) => callback(false),
      isTouchExplorationEnabled: (callback: Callback) => callback(settings.screenReader),
      isAccessibilityServiceEnabled: (callback: Callback) => callback(settings.screenReader),
      setAccessibilityFocus() {},
      announceForAccessibility(text: string) {
        phone.announcements.push(text);
        announced = { text, at: phone.now() };
      },
      getRecommendedTimeoutMillis: (time: number, callback: Callback) => callback(time),
    },
    StatusBarManager: {
      constants: () => ({ HEIGHT: settings.insets.top, DEFAULT_BACKGROUND_COLOR: '#000000' }),
      setColor() {},
      setTranslucent() {},
      setHidden() {},
      setStyle() {},
    },

    DialogManagerAndroid: {
      constants: () => ALERT,
      showAlert(options: AlertOptions, _fail: Callback, answer: Callback) {
        const show = () => showAlert(phone, options, answer);
        // Who presses the next button has heard enough.
        if (announced.at > phone.touched.at && phone.now() - announced.at < HEARD_MS) {
          phone.report('unheard', `"${announced.text}", before "${options.title}"`);
        }
        if (phone.appState === 'active') show();
        else phone.pendingAlert = show;
      },
    },

    IntentAndroid: {
      getInitialURL: () => settings.link,
      openURL(url: string) {
        phone.opened.push(url);
        if (settings.canOpen(url)) return true;
        throw new NativeError(`Could not open URL '${url}': No Activity found`, 'EUNSPECIFIED');
      },
      canOpenURL: settings.canOpen,
      openSettings: () => void phone.opened.push('settings:'),
      sendIntent: (action: string) => void phone.opened.push(`intent:${action}`),
    },
    ShareModule: {
      share(content: SharedContent) {
        // The answer comes with the sheet, not with what is chosen there.
        setTimeout(() => phone.elsewhere(() => settings.share(content)), 30);
        return { action: 'sharedAction' };
      },
    },
    PermissionsAndroid: {
      checkPermission: (name: string) => permissions.get(name) === 'granted',
      shouldShowRequestPermissionRationale: (name: string) => permissions.get(name) === 'denied',
      requestPermission,
      async requestMultiplePermissions(names: string[]) {
        const answers: Record<string, PermissionAnswer> = {};
        for (const name of names) answers[name] = await requestPermission(name);
        return answers;
      },
    },

    ExceptionsManager: {
      reportFatalException: (message: string) => report('fatal', message),
      reportSoftException: (message: string) => report('error', message),
      reportException({ message, originalMessage, isFatal, stack, componentStack }: AppException) {
        const lines = stack?.slice(0, 12).map((one) => {
          return `${one.methodName} (${one.lineNumber}:${one.column})`;
        });
        const told = [...(lines ?? []), componentStack].filter(Boolean).join('\n');
        report(isFatal ? 'fatal' : 'error', originalMessage ?? message, { stack: told });
      },
      dismissRedbox() {},
    },

    DeviceEventManager: {
      invokeDefaultBackPressHandler() {
        phone.left = true;
      },
    },
    HeadlessJsTaskSupport: {
      notifyTaskFinished: () => phone.runtime.pauseTimers(phone.appState !== 'active'),
      notifyTaskRetry: () => false,
    },
    SoundManager: { playTouchSound() {} },
    ImageLoader: {
      getSize: sizeOf,
      getSizeWithHeaders: sizeOf,
      async prefetchImage(address: string) {
        await pictures.load(address).catch((error) => {
          throw new NativeError(messageOf(error), 'E_PREFETCH_FAILURE');
        });
        return true;
      },
      abortRequest() {},
      queryCache: () => ({}),
    },
  };
}

function versionOf(project: string) {
  const manifest = join(project, 'node_modules/react-native/package.json');
  const [major, minor, patch] = JSON.parse(readFileSync(manifest, 'utf8')).version.split('.');
  return { major: Number(major), minor: Number(minor), patch: Number(patch), prerelease: null };
}

/** The phone keeps one dialog: a new one puts the old away, which counts as dismissed. */
function showAlert(phone: Phone, options: AlertOptions, answer: Callback) {
  phone.alert?.dismiss();
  const { title = '', message = '', cancelable = true } = options;
  const buttons = new Map<string, number>();
  // As they are read: the neutral one stands apart, at the line's beginning.
  for (const key of ['buttonNeutral', 'buttonNegative', 'buttonPositive'] as const) {
    const label = options[key];
    if (label) buttons.set(label, ALERT[key]);
  }
  const close = (...values: unknown[]) => {
    if (phone.alert !== alert) return;
    phone.alert = null;
    answer(...values);
  };
  const alert: Alert = {
    title,
    message,
    buttons: [...buttons.keys()],
    cancelable,
    press(label) {
      const button = buttons.get(label);
      if (!button) throw new Error(`No button "${label}" in ${JSON.stringify(alert.buttons)}`);
      close(ALERT.buttonClicked, button);
    },
    dismiss: () => close(ALERT.dismissed),
  };
  phone.alert = alert;
}
