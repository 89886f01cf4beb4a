import { t } from '@/core/words';

export const JUST_ENABLED = t('تم تفعيل التحقق بخطوتين', 'Two-step verification is on');

export const SAVE_CODES = t(
  'احفظ رموز الاسترداد هذه في مكان آمن. هي الطريقة الوحيدة للوصول إلى حسابك إذا فقدت تطبيق المصادقة. لن نعرضها مرة أخرى.',
  'Save these recovery codes somewhere safe. They are the only way to get into your account if you lose your authenticator app. We will not show them again.',
);

export const CODES_LOST = t(
  'إن لم تكن رموز الاسترداد محفوظة لديك، فعطّل التحقق بخطوتين ثم فعّله من جديد لتحصل على رموز جديدة.',
  'If you have no recovery codes, turn two-step verification off and on again to get new ones.',
);
