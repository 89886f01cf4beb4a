import { Platform } from 'react-native';
import { distributionInfo } from '@/device/distribution';
import { isSandboxBuild } from '@/device/sandboxBuild';
import { version as packageVersion } from '../../package.json';

export const version: string = packageVersion;

const DEFAULT_SITE_ORIGIN = 'https://nuvel.example';

/** Scheme and host of the web site, without a slash at the end. */
export const SITE_ORIGIN: string = (
  process.env.EXPO_PUBLIC_SITE_ORIGIN ||
  (Platform.OS === 'web' ? window.location.origin : DEFAULT_SITE_ORIGIN)
).replace(/\/+$/, '');

/** Where the human-verification challenge loads its own scripts and frames from. */
export const CHALLENGE_ORIGIN: string =
  process.env.EXPO_PUBLIC_CHALLENGE_ORIGIN || 'https://challenges.cloudflare.com';

/** The website's name as people say and type it. */
export const SITE_HOST: string = SITE_ORIGIN.replace(/^https?:\/\//, '').replace(/:\d+$/, '');

export const API_BASE = `${SITE_ORIGIN}/api/v1`;

export const WS_ENABLED: boolean = true;
export const FCM_ENABLED: boolean = true;
const GOOGLE_SIGNIN_ENABLED: boolean = true;
/** Apple sign-in is never offered on Android, whatever this says. */
export const APPLE_SIGNIN_ENABLED: boolean = true;
export const GOOGLE_WEB_CLIENT_ID: string = process.env.EXPO_PUBLIC_GOOGLE_WEB_CLIENT_ID ?? '';

/** Who runs the service: the legal notice at the foot of the profile tab. */
export const TRADE_REGISTRATION = {
  ar: process.env.EXPO_PUBLIC_LEGAL_NOTICE_AR || 'تُشغّل الخدمة شركة نوفيل، بغداد، العراق',
  en: process.env.EXPO_PUBLIC_LEGAL_NOTICE_EN || 'Operated by Nuvel, Baghdad, Iraq',
};

export const PLAY_STORE_INSTALLER = 'com.android.vending';
const HUAWEI_APPGALLERY_INSTALLER = 'com.huawei.appmarket';
/** 32 upper-case pairs with colons; a build signed by the store is told by it. */
const PLAY_APP_SIGNING_CERT_SHA256 = process.env.EXPO_PUBLIC_PLAY_SIGNING_CERT_SHA256 ?? '';

export type DistributionChannel = 'play' | 'huawei' | 'direct';

export function distributionChannel(): DistributionChannel {
  const info = distributionInfo();
  if (!info || info.installer === PLAY_STORE_INSTALLER) return 'play';
  if (info.installer === HUAWEI_APPGALLERY_INSTALLER) return 'huawei';
  const signedByStore = info.signingCerts?.some(
    (cert) => cert.toUpperCase() === PLAY_APP_SIGNING_CERT_SHA256,
  );
  return signedByStore ? 'play' : 'direct';
}

/** Google Play services count as present unless the phone says that they are missing. */
export function hasGms(): boolean {
  return distributionInfo()?.gms !== 'missing';
}

export function googleSignInAvailable(): boolean {
  return GOOGLE_SIGNIN_ENABLED && hasGms();
}

/** https; a sandbox build also trusts this machine's own names. */
export function isSafeAddress(url: string): boolean {
  const [, scheme, host] = /^(https?):\/\/([^/?#\\@:]+)(?::\d+)?(?:[/?#]|$)/i.exec(url) ?? [];
  if (!scheme || !host) return false;
  if (scheme.toLowerCase() === 'https') return true;
  return isSandboxBuild && /^(.+\.)?localhost$/i.test(host);
}
