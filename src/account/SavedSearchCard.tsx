import { Text, View } from 'react-native';
import type { SavedSearch } from '@/core/records/services';
import { contentAlign, t } from '@/core/words';
import { FactsRow } from '@/ui/FactsRow';
import { isConfirmed } from '@/ui/isConfirmed';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { LINK_HIT, PRESSED_FX } from '@/ui/pressStyles';
import { Toggle } from '@/ui/Toggle';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { growingFrom } from '@/ui/wrappingRow';
import { searchFacts, searchTitle } from './savedSearchTexts';

type SavedSearchCardProps = {
  search: SavedSearch;
  busy: boolean;
  onToggle: (search: SavedSearch, active: boolean) => void;
  onDelete: (search: SavedSearch) => void;
};

export function SavedSearchCard({ search, busy, onToggle, onDelete }: SavedSearchCardProps) {
  const styles = useThemedStyles(makeStyles);
  const title = searchTitle(search);

  const confirmDelete = async () => {
    const isMeant = await isConfirmed({
      title: t('حذف البحث المحفوظ؟', 'Delete saved search?'),
      message: title,
      yes: t('حذف', 'Delete'),
      danger: true,
    });
    if (isMeant) onDelete(search);
  };

  return (
    <View style={styles.card} testID={`saved-search-${search.id}`}>
      {search.name ? (
        <Text style={[styles.title, { textAlign: contentAlign(title) }]} numberOfLines={2}>
          {title}
        </Text>
      ) : null}
      <FactsRow
        facts={searchFacts(search)}
        style={search.name ? styles.description : styles.title}
      />
      <View style={styles.actions}>
        <Toggle
          value={search.is_active}
          onValueChange={(active) => onToggle(search, active)}
          accessibilityLabel={t('البريد اليومي', 'Daily email')}
          accessibilityHint={title}
          disabled={busy}
        />
        <Text
          style={[styles.status, growingFrom(STATUS_WIDTH), search.is_active && styles.statusOn]}
          // The switch says it.
          importantForAccessibility="no"
        >
          {search.is_active
            ? t('البريد اليومي مفعّل', 'Daily email on')
            : t('متوقف مؤقتاً', 'Paused')}
        </Text>
        <PressLink
          accessibilityHint={title}
          aria-disabled={busy}
          disabled={busy}
          onPress={confirmDelete}
          style={[styles.delete, busy && PRESSED_FX]}
        >
          <Text style={styles.deleteText}>{t('حذف', 'Delete')}</Text>
        </PressLink>
      </View>
    </View>
  );
}

/** With less room its words break in the middle. */
const STATUS_WIDTH = 70;

const makeStyles = (c: Palette) => ({
  card: {
    ...cardFace(c),
    padding: spacing[4],
    paddingBottom: spacing[2],
  },
  title: text.heading(c),
  description: text.note(c),
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing[3],
    marginTop: spacing[2],
  },
  status: text.note(c),
  statusOn: { color: c.success[700] },
  delete: { ...LINK_HIT, minWidth: 44, marginStart: 'auto', alignItems: 'flex-end' },
  deleteText: { ...text.label(c), color: c.danger[600] },
});
