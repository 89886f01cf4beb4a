import { authApi } from '@/core/api/authApi';
import { getApiError } from '@/core/api/errors';
import { useAuthStore } from '@/core/session/authStore';
import { askToSignOut } from '@/core/session/awaitedAccount';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { isConfirmed } from '@/ui/isConfirmed';
import { useSingleRun } from '@/ui/useSingleRun';
import { writeLast } from './accountWrites';
import { openFromProfile } from './profileMenu';
import { mayLoseCodes } from './twoFactorSetup';

const CANCEL = t('تراجع', 'Cancel');

/** Signing out, and closing the account for a while or for good. */
export function useAccountEndings() {
  const logout = useAuthStore((state) => state.logout);
  const [signingOut, runSignOut] = useSingleRun();
  const [deactivating, runDeactivation] = useSingleRun();

  const handleLogout = () =>
    runSignOut(async () => {
      try {
        await logout();
      } catch (error) {
        alert({
          title: t('تعذّر تسجيل الخروج', 'Could not sign out'),
          message: getApiError(error),
        });
      }
    });

  const confirmLogout = async () => {
    if (await mayLoseCodes()) askToSignOut(handleLogout);
  };

  const performDeactivateAccount = () =>
    runDeactivation(async () => {
      try {
        await writeLast(authApi.deactivateAccount, {
          farewell: {
            title: t('تم تعطيل حسابك', 'Your account is deactivated'),
            message: t(
              'بياناتك محفوظة. لإعادة تفعيل الحساب سجّل الدخول مرة أخرى واختر «إعادة تفعيل حسابي».',
              'Your data is kept. To reactivate the account, sign in again and choose Reactivate my account.',
            ),
          },
        });
      } catch (error) {
        alert({
          title: t('تعذّر تعطيل الحساب', 'Could not deactivate account'),
          message: getApiError(
            error,
            t('حاول مرة أخرى أو تواصل مع الدعم.', 'Try again or contact support.'),
          ),
        });
      }
    });

  const handleDeactivateAccount = async () => {
    const isMeant = await isConfirmed({
      title: t('تعطيل الحساب؟', 'Deactivate account?'),
      message: t(
        'سيُخفى ملفك وخدماتك وسيُسجَّل خروجك من جميع الأجهزة. لا يمكن المتابعة مع عقود أو طلبات خدمة نشطة أو نزاعات أو مدفوعات غير مسوّاة. يمكنك إعادة تفعيله بتسجيل الدخول مرة أخرى.',
        'Your profile and services will be hidden and every device will be signed out. Active contracts, service orders, disputes, and unsettled payments must be resolved first. You can reactivate it by signing in again.',
      ),
      no: CANCEL,
      yes: t('تعطيل', 'Deactivate'),
      danger: true,
    });
    if (isMeant) void performDeactivateAccount();
  };

  const handleCloseAccount = () =>
    alert({
      title: t('إغلاق الحساب', 'Close account'),
      message: t(
        'تعطيل الحساب يخفي حسابك ويمكنك استرجاعه بتسجيل الدخول مرة أخرى. الحذف نهائي ولا يمكن التراجع عنه.',
        'Deactivating hides your account; sign in again to restore it. Deleting is permanent.',
      ),
      buttons: [
        { text: CANCEL, style: 'cancel' },
        { text: t('تعطيل', 'Deactivate'), onPress: handleDeactivateAccount },
        {
          text: t('حذف نهائياً', 'Delete permanently'),
          style: 'destructive',
          onPress: () => openFromProfile({ kind: 'delete_account' }),
        },
      ],
    });

  return { signingOut, confirmLogout, deactivating, handleCloseAccount };
}
