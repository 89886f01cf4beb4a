import { Pressable, Text, View } from 'react-native';
import type { SavedSearch } from '@/core/records/services';
import { contentAlign, t, textStart } from '@/core/words';
import { alert } from '@/device/alerts';
import type { Palette } from '@/ui/palettes';
import { LINK_HIT, PRESSED_FX } from '@/ui/pressStyles';
import { Toggle } from '@/ui/Toggle';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, radii, spacing, typeface } from '@/ui/tokens';
import { useSingleRun } from '@/ui/useSingleRun';
import { describeSearch, searchTitle } from './savedSearchTexts';

type SavedSearchCardProps = {
  search: SavedSearch;
  onToggle: (search: SavedSearch, active: boolean) => Promise<void>;
  onDelete: (search: SavedSearch) => Promise<void>;
};

export function SavedSearchCard({ search, onToggle, onDelete }: SavedSearchCardProps) {
  const styles = useThemedStyles(makeStyles);
  const [busy, run] = useSingleRun();
  const title = searchTitle(search);

  const confirmDelete = () =>
    alert({
      title: t('حذف البحث المحفوظ؟', 'Delete saved search?'),
      message: title,
      buttons: [
        { text: t('إلغاء', 'Cancel'), style: 'cancel' },
        {
          text: t('حذف', 'Delete'),
          style: 'destructive',
          onPress: () => run(() => onDelete(search)),
        },
      ],
    });

  return (
    <View style={styles.card} testID={`saved-search-${search.id}`}>
      <Text style={[styles.title, { textAlign: contentAlign(title) }]} numberOfLines={2}>
        {title}
      </Text>
      {search.name ? (
        <Text style={styles.description} numberOfLines={1}>
          {describeSearch(search)}
        </Text>
      ) : null}
      <View style={styles.actions}>
        <Toggle
          value={search.is_active}
          onValueChange={(active) => void run(() => onToggle(search, active))}
          accessibilityLabel={t('البريد اليومي', 'Daily email')}
          disabled={busy}
        />
        <Text style={[styles.status, search.is_active && styles.statusOn]}>
          {search.is_active
            ? t('البريد اليومي مفعّل', 'Daily email on')
            : t('متوقف مؤقتاً', 'Paused')}
        </Text>
        <Pressable
          role="button"
          aria-disabled={busy}
          disabled={busy}
          onPress={confirmDelete}
          style={({ pressed }) => [styles.delete, (pressed || busy) && PRESSED_FX]}
        >
          <Text style={styles.deleteText}>{t('حذف', 'Delete')}</Text>
        </Pressable>
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: {
    ...cardFace(c),
    padding: spacing[4],
    paddingBottom: spacing[2],
    borderRadius: radii['2xl'],
  },
  title: { ...typeface.semiBold(16), color: c.neutral[900] },
  description: {
    marginTop: 2,
    ...typeface.regular(13),
    color: c.neutral[600],
    textAlign: textStart,
  },
  actions: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    marginTop: spacing[2],
  },
  status: { flex: 1, ...typeface.regular(13), color: c.neutral[600], textAlign: textStart },
  statusOn: { color: c.success[700] },
  delete: { ...LINK_HIT, minWidth: 44, alignItems: 'flex-end' },
  deleteText: { ...typeface.medium(14), color: c.danger[600] },
});
