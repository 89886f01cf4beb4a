// Expo's native modules and the app's own, as in each package's android/src/main.
import { randomUUID } from 'node:crypto';
import { createCanvas, loadImage } from '@napi-rs/canvas';
import { fonts } from '../../app.config';
import type { Phone } from '../phone';
import type { Definition } from './expo';
import { NativeError } from './values';

const CACHE = 'file:///data/user/0/iq.nuvel.app/cache/';
const GRANTED = { status: 'granted', granted: true, canAskAgain: true, expires: 'never' };

const VIDEO_PROPS = `player nativeControls contentFit startsPictureInPictureAutomatically
  fullscreenOptions requiresLinearPlayback buttonOptions useExoShutter`;
const VIDEO_EVENTS = `PictureInPictureStart PictureInPictureStop FullscreenEnter FullscreenExit
  FirstFrameRender`;
const VIDEO_VIEW = {
  validAttributes: Object.fromEntries(VIDEO_PROPS.split(/\s+/).map((name) => [name, true])),
  directEventTypes: Object.fromEntries(
    VIDEO_EVENTS.split(/\s+/).map((name) => [`top${name}`, { registrationName: `on${name}` }]),
  ),
};

type HandOut = (name: string, definition: Definition) => object;
interface KeyOptions {
  keychainService?: string;
}

export function expoModules(phone: Phone, handOut: HandOut): Record<string, Definition> {
  const { settings, storage, files } = phone;
  const { secure } = storage;

  const nameOf = (key: string, { keychainService = 'key_v1' }: KeyOptions) =>
    `${keychainService}-${key}`;
  const keep = (value: string, key: string, options: KeyOptions) => {
    secure[nameOf(key, options)] = value;
  };
  const read = (key: string, options: KeyOptions) => secure[nameOf(key, options)];

  const pick = (source: 'camera' | 'gallery') => async (options: Record<string, unknown>) => {
    const assets = await phone.elsewhere(() => settings.photos(source, options));
    const some = Array.isArray(assets) && assets.length > 0;
    return { canceled: !some, assets: some ? assets : null };
  };

  function hideSplash() {
    phone.splash = false;
  }

  return {
    NativeModulesProxy: {
      constants: () => ({ exportedMethods: {}, viewManagersMetadata: {}, modulesConstants: {} }),
    },
    ExponentConstants: {
      constants: () => ({
        sessionId: randomUUID(),
        executionEnvironment: 'bare',
        statusBarHeight: settings.insets.top,
        deviceName: 'Host',
        systemFonts: ['normal', 'sans-serif'],
        systemVersion: '14',
        isHeadless: false,
        isDevice: true,
        debugMode: false,
        manifest: { name: 'Nuvel', slug: 'nuvel', scheme: 'nuvel' },
        platform: { android: {} },
      }),
    },
    ExpoAsset: { functions: { downloadAsync: ['string, string?, string', (uri) => uri, 'async'] } },
    ExpoFontLoader: {
      functions: {
        getLoadedFonts: ['', () => fonts.map(({ family }) => family)],
        loadAsync: ['string, string', () => null, 'async'],
      },
    },
    ExpoSplashScreen: {
      functions: {
        preventAutoHideAsync: ['', () => true, 'async'],
        internalPreventAutoHideAsync: ['', () => null, 'async'],
        setOptions: ['record', () => null],
        hide: ['', hideSplash],
        hideAsync: ['', hideSplash, 'async'],
        internalMaybeHideAsync: ['', hideSplash, 'async'],
      },
    },
    ExpoSecureStore: {
      functions: {
        setValueWithKeyAsync: ['string?, string?, record', keep, 'async'],
        setValueWithKeySync: ['string?, string?, record', keep],
        getValueWithKeyAsync: ['string, record', read, 'async'],
        getValueWithKeySync: ['string, record', read],
        deleteValueWithKeyAsync: [
          'string, record',
          (key: string, options: KeyOptions) => void delete secure[nameOf(key, options)],
          'async',
        ],
        canUseBiometricAuthentication: ['', () => false],
      },
    },
    ExpoStoreReview: {
      functions: {
        isAvailableAsync: ['', () => true, 'async'],
        requestReview: ['', () => void phone.opened.push('store-review:'), 'async'],
      },
    },
    ExponentImagePicker: {
      functions: {
        requestMediaLibraryPermissionsAsync: ['boolean', () => GRANTED, 'async'],
        getMediaLibraryPermissionsAsync: ['boolean', () => GRANTED, 'async'],
        requestCameraPermissionsAsync: ['', () => GRANTED, 'async'],
        getCameraPermissionsAsync: ['', () => GRANTED, 'async'],
        launchCameraAsync: ['record', pick('camera'), 'async'],
        launchImageLibraryAsync: ['record', pick('gallery'), 'async'],
        getPendingResultAsync: ['', () => null, 'async'],
      },
    },
    ExpoImageManipulator: {
      functions: { manipulate: ['any', (source: string) => manipulated(phone, source, handOut)] },
    },
    ExpoVideo: {
      views: { SurfaceVideoView: VIDEO_VIEW, TextureVideoView: VIDEO_VIEW },
      functions: {
        isPictureInPictureSupported: ['', () => false],
        getCurrentVideoCacheSize: ['', () => 0],
        setVideoCacheSizeAsync: ['number', () => null, 'async'],
        clearVideoCacheAsync: ['', () => null, 'async'],
      },
      classes: {
        VideoPlayer: () => ({
          functions: {
            play: ['', () => null],
            pause: ['', () => null],
            replace: ['any?', () => null],
            replaceAsync: ['any?', () => null, 'async'],
            seekBy: ['number', () => null],
            replay: ['', () => null],
          },
          properties: {
            playing: () => true,
            status: () => 'readyToPlay',
            duration: () => 10,
          },
        }),
      },
    },
    // Expo's `fetch` extends these while it loads; the app's own calls go through XMLHttpRequest.
    ExpoFetchModule: { classes: { NativeResponse: () => ({}), NativeRequest: () => ({}) } },
    FileSystem: {
      properties: {
        documentDirectory: () => 'file:///data/user/0/iq.nuvel.app/files/',
        cacheDirectory: () => CACHE,
        bundleDirectory: () => 'asset:///',
        totalDiskSpace: () => 64e9,
        availableDiskSpace: () => 8e9,
      },
      classes: {
        FileSystemFile: (address: string) => ({
          functions: {
            validatePath: ['', () => null],
            delete: ['', () => void files.delete(address)],
          },
          properties: {
            uri: () => address,
            exists: () => files.has(address),
            size: () => files.get(address)?.length ?? 0,
          },
        }),
        FileSystemDirectory: () => ({ functions: { validatePath: ['', () => null] } }),
        FileSystemUploadTask: () => ({}),
        FileSystemDownloadTask: () => ({}),
        FileSystemWatcher: () => ({}),
      },
    },

    // The app's own modules: modules/nuvel-phone.
    NuvelArrivals: {
      functions: {
        takeLink: ['', () => takeArrival(phone, 'link')],
        takeTap: ['', () => takeArrival(phone, 'tap') ?? false],
      },
    },
    NuvelDistribution: {
      properties: {
        installer: () => settings.installer,
        signingCerts: () => [],
        gms: () => (settings.playServices ? 'present' : 'missing'),
      },
    },
    NuvelSystemBars: {
      functions: {
        setNavigationBarStyle: ['boolean', () => null],
      },
    },
    NuvelBrowser: {
      functions: {
        openInBrowser: [
          'string',
          (url: string) => {
            if (!/^https?:/i.test(url)) {
              throw new NativeError('Only http and https addresses open in a browser');
            }
            phone.opened.push(`browser:${url}`);
          },
          'async',
        ],
      },
    },
    NuvelLeftovers: {
      functions: {
        clear: [
          '',
          () => {
            phone.shade = [];
            for (const address of files.keys())
              if (address.includes('/cache/')) files.delete(address);
          },
          'async',
        ],
      },
    },
    NuvelInAppUpdate: {
      functions: {
        checkUpdate: ['', () => settings.storeUpdate, 'async'],
        startUpdate: ['string', () => 'accepted', 'async'],
        completeUpdate: ['', () => true, 'async'],
      },
    },
    NuvelQiPay: {
      properties: { installed: () => settings.wallet !== null },
      functions: {
        payWithSuperQi: ['record', (request: object) => settings.wallet?.(request), 'async'],
      },
    },
  };
}

