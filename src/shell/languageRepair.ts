import { alert } from '@/device/alerts';
import { isRtl, setNextDirection } from '@/device/direction';
import { getLocalePreference, setLocalePreference } from '@/ui/language/localePreference';
import { reloadForSavedLocale } from '@/ui/language/localeSwitch';

const RESTART_WORDS = {
  ar: {
    title: 'إعادة التشغيل مطلوبة',
    message: 'يرجى إغلاق التطبيق وإعادة فتحه لتطبيق اللغة الجديدة.',
    button: 'حسناً',
  },
  en: {
    title: 'Restart required',
    message: 'Please close and reopen the app to apply the new language.',
    button: 'OK',
  },
};

/** Brings the layout direction into line with the saved language, which may restart the app. */
export async function repairLanguage(restored: Promise<unknown>): Promise<void> {
  await restored.catch(() => {});
  const saved = await getLocalePreference();
  if (!saved) {
    await setLocalePreference(isRtl ? 'ar' : 'en');
    return;
  }
  const wantsRtl = saved === 'ar';
  if (isRtl === wantsRtl) return;
  setNextDirection(wantsRtl);
  if (await reloadForSavedLocale()) return;
  // The words are in the saved language, which is not the one of this run.
  const words = RESTART_WORDS[saved];
  alert({ title: words.title, message: words.message, buttons: [{ text: words.button }] });
}
