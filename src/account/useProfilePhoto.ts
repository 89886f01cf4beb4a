import { getApiError, imagePickerErrorMessage } from '@/core/api/errors';
import { usersApi } from '@/core/api/usersApi';
import { openWebDashboard } from '@/core/openUrl';
import { useAuthStore } from '@/core/session/authStore';
import { writeAccount } from '@/core/session/writeAccount';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { type Photo, type PhotoPick, pickPhotos } from '@/device/photos';
import { isConfirmed } from '@/ui/isConfirmed';
import { tellDone } from '@/ui/tellDone';
import { useSingleRun } from '@/ui/useSingleRun';

const PHOTO = { limit: 1, quality: 0.8, maxSide: 1600 };
const NO_GALLERY = t('تعذّر فتح المعرض', 'Could not open gallery');

/** The profile's photo, which changes at once. `say` shows a message above the form, or none. */
export function useProfilePhoto(say: (message: string | null) => void) {
  const path = useAuthStore((state) => state.user?.avatar_url);
  const [busy, run] = useSingleRun();

  const upload = (photo: Photo): Promise<void> =>
    run(async () => {
      say(null);
      try {
        await writeAccount(() => usersApi.uploadAvatar(photo), {
          isDone: (fresh) => Boolean(fresh.avatar_url) && fresh.avatar_url !== path,
        });
        alert({
          title: t('تم التحديث', 'Updated'),
          message: t('تم تحديث صورتك الشخصية.', 'Your profile photo was updated.'),
        });
      } catch (failure) {
        void isConfirmed({
          title: t('تعذّر تغيير الصورة', 'Could not change photo'),
          message: getApiError(failure),
          yes: t('إعادة المحاولة', 'Try again'),
        }).then((again) => (again ? upload(photo) : undefined));
      }
    });

  const choose = async () => {
    let pick: PhotoPick;
    try {
      pick = await pickPhotos(PHOTO);
    } catch (failure) {
      await openWebDashboard('/dashboard/profile/edit', {
        title: NO_GALLERY,
        reason: getApiError(failure),
        openLabel: t('التعديل على الويب', 'Edit on web'),
      });
      return;
    }
    if (pick.kind === 'error')
      alert({ title: NO_GALLERY, message: imagePickerErrorMessage(pick.code) });
    if (pick.kind === 'photos' && pick.photos[0]) await upload(pick.photos[0]);
  };

  const remove = () =>
    run(async () => {
      say(null);
      try {
        await writeAccount(usersApi.removeAvatar, {
          known: { avatar_url: null },
          isDone: (fresh) => !fresh.avatar_url,
        });
        tellDone();
      } catch (failure) {
        say(getApiError(failure));
      }
    });

  const ask = () =>
    alert({
      title: t('الصورة الشخصية', 'Profile photo'),
      buttons: [
        { text: t('اختيار من المعرض', 'Choose from gallery'), onPress: () => void choose() },
        ...(path
          ? [
              {
                text: t('إزالة الصورة', 'Remove photo'),
                style: 'destructive' as const,
                onPress: () => void remove(),
              },
            ]
          : []),
        { text: t('إلغاء', 'Cancel'), style: 'cancel' },
      ],
    });

  return { path, busy, ask };
}
