import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { useAuthStore } from '@/core/session/authStore';
import { bidiIsolate, isAr, t, textStart } from '@/core/words';
import { Icon, type IconName } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';
import { PanelSheet } from '@/ui/PanelSheet';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { spacing, typeface } from '@/ui/tokens';
import { BlockUserModal } from './BlockUserModal';
import { ReportModal } from './ReportModal';
import { MENU_LABELS, reportTarget } from './reportRules';

type ModerationMenuProps = {
  /** The person behind what is shown. */
  targetUser: { id: string; name: string };
  serviceId?: string;
  jobId?: string;
  conversationId?: string;
  threadStaysOpen?: boolean;
  onBlocked?: () => void;
};

/** The button for more options in a page's bar: reporting what is shown, blocking who is behind it. */
export function ModerationMenu({ threadStaysOpen, onBlocked, ...content }: ModerationMenuProps) {
  const styles = useThemedStyles(makeStyles);
  const userId = useAuthStore((state) => (state.isAuthenticated ? state.user?.id : undefined));
  const [open, setOpen] = useState<'menu' | 'report' | 'block' | null>(null);
  const { targetUser } = content;
  if (!userId || !targetUser.id || targetUser.id === userId) return null;

  const target = reportTarget(content);
  const name = targetUser.name.trim();
  const close = () => setOpen(null);
  return (
    <>
      <IconButton
        icon="more"
        label={t('المزيد من الخيارات', 'More options')}
        onPress={() => setOpen('menu')}
      />
      <PanelSheet
        visible={open === 'menu'}
        onClose={close}
        label={t('المزيد من الخيارات', 'More options')}
      >
        <MenuRow
          icon="warning"
          label={MENU_LABELS[target.kind]}
          onPress={() => setOpen('report')}
        />
        <MenuRow
          icon="blocked"
          danger
          label={
            name
              ? t(`حظر ${isAr ? bidiIsolate(name) : name}`, `Block ${name}`)
              : t('حظر المستخدم', 'Block user')
          }
          onPress={() => setOpen('block')}
        />
        <View style={styles.rule} />
        <MenuRow icon="close" label={t('إلغاء', 'Cancel')} onPress={close} />
      </PanelSheet>
      <ReportModal visible={open === 'report'} target={target} onClose={close} />
      <BlockUserModal
        visible={open === 'block'}
        userId={targetUser.id}
        userName={name}
        threadStaysOpen={threadStaysOpen}
        onClose={close}
        onBlocked={onBlocked}
      />
    </>
  );
}

type MenuRowProps = { icon: IconName; label: string; danger?: boolean; onPress: () => void };

function MenuRow({ icon, label, danger = false, onPress }: MenuRowProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Icon name={icon} size={20} tone={danger ? 'danger' : 'muted'} />
      <Text style={[styles.label, danger && styles.labelDanger]} numberOfLines={1}>
        {label}
      </Text>
    </Pressable>
  );
}

const makeStyles = (c: Palette) => ({
  pressed: { backgroundColor: c.overlay.pressed },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[4],
    minHeight: 56,
    paddingHorizontal: spacing[5],
  },
  rule: { height: 1, marginVertical: spacing[1], backgroundColor: c.neutral[200] },
  label: { flex: 1, ...typeface.medium(16), color: c.neutral[900], textAlign: textStart },
  labelDanger: { color: c.danger[700] },
});
