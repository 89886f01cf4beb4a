import { useState } from 'react';
import { Text, View } from 'react-native';
import { useAuthStore } from '@/core/session/authStore';
import { bidiIsolate, isAr, t } from '@/core/words';
import { Icon, type IconName } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';
import { PanelSheet } from '@/ui/PanelSheet';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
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
    <PressSurface onPress={onPress} style={styles.row}>
      <Icon name={icon} size={20} tone={danger ? 'danger' : 'muted'} />
      <Text style={[styles.label, danger && styles.labelDanger]} numberOfLines={1}>
        {label}
      </Text>
    </PressSurface>
  );
}

const makeStyles = (c: Palette) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[4],
    minHeight: 56,
    paddingHorizontal: PAGE_SIDE,
  },
  rule: { height: 1, marginVertical: spacing[1], backgroundColor: c.neutral[200] },
  label: { ...text.item(c), flex: 1 },
  labelDanger: { color: c.danger[700] },
});
