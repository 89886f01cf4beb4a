import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { SearchBar } from '@/discover/browse/SearchBar';
import { Icon } from '@/ui/Icon';
import { useListSnapshot } from '@/ui/lists/useListSnapshot';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { projectListAudience, showFindWorkStrip } from './audienceRules';
import { BudgetFilter } from './browse/BudgetFilter';
import { JobListBody } from './browse/JobListBody';
import { useJobSearch } from './browse/useJobSearch';
import { useAddService } from './useAddService';
import { useViewer } from './useViewer';

/** The look of the screen when a project was opened; its rows are remembered by themselves. */
type LeftScreen = { filtersOpen: boolean };

/** The projects that buyers have posted, for whoever looks for work. */
export function JobListScreen() {
  const styles = useThemedStyles(makeStyles);
  const goBack = useBackNavigation();
  const search = useJobSearch();
  const viewer = useViewer();
  const addService = useAddService();

  const { restored, keep } = useListSnapshot<LeftScreen>('job-list/look');
  const [filtersOpen, setFiltersOpen] = useState(restored?.filtersOpen ?? false);
  useEffect(() => keep({ filtersOpen }), [keep, filtersOpen]);

  return (
    <View style={styles.screen}>
      <ScreenHeader title={t('تصفّح المشاريع', 'Browse projects')} onBack={goBack} />
      <View style={styles.search}>
        <SearchBar
          value={search.text}
          onChangeText={search.setText}
          placeholder={t('ابحث عن مشروع…', 'Search projects…')}
        />
      </View>
      <BudgetFilter
        open={filtersOpen}
        onToggle={() => setFiltersOpen(!filtersOpen)}
        budget={search.budget}
        onType={search.typeBudget}
      />
      {showFindWorkStrip(viewer) && <FindWorkStrip onPress={addService} />}
      <View style={styles.body}>
        <JobListBody
          search={search}
          audience={projectListAudience(viewer)}
          onAddService={addService}
        />
      </View>
    </View>
  );
}

function FindWorkStrip({ onPress }: { onPress: () => void }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <PressSurface onPress={onPress} style={styles.strip}>
      <Text style={styles.stripText}>
        {t(
          'تبحث عن عمل؟ أسرع طريق: أضف خدمتك',
          'Looking for work? The fastest way: add your service',
        )}
      </Text>
      <Icon name="chevron-forward" size={18} tone="brand" />
    </PressSurface>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  search: { paddingHorizontal: PAGE_SIDE, paddingTop: spacing[3] },
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[2],
    minHeight: 44,
    paddingHorizontal: PAGE_SIDE,
    paddingVertical: spacing[2],
    backgroundColor: c.brand[50],
  },
  stripText: { ...text.label(c), flex: 1, color: c.brand[700] },
  body: { flex: 1 },
});
