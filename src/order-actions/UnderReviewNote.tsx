import { Text, View } from 'react-native';
import { t } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';

/** While staff look at an order, or at a contract, nothing of it goes on by itself. */
export function UnderReviewNote({ contract = false }: { contract?: boolean }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.card} accessible accessibilityRole="summary" testID="under-review-note">
      <Text style={styles.title}>
        {contract
          ? t('هذا العقد قيد مراجعة فريق نوفيل', 'This contract is under review by Nuvel')
          : t('هذا الطلب قيد مراجعة فريق نوفيل', 'This order is under review by Nuvel')}
      </Text>
      <Text style={styles.body}>
        {t(
          'الخطوات التلقائية (مثل الإكمال وتحرير الدفعة تلقائياً) متوقفة حتى تنتهي المراجعة. يمكنك متابعة المحادثة، وسيكتب لك الفريق فيها.',
          'Automatic steps (such as auto-completion and automatic payment release) are paused until the review ends. You can keep talking in the chat; the team will write to you there.',
        )}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: {
    padding: spacing[4],
    borderWidth: 1,
    borderColor: c.warning[200],
    borderRadius: radii.xl,
    backgroundColor: c.warning[50],
  },
  title: text.label(c),
  body: text.body(c),
});
