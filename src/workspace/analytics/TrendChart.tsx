import { useState } from 'react';
import { Text, View } from 'react-native';
import { Circle, Line, Rect, Svg, Text as SvgText } from 'react-native-svg';
import { t } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { cardFace, fonts, radii, spacing } from '@/ui/tokens';
import { type AnalyticsDay, buildBars, CHART, layOutDays, shortDay } from './trendChart';

/** Day by day: how often the service was shown, and what was ordered. */
export function TrendChart({ daily }: { daily: readonly AnalyticsDay[] }) {
  const styles = useThemedStyles(makeStyles);
  const [width, setWidth] = useState(0);
  const isEmpty = daily.every(({ impressions, orders }) => impressions === 0 && orders === 0);
  return (
    <View style={styles.card}>
      <Text style={styles.title} role="heading" aria-level={2}>
        {t('الاتجاه اليومي', 'Daily trend')}
      </Text>
      <View style={styles.legend}>
        <View style={styles.entry}>
          <View style={styles.square} />
          <Text style={styles.entryText}>{t('مرات الظهور', 'Times shown')}</Text>
        </View>
        <View style={styles.entry}>
          <View style={styles.dot} />
          <Text style={styles.entryText}>{t('طلبات', 'Orders')}</Text>
        </View>
      </View>
      <View
        style={styles.chart}
        onLayout={({ nativeEvent }) => setWidth(Math.floor(nativeEvent.layout.width))}
      >
        {isEmpty ? (
          <View style={styles.empty}>
            <Text style={styles.emptyText}>
              {t('لم تُسجّل أي مشاهدات في هذه الفترة.', 'No views recorded in this period.')}
            </Text>
          </View>
        ) : (
          width > 0 && <Drawing daily={daily} width={width} />
        )}
      </View>
    </View>
  );
}

function Drawing({ daily, width }: { daily: readonly AnalyticsDay[]; width: number }) {
  const colors = useColors();
  const days = layOutDays(buildBars(daily), width);
  return (
    <View accessible role="img" accessibilityLabel={t('رسم بياني للاتجاه', 'Trend chart')}>
      <Svg width={width} height={CHART.height}>
        {days.map(
          ({ date, x, width: barWidth, height }) =>
            height > 0 && (
              <Rect
                key={date}
                x={x}
                y={CHART.baseline - height}
                width={barWidth}
                height={height}
                rx={2}
                fill={colors.brand[500]}
              />
            ),
        )}
        {days.map(
          ({ date, centre, dotY }) =>
            dotY !== null && (
              <Circle
                key={date}
                cx={centre}
                cy={dotY}
                r={CHART.dotRadius}
                fill={colors.success[600]}
              />
            ),
        )}
        {days.map(
          ({ date, labelX }) =>
            labelX !== null && (
              <SvgText
                key={date}
                x={labelX}
                y={CHART.labelY}
                fontSize={CHART.labelSize}
                fontFamily={fonts.arabicMobileRegular}
                textAnchor="middle"
                fill={colors.neutral[600]}
              >
                {shortDay(date)}
              </SvgText>
            ),
        )}
        <Line
          x1={0}
          y1={CHART.baseline}
          x2={width}
          y2={CHART.baseline}
          stroke={colors.neutral[200]}
          strokeWidth={1}
        />
      </Svg>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), gap: spacing[2], padding: spacing[4] },
  title: text.heading(c),
  legend: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing[4] },
  entry: { flexDirection: 'row', alignItems: 'center', gap: spacing[2] },
  square: { width: 10, height: 10, borderRadius: radii.sm, backgroundColor: c.brand[500] },
  dot: { width: 10, height: 10, borderRadius: radii.full, backgroundColor: c.success[600] },
  entryText: text.note(c),
  chart: { minHeight: CHART.height, justifyContent: 'center' },
  empty: { minHeight: CHART.baseline, justifyContent: 'center' },
  emptyText: { ...text.body(c), textAlign: 'center' },
});
