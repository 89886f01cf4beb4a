import { Text, View } from 'react-native';
import type { Milestone } from '@/core/records/projects';
import { spokenList, t } from '@/core/words';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { asideText } from './asideText';
import { lateCancelWhy } from './milestoneTexts';

type LateCancelProps = { milestone: Milestone; busy: boolean; onPress: () => void };

/** The way out for a buyer whose paid work did not come; the server alone decides when it opens. */
export function LateCancel({ milestone, busy, onPress }: LateCancelProps) {
  const styles = useThemedStyles(makeStyles);
  const isOpen = milestone.available_actions?.includes('late_cancel') ?? false;
  return (
    <View style={styles.block}>
      <Button
        label={t('إلغاء العقد واسترداد المبلغ', 'Cancel and refund')}
        variant="dangerOutline"
        size="sm"
        disabled={!isOpen}
        loading={isOpen && busy}
        accessibilityHint={spokenList([milestone.title, !isOpen && lateCancelWhy(milestone)])}
        onPress={onPress}
      />
      {!isOpen && <Text style={styles.why}>{lateCancelWhy(milestone)}</Text>}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  block: { gap: spacing[1] },
  why: asideText(c),
});
