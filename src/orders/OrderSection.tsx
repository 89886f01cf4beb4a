import type { ReactNode, Ref } from 'react';
import { Text, View } from 'react-native';
import { wholeAmounts } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';

type OrderSectionProps = {
  title: string;
  /** For what leads here. */
  titleRef?: Ref<Text>;
  children: ReactNode;
};

/** A titled block of an order's page. */
export function OrderSection({ title, titleRef, children }: OrderSectionProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View>
      <Text ref={titleRef} style={styles.title} role="heading" aria-level={2}>
        {title}
      </Text>
      <View style={styles.body}>{children}</View>
    </View>
  );
}

type FactRowProps = { label: string; value: string; tone?: 'strong' | 'success'; testID?: string };

/** A fact by its name: "Delivery time  3 days". */
export function FactRow({ label, value, tone, testID }: FactRowProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.row} testID={testID}>
      <Text style={styles.label}>{label}</Text>
      <Text style={[styles.value, tone && styles[tone]]}>{wholeAmounts(value)}</Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  title: { ...text.heading(c), marginBottom: spacing[2] },
  body: { ...cardFace(c), gap: spacing[2], padding: spacing[4] },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    columnGap: spacing[3],
  },
  label: { ...text.body(c), maxWidth: '100%', color: c.neutral[600] },
  value: { ...text.body(c), maxWidth: '100%', marginStart: 'auto', color: c.neutral[900] },
  strong: text.heading(c),
  success: { ...text.heading(c), color: c.success[700] },
});
