import { errorAnswer } from '@/core/api/errorBody';
import { usersApi } from '@/core/api/usersApi';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { leaveWith } from './accountWrites';

export const ACCOUNT_DELETED = {
  title: t('تم حذف الحساب نهائياً', 'Account permanently deleted'),
  message: t(
    'لا يمكن استرجاع الحساب المحذوف ولا بياناته، ولا يستطيع فريق الدعم استعادته. يمكنك إنشاء حساب جديد في أي وقت، ويمكنك استخدام البريد نفسه.',
    'A deleted account and its data cannot be restored, and support cannot recover it. You can create a new account at any time, including with the same email address.',
  ),
};

/**
 * A deletion that waited for the last transfer is done while nobody asks for it, and the app hears
 * only that the session is over. That has other reasons, too, but those leave the profile in place.
 */
useAuthStore.subscribe(({ user }, { user: before }) => {
  if (!user && before?.deletion_requested_at) void tellIfDeleted(before.username);
});

async function tellIfDeleted(username: string): Promise<void> {
  const isGone = await usersApi.getFreelancerProfile(username).then(
    () => false,
    (failure) => errorAnswer(failure)?.status === 404,
  );
  if (isGone && !useAuthStore.getState().user) await leaveWith(ACCOUNT_DELETED);
}
