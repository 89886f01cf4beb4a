import { useState } from 'react';
import { type StyleProp, Text, type TextStyle, View } from 'react-native';
import type { ServiceOrder } from '@/core/records/orders';
import { formatCount, isAr, t } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { usePageSize } from '@/device/pageSize';
import { scaledFontSize } from '@/ui/fontScaling';
import { Icon } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { fonts, PAGE_SIDE, radii, spacing, typeface } from '@/ui/tokens';
import { orderTimelineSteps, type TimelineStep } from './orderSteps';
import { timelinePlan } from './timelinePlan';

const LABEL_SIZE = 12;

/** How far an order has come, in five steps. */
export function OrderTimeline({ order }: { order: ServiceOrder }) {
  const styles = useThemedStyles(makeStyles);
  const { width: windowWidth } = usePageSize();
  const [measured, setMeasured] = useState<number | null>(null);
  const steps = orderTimelineSteps(order, isAr);
  const labels = steps.map(({ label }) => label);
  const current = steps.findLast(({ kind }) => kind !== 'future')!.label;
  const plan = timelinePlan(
    measured ?? Math.max(0, windowWidth - 2 * PAGE_SIDE),
    labels,
    scaledFontSize(LABEL_SIZE) * fontScale(),
  );
  const inline = plan.layout === 'inline';
  const label = (position: number, style?: StyleProp<TextStyle>) => (
    <Text
      testID={`order-timeline-label-${position}`}
      style={[styles.label, styles[`${steps[position]!.kind}Label`], style]}
      numberOfLines={plan.steps[position]!.lines}
    >
      {/* A word a line: else bold labels take more lines than others, and neighbours run together. */}
      {inline ? labels[position]!.replace(' ', '\n') : labels[position]}
    </Text>
  );
  return (
    <View
      testID="order-timeline"
      accessible
      role="img"
      aria-label={labels.join(t('، ', ', '))}
      aria-valuetext={t(`الآن: ${current}`, `Now: ${current}`)}
    >
      <View
        style={styles.row}
        onLayout={({ nativeEvent }) => setMeasured(Math.round(nativeEvent.layout.width))}
      >
        {steps.map((step, position) => (
          <View key={step.key} style={styles.column}>
            <View style={styles.track}>
              <Connector shown={position > 0} done={steps[position - 1]?.kind === 'done'} />
              <Connector shown={position < steps.length - 1} done={step.kind === 'done'} />
            </View>
            <Dot step={step} position={position} />
            {inline && label(position)}
          </View>
        ))}
      </View>
      {!inline && (
        <>
          <View style={styles.row}>
            <View style={styles.endSlot}>{label(0, styles.endLabel)}</View>
            <View style={styles.middleSlot}>{label(2)}</View>
            <View style={[styles.endSlot, styles.lastSlot]}>{label(4, styles.endLabel)}</View>
          </View>
          <View style={styles.row}>
            <View style={styles.halfSlot} />
            <View style={styles.middleSlot}>{label(1)}</View>
            <View style={styles.middleSlot}>{label(3)}</View>
            <View style={styles.halfSlot} />
          </View>
        </>
      )}
    </View>
  );
}

/** Half the way to the next dot. */
function Connector({ shown, done }: { shown: boolean; done: boolean }) {
  const styles = useThemedStyles(makeStyles);
  return <View style={[styles.connector, shown && (done ? styles.passed : styles.ahead)]} />;
}

function Dot({ step: { kind }, position }: { step: TimelineStep; position: number }) {
  const styles = useThemedStyles(makeStyles);
  const mark = { stopped: '–', forked: '!' }[kind as string] ?? formatCount(position + 1);
  return (
    <View style={[styles.dot, styles[`${kind}Dot`]]}>
      {kind === 'done' ? (
        <Icon name="check" size={13} strokeWidth={3} tone="inverse" />
      ) : (
        <Text style={[styles.mark, styles[`${kind}Label`]]} allowFontScaling={false}>
          {mark}
        </Text>
      )}
    </View>
  );
}

const DOT = 24;

const makeStyles = (c: Palette) => {
  const ahead = { borderWidth: 1, borderColor: c.neutral[300], backgroundColor: c.neutral[0] };
  const muted = { color: c.neutral[600] };
  const strong = { fontFamily: fonts.arabicMobileSemiBold };
  return {
    row: { flexDirection: 'row' },
    column: { flex: 1, alignItems: 'center' },
    track: { position: 'absolute', top: 11, start: 0, end: 0, flexDirection: 'row' },
    connector: { flex: 1, height: 2 },
    passed: { backgroundColor: c.fill.brand },
    ahead: { backgroundColor: c.neutral[200] },

    dot: {
      width: DOT,
      height: DOT,
      borderRadius: radii.full,
      alignItems: 'center',
      justifyContent: 'center',
    },
    doneDot: { backgroundColor: c.fill.brand },
    currentDot: { borderWidth: 2, borderColor: c.brand[500], backgroundColor: c.brand[50] },
    futureDot: ahead,
    stoppedDot: ahead,
    forkedDot: { borderWidth: 2, borderColor: c.danger[500], backgroundColor: c.danger[50] },
    mark: { ...typeface.semiBold(11, 16), textAlign: 'center' },

    label: {
      ...typeface.regular(LABEL_SIZE, 17),
      marginTop: spacing[1],
      paddingHorizontal: 2,
      textAlign: 'center',
    },
    doneLabel: { color: c.neutral[800] },
    currentLabel: { ...strong, color: c.brand[600] },
    futureLabel: muted,
    stoppedLabel: muted,
    forkedLabel: { ...strong, color: c.danger[700] },

    // In tenths of the strip: each label stands below its own dot, and long ends grow inwards.
    endSlot: { flex: 3, alignItems: 'flex-start' },
    lastSlot: { alignItems: 'flex-end' },
    middleSlot: { flex: 4 },
    halfSlot: { flex: 1 },
    endLabel: { minWidth: '66.7%', maxWidth: '100%' },
  };
};
