import { ScrollView, Text, View } from 'react-native';
import type { ServiceAnalytics } from '@/core/api/servicesApi';
import { useBackNavigation } from '@/core/tabPlace';
import { AR_UNITS, arabicCount, lineStart, t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { EmptyState } from '@/ui/EmptyState';
import { OneLineText } from '@/ui/OneLineText';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { Sections } from '@/ui/Sections';
import { Segments } from '@/ui/Segments';
import { Spinner } from '@/ui/Spinner';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, PAGE_SIDE, spacing } from '@/ui/tokens';
import { type Figure, figuresOf } from './analytics/figureCards';
import { TrendChart } from './analytics/TrendChart';
import {
  PERIODS,
  type Period,
  useServiceAnalytics,
  useServiceTitle,
} from './analytics/useServiceAnalytics';

const NAME = t('تحليلات الخدمة', 'Service analytics');

/** How one of the seller's services did lately: who saw it, and what it sold. */
export function ServiceAnalyticsScreen({ id }: { id: string }) {
  const styles = useThemedStyles(makeStyles);
  const title = useServiceTitle(id);
  const analytics = useServiceAnalytics(id);
  const { period, setPeriod, figures, error } = analytics;
  return (
    <View style={styles.screen}>
      <ScreenHeader
        title={title ?? NAME}
        subtitle={title ? NAME : undefined}
        onBack={useBackNavigation()}
      />
      <View style={styles.periods}>
        <Segments
          kind="tab"
          label={t('الفترة', 'Period')}
          segments={PERIODS.map((days) => ({
            value: String(days),
            label: t(arabicCount(days, AR_UNITS.day), `${days}d`),
          }))}
          selected={String(period)}
          onSelect={(days) => setPeriod(Number(days) as Period)}
        />
      </View>
      {figures ? (
        <ScrollView
          contentContainerStyle={styles.page}
          refreshControl={
            <PullToRefresh refreshing={analytics.refreshing} onRefresh={analytics.refresh} />
          }
        >
          <Sections name="service-analytics" drawn={figures}>
            <Figures figures={figures} period={period} />
            <TrendChart daily={figures.daily} />
          </Sections>
        </ScrollView>
      ) : error === null ? (
        <Spinner fillsPage />
      ) : (
        <EmptyState
          tone="error"
          icon="alert"
          title={t('تعذّر تحميل التحليلات', 'Could not load analytics')}
          body={error}
          action={{ label: t('إعادة المحاولة', 'Retry'), onPress: analytics.reload }}
        />
      )}
    </View>
  );
}

function Figures({ figures, period }: { figures: ServiceAnalytics; period: Period }) {
  const styles = useThemedStyles(makeStyles);
  const [shown, viewers, conversion, sales] = figuresOf(figures, period).map((figure) => (
    <FigureCard key={figure.label} {...figure} />
  ));
  return (
    <>
      <View style={styles.pair}>
        {shown}
        {viewers}
      </View>
      <View style={styles.pair}>
        {conversion}
        {sales}
      </View>
    </>
  );
}

function FigureCard({ label, value, hint }: Figure) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.figure} accessible accessibilityLabel={`${label}: ${value}. ${hint}`}>
      <Text style={styles.label}>{label}</Text>
      <View>
        <OneLineText style={styles.value} minScale={0.6} maxFontScale={1.3}>
          {lineStart + value}
        </OneLineText>
        <OneLineText style={styles.hint} minScale={0.8} maxFontScale={1.2}>
          {hint}
        </OneLineText>
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  periods: { paddingHorizontal: PAGE_SIDE, paddingVertical: spacing[3] },
  page: { gap: spacing[3], paddingHorizontal: PAGE_SIDE, paddingBottom: spacing[10] },
  pair: { flexDirection: 'row', gap: spacing[3] },
  figure: {
    ...cardFace(c),
    flex: 1,
    justifyContent: 'space-between',
    gap: spacing[1],
    padding: spacing[3],
  },
  label: text.note(c),
  value: text.title(c),
  hint: text.caption(c),
});
