import { useEffect, useState } from 'react';
import { getApiError, getFieldErrors } from '@/core/api/errors';
import { usersApi } from '@/core/api/usersApi';
import { useAuthStore } from '@/core/session/authStore';
import { writeAccount } from '@/core/session/writeAccount';
import { useHardwareBackGuard } from '@/core/tabPlace';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { askToDiscard } from '@/ui/isConfirmed';
import { useFieldJump } from '@/ui/useFieldJump';
import { useSingleRun } from '@/ui/useSingleRun';
import { useStable, useStableActions } from '@/ui/useStable';
import {
  bioBlocksSave,
  type ProfileForm,
  profileChanges,
  savedProfile,
  withChanges,
} from './profileRules';
import { useFreshAccount, useOwnScreen } from './useOwnScreen';

const NO_ERRORS: Record<string, string> = {};

/** Those that tell their own errors, from the top of the page down. */
const TELLING_FIELDS = ['first_name', 'last_name', 'display_name', 'bio', 'city', 'phone'] as const;
type TellingField = (typeof TELLING_FIELDS)[number];

/** Everything of the profile but its photo and its username, which go out by themselves. */
export function useProfileEditor() {
  const user = useAuthStore((state) => state.user);
  const screen = useOwnScreen();
  const kept = useKeptForm<ProfileForm>('edit-profile', savedProfile(user));
  const { form } = kept;
  const [saving, run] = useSingleRun();
  const [banner, setBanner] = useState<string | null>(null);
  const [fieldErrors, setFieldErrors] = useState(NO_ERRORS);
  const { toField, toTop, ...places } = useFieldJump<TellingField>();

  useFreshAccount();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the form follows the account alone
  useEffect(() => {
    if (user) kept.fill(savedProfile(user));
  }, [user]);

  const changes = profileChanges(form, user);
  const hasChanges = Object.keys(changes).length > 0;
  const canSave = hasChanges && !bioBlocksSave(form.bio, user?.bio ?? '');

  const changeForm = (typed: Partial<ProfileForm>) => {
    kept.change(typed);
    const fields = Object.keys(typed);
    if (fields.some((field) => fieldErrors[field]))
      setFieldErrors(
        Object.fromEntries(
          Object.entries(fieldErrors).filter(([field]) => !fields.includes(field)),
        ),
      );
  };
  const change = useStable(changeForm);

  const save = () =>
    run(async () => {
      if (!canSave) return;
      setBanner(null);
      setFieldErrors(NO_ERRORS);
      try {
        await writeAccount(() => usersApi.updateProfile(changes), {
          known: withChanges(changes),
          isDone: (fresh) => Object.keys(profileChanges(form, fresh)).length === 0,
        }).catch(screen.tellIfLeft);
      } catch (failure) {
        const errors = getFieldErrors(failure);
        setFieldErrors(errors);
        const told = TELLING_FIELDS.filter((field) => errors[field]);
        if (told[0] && told.length === Object.keys(errors).length) return void toField(told[0]);
        setBanner(getApiError(failure));
        toTop();
        return;
      }
      kept.discard();
      alert({
        title: t('تم الحفظ', 'Saved'),
        message: t('تم تحديث ملفك الشخصي.', 'Your profile was updated.'),
      });
      screen.close();
    });

  const leave = async () => {
    if (saving) return screen.close();
    const question = {
      title: t('تجاهل التغييرات؟', 'Discard changes?'),
      message: t('سيتم فقدان التعديلات غير المحفوظة.', 'Unsaved changes will be lost.'),
    };
    if (hasChanges && !(await askToDiscard(question))) return;
    kept.discard();
    screen.close();
  };
  useHardwareBackGuard(hasChanges, leave);

  const actions = useStableActions({ save, leave });
  return {
    user,
    form,
    change,
    saving,
    canSave,
    banner,
    setBanner,
    fieldErrors,
    ...places,
    ...actions,
  };
}