function takeArrival<K extends keyof Phone['arrived']>(phone: Phone, what: K) {
  const arrived = phone.arrived[what];
  phone.arrived = { ...phone.arrived, [what]: null };
  return arrived;
}

/** A picture on its way through the phone's image editor, which the app only ever makes smaller. */
function manipulated(phone: Phone, source: string, handOut: HandOut): object {
  let wanted: { width?: number; height?: number } = {};
  const context = handOut('Context', {
    functions: {
      resize: [
        'record',
        (sides: typeof wanted) => {
          wanted = sides;
          return context;
        },
      ],
      renderAsync: ['', render, 'async'],
    },
  });

  async function render() {
    const picture = await loadImage((await phone.pictures.load(source)).bytes);
    const ratio = picture.width / picture.height;
    const width = wanted.width ?? Math.round((wanted.height ?? picture.height) * ratio);
    const height = wanted.height ?? Math.round((wanted.width ?? picture.width) / ratio);
    return handOut('Image', {
      properties: { width: () => width, height: () => height },
      functions: {
        saveAsync: [
          'record?',
          async (options: { compress?: number; format?: 'jpeg' | 'png' | 'webp' } | null) => {
            const { compress = 1, format = 'jpeg' } = options ?? {};
            const canvas = createCanvas(width, height);
            canvas.getContext('2d').drawImage(picture, 0, 0, width, height);
            const uri = `${CACHE}ImageManipulator/${randomUUID()}.${format.replace('jpeg', 'jpg')}`;
            const bytes =
              format === 'png'
                ? canvas.toBuffer('image/png')
                : canvas.toBuffer(`image/${format}`, compress * 100);
            phone.files.set(uri, bytes);
            return { uri, width, height, base64: null };
          },
          'async',
        ],
      },
    });
  }
  return context;
}
