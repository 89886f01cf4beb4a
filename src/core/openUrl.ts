import { alert } from '@/device/alerts';
import { browserApp } from '@/device/browserApp';
import { openAddress } from '@/device/openAddress';
import { share } from '@/device/share';
import { SITE_ORIGIN } from './config';
import { forBrowser, isMarkedForBrowser, isSiteUrl } from './deepLinks';
import { t } from './words';

const WEB_BASE = SITE_ORIGIN;

/** Asked by name, a browser can't hand the site's own pages back to the app. */
export function needsExplicitBrowser(url: string): boolean {
  return isSiteUrl(url) && browserApp() !== null;
}

/** Opens an address outside the app; true when something took it. Never fails. */
export async function openUrl(url: string): Promise<boolean> {
  const target = forBrowser(url);
  if (needsExplicitBrowser(target)) {
    try {
      await browserApp()!.openInBrowser(target);
      return true;
    } catch {
      // The platform's own opener gets its turn below.
    }
  }
  // A link that came back to the app marked for the browser would come back again and again.
  if (!isMarkedForBrowser(url)) {
    try {
      await openAddress(target);
      return true;
    } catch {
      // Told below.
    }
  }
  alertLinkNotOpened(url);
  return false;
}

/** Leaves the address with the user, who may have another way to open it. */
export function alertLinkNotOpened(url: string): void {
  alert({
    title: t('تعذّر فتح الرابط', "Couldn't open the link"),
    message: `${t(
      'لا يوجد على هذا الجهاز تطبيق يفتح هذا الرابط. افتحه من متصفح أو من جهاز آخر:',
      'Nothing on this device can open this link. Open it in a browser or on another device:',
    )}\n\n${url}`,
    buttons: [
      {
        text: t('مشاركة الرابط', 'Share link'),
        onPress: () => {
          share({ message: url }).catch(() => {});
        },
      },
      { text: t('حسناً', 'OK'), style: 'cancel' },
    ],
  });
}

export function webDashboardUrl(pathOrUrl: string): string {
  if (/^https?:\/\//i.test(pathOrUrl)) return pathOrUrl;
  return `${WEB_BASE}${pathOrUrl.startsWith('/') ? '' : '/'}${pathOrUrl}`;
}

export function webSignInNote(): string {
  return t(
    'سيفتح الموقع في المتصفح، وقد تحتاج إلى تسجيل الدخول بنفس حسابك.',
    'This opens the website in your browser; you may need to sign in with the same account.',
  );
}

/** Asks before it hands a task over to the website; true when the site was opened. */
export function openWebDashboard(
  pathOrUrl: string,
  options: { title?: string; reason?: string; openLabel?: string } = {},
): Promise<boolean> {
  const note = webSignInNote();
  return new Promise((resolve) => {
    alert({
      title: options.title ?? t('فتح الموقع؟', 'Open the website?'),
      message: options.reason ? `${options.reason}\n\n${note}` : note,
      dismissible: true,
      onDismiss: () => resolve(false),
      buttons: [
        { text: t('إلغاء', 'Cancel'), style: 'cancel', onPress: () => resolve(false) },
        {
          text: options.openLabel ?? t('فتح', 'Open'),
          onPress: () => {
            openUrl(webDashboardUrl(pathOrUrl)).then(resolve, () => resolve(false));
          },
        },
      ],
    });
  });
}
