import { useState } from 'react';
import { View } from 'react-native';
import type { Milestone } from '@/core/records/projects';
import { Button } from '@/ui/Button';
import { spacing } from '@/ui/tokens';
import type { CardAction } from './contractRules';
import { actionLabel } from './milestoneTexts';

type MilestoneButtonsProps = {
  offered: readonly CardAction[];
  milestone: Milestone;
  busy: boolean;
  onPress: (action: CardAction) => void;
};

/** None of them is what a person comes for. */
const ASIDE: ReadonlySet<CardAction> = new Set(['dispute', 'delete', 'cancel_pending_escrow']);

export function MilestoneButtons({ offered, milestone, busy, onPress }: MilestoneButtonsProps) {
  const main = offered.find((action) => !ASIDE.has(action));
  const others = offered.filter((action) => action !== main);
  const [pressed, setPressed] = useState(main);
  const buttonFor = (action: CardAction) => ({
    disabled: busy,
    loading: busy && action === pressed,
    onPress: () => {
      setPressed(action);
      onPress(action);
    },
  });
  return (
    <View style={styles.block}>
      {main && (
        <Button
          label={actionLabel(main, milestone.amount)}
          accessibilityHint={milestone.title}
          size="sm"
          {...buttonFor(main)}
        />
      )}
      {others.length > 0 && (
        <View style={styles.row}>
          {others.map((action) => (
            <Button
              key={action}
              label={actionLabel(action)}
              accessibilityHint={milestone.title}
              size="sm"
              variant={action === 'delete' ? 'dangerOutline' : 'secondary'}
              fullWidth={false}
              {...buttonFor(action)}
            />
          ))}
        </View>
      )}
    </View>
  );
}

const styles = {
  block: { gap: spacing[2], marginTop: spacing[1] },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2] },
} as const;
