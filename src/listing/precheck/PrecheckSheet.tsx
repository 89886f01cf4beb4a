import { Text, View } from 'react-native';
import { contentAlign, t } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { usePrecheckQuestion } from './precheckGate';
import { isBlockingPrecheckItem, type PrecheckItem, precheckItemText } from './precheckRules';

/** Asks, before a listing is sent, whether its weak points are mended first. */
export function PrecheckSheet({ serviceId }: { serviceId: string | null }) {
  const styles = useThemedStyles(makeStyles);
  const question = usePrecheckQuestion(serviceId);
  if (!question) return null;
  const blocking = question.items.filter(isBlockingPrecheckItem);
  const advice = question.items.filter((item) => !isBlockingPrecheckItem(item));
  const blocks = blocking.length > 0;
  const fix = () => question.answer('fix');
  return (
    <ActionSheet
      title={
        blocks
          ? t('أصلح هذه قبل الإرسال', 'Fix these before you send')
          : t('نقاط يطلب المراجعون تعديلها عادةً', 'Things reviewers usually ask to change')
      }
      onClose={fix}
      primary={{ label: t('أصلحها الآن', 'Fix them now'), onPress: fix }}
      secondary={
        blocks
          ? undefined
          : { label: t('أرسلها كما هي', 'Send anyway'), onPress: () => question.answer('send') }
      }
    >
      {blocks && (
        <View style={styles.blocking}>
          <Text style={styles.blockingText}>
            {t(
              'لا يمكن إرسال الخدمة للمراجعة وفيها هذه النقاط، لأنها تُعاد دائماً.',
              "The service can't go to review with these, because they are always sent back.",
            )}
          </Text>
          <Points items={blocking} />
        </View>
      )}
      {blocks && advice.length > 0 && (
        <Text style={styles.heading}>
          {t('ونقاط يطلب المراجعون تعديلها عادةً:', 'And things reviewers usually ask to change:')}
        </Text>
      )}
      <Points items={advice} />
      {!blocks && (
        <Text style={styles.heading}>
          {t(
            'إصلاحها الآن يوفّر عليك جولة مراجعة كاملة.',
            'Fixing them now saves you a whole review round.',
          )}
        </Text>
      )}
    </ActionSheet>
  );
}

function Points({ items }: { items: readonly PrecheckItem[] }) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const dotColor = (item: PrecheckItem) => {
    if (isBlockingPrecheckItem(item)) return colors.fill.danger;
    return item.severity === 'high' ? colors.warning[500] : colors.neutral[400];
  };
  return items.map((item, place) => {
    const words = precheckItemText(item);
    return (
      <View key={`${item.code}:${place}`} style={styles.row}>
        <View style={[styles.dot, { backgroundColor: dotColor(item) }]} />
        <Text style={[styles.words, { textAlign: contentAlign(words) }]}>{words}</Text>
      </View>
    );
  });
}

const makeStyles = (c: Palette) => ({
  blocking: {
    gap: spacing[2],
    padding: spacing[3],
    borderWidth: 1,
    borderColor: c.danger[200],
    borderRadius: radii.md,
    backgroundColor: c.danger[50],
  },
  blockingText: { ...text.label(c), color: c.danger[700] },
  heading: text.label(c),
  row: { flexDirection: 'row', gap: spacing[3] },
  // Level with the middle of the first line.
  dot: { width: 8, height: 8, marginTop: 9, borderRadius: radii.full },
  words: { ...text.body(c), flex: 1, color: c.neutral[800] },
});
