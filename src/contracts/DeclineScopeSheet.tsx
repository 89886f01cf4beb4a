import { Text } from 'react-native';
import type { ScopeChange } from '@/core/records/projects';
import { contentAlign, t } from '@/core/words';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { ActionSheet } from '@/ui/ActionSheet';
import { LongTextField } from '@/ui/LongTextField';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { useAction } from '@/ui/useAction';
import type { ScopeChanges } from './useScopeChanges';

const MAX_REASON_CHARS = 500;

type DeclineScopeSheetProps = { change: ScopeChange; scope: ScopeChanges; onClose: () => void };

/** The buyer turns extra work down, and may say why. */
export function DeclineScopeSheet({ change, scope, onClose }: DeclineScopeSheetProps) {
  const styles = useThemedStyles(makeStyles);
  const kept = useKeptForm(`decline-extra-work:${change.id}`, { reason: '' });
  const { busy, error, run } = useAction();
  const { reason } = kept.form;

  const decline = async () => {
    if (!(await run(() => scope.decline(change.id, reason.trim())))) return;
    kept.discard();
    onClose();
  };

  return (
    <ActionSheet
      title={t('رفض العمل الإضافي', 'Decline extra work')}
      onClose={onClose}
      busy={busy}
      error={error}
      primary={{ label: t('رفض', 'Decline'), danger: true, onPress: () => void decline() }}
    >
      <Text style={[styles.title, { textAlign: contentAlign(change.title) }]}>{change.title}</Text>
      <LongTextField
        label={t('السبب', 'Reason')}
        optional
        value={reason}
        onChange={(typed) => kept.change({ reason: typed })}
        max={MAX_REASON_CHARS}
        lines={3}
        editable={!busy}
      />
    </ActionSheet>
  );
}

const makeStyles = (c: Palette) => ({ title: text.item(c) });
