import { getApiError } from '@/core/api/errors';
import { usersApi } from '@/core/api/usersApi';
import { openWebDashboard } from '@/core/openUrl';
import { sessionNumber } from '@/core/personalMemory';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { share } from '@/device/share';

/** The phone drops a longer text on its way to the share sheet. In UTF-16 code units. */
const EXPORT_SHARE_MAX_CHARS = 400_000;

/** In which an export is under way. */
let exportingSession: number | null = null;

/** Hands the account's data to the person; nothing while that is already under way. */
export async function exportMyData(): Promise<void> {
  const session = sessionNumber();
  if (exportingSession === session) return;
  exportingSession = session;
  // Whoever holds the phone after a sign-out sees and hears nothing of it.
  const isOver = () => session !== sessionNumber();
  try {
    const text = JSON.stringify(await usersApi.exportMyData(), null, 2);
    if (isOver()) return;
    if (text.length > EXPORT_SHARE_MAX_CHARS) await offerWebsite();
    else await share({ message: text, title: t('بياناتي في نوفيل', 'My Nuvel data') });
  } catch (error) {
    if (isOver()) return;
    alert({
      title: t('تعذّر تصدير البيانات', 'Could not export your data'),
      message: getApiError(error),
    });
  } finally {
    if (!isOver()) exportingSession = null;
  }
}

const offerWebsite = () =>
  openWebDashboard('/dashboard/settings', {
    title: t('بياناتك كبيرة', 'Your data is large'),
    reason: t(
      'حجم بياناتك أكبر من أن يُشارك من التطبيق. نزّلها كملف من صفحة الإعدادات في موقع نوفيل.',
      'Your data is too large to share from the app. Download it as a file from Settings on the Nuvel website.',
    ),
    openLabel: t('فتح الموقع', 'Open website'),
  });
