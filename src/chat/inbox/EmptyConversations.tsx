import type { ReactElement } from 'react';
import type { RefreshControlProps } from 'react-native';
import { openBrowse } from '@/core/openScreen';
import { defaultModeFor, useActiveMode } from '@/core/session/activeMode';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { EmptyState } from '@/ui/EmptyState';

/** Nobody has written yet: what will be here, for the side on which the person acts. */
export function EmptyConversations({
  refreshControl,
}: {
  refreshControl: ReactElement<RefreshControlProps>;
}) {
  const user = useAuthStore((state) => state.user);
  const [mode] = useActiveMode(defaultModeFor(user));
  const title = t('لا توجد محادثات', 'No conversations yet');
  if (mode === 'freelancer') {
    return (
      <EmptyState
        icon="inbox"
        title={title}
        body={t(
          'ستظهر هنا رسائل المشترين عند تواصلهم معك',
          'Messages from buyers will appear here when they contact you.',
        )}
        refreshControl={refreshControl}
      />
    );
  }
  return (
    <EmptyState
      icon="inbox"
      title={title}
      body={t(
        'تواصل مع البائعين قبل الطلب أو بعد التسليم. كلّ المحادثات ستظهر هنا.',
        'Talk to sellers before ordering or after delivery. All your conversations will appear here.',
      )}
      action={{
        label: t('تصفّح الخدمات', 'Browse services'),
        onPress: () => openBrowse(),
      }}
      refreshControl={refreshControl}
    />
  );
}
