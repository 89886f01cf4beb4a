import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { openUrl } from '@/core/openUrl';
import { useAuthStore } from '@/core/session/authStore';
import { formatCount, say, t } from '@/core/words';
import { Chip } from '@/ui/Chip';
import { HeaderAction } from '@/ui/HeaderAction';
import { useHold } from '@/ui/HeldBack';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { Spinner } from '@/ui/Spinner';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { SUPPORT_ADMIN_PANEL_URL } from './queue/attentionItems';
import { SUPPORT_INBOX_TABS, type SupportInboxTab } from './queue/inboxTabs';
import { StaffAttentionStrip, useStaffAttention } from './queue/StaffAttentionStrip';
import { TicketList } from './queue/TicketList';
import { useTicketQueue } from './queue/useTicketQueue';

/** The customers who wrote to support, as the staff work through them. */
export function SupportInboxScreen() {
  const styles = useThemedStyles(makeStyles);
  const isAdmin = useAuthStore(({ user }) => user?.is_superuser ?? false);
  const [tab, choose] = useState(SUPPORT_INBOX_TABS[0]);
  const queue = useTicketQueue(tab);
  const attention = useStaffAttention(isAdmin);
  const held = useHold(attention.settled);

  const labelOf = (one: SupportInboxTab) =>
    one === tab && queue.total !== undefined
      ? `${say(one)} (${formatCount(queue.total)})`
      : say(one);

  return (
    <View style={styles.screen}>
      <ScreenHeader
        title={t('تذاكر الدعم', 'Support tickets')}
        trailing={
          <HeaderAction
            role="link"
            icon="external"
            label={t('لوحة الإدارة', 'Admin panel')}
            accessibilityHint={t('يفتح في المتصفح', 'Opens in the browser')}
            onPress={() => void openUrl(SUPPORT_ADMIN_PANEL_URL)}
          />
        }
        trailingRoom={PANEL_LINK_ROOM}
      />
      <StaffAttentionStrip items={attention.items} />
      {held ? (
        <Spinner fillsPage />
      ) : (
        <>
          <View style={styles.tabs}>
            <ScrollView
              horizontal
              showsHorizontalScrollIndicator={false}
              role="tablist"
              contentContainerStyle={styles.chips}
            >
              {SUPPORT_INBOX_TABS.map((one) => (
                <Chip
                  key={one.id}
                  label={labelOf(one)}
                  active={one === tab}
                  onPress={() => choose(one)}
                />
              ))}
            </ScrollView>
          </View>
          <TicketList key={tab.id} tab={tab} queue={queue} />
        </>
      )}
    </View>
  );
}

const PANEL_LINK_ROOM = 136;

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[0] },
  tabs: { borderBottomWidth: 1, borderBottomColor: c.neutral[200] },
  chips: { gap: spacing[2], paddingHorizontal: PAGE_SIDE, paddingVertical: spacing[1] },
});
