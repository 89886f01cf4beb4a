/*
 * Asks for an optional name and stores the current search under it. The outer sheet owns the
 * window and the saving flag, while the form inside owns the name, the error and the request. On
 * success the form calls onSaved and leaves it to the caller to hide the sheet; on failure it
 * stays open with the message, ready for another try.
 */
import { useRef, useState } from 'react';
import { Text } from 'react-native';
import { getApiError } from '@/core/api/errors';
import type { SavedSearch, SavedSearchFilters } from '@/core/records/services';
import { t, textStart } from '@/core/words';
import { Button } from '@/ui/Button';
import { Input } from '@/ui/Input';
import { ModalSheet } from '@/ui/ModalSheet';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { fonts, radii, spacing } from '@/ui/tokens';
import { cleanFilters, savedSearchesApi } from './savedSearches';

const MAX_NAME_LENGTH = 120;

type SaveSearchSheetProps = {
  visible: boolean;
  searchType: SavedSearch['search_type'];
  query: string;
  filters: SavedSearchFilters;
  onClose: () => void;
  onSaved: () => void;
};

/**
 * The form is mounted only while the sheet is visible, so each opening starts with an empty name
 * and no old error.
 */
export function SaveSearchSheet({ visible, onClose, ...search }: SaveSearchSheetProps) {
  const styles = useThemedStyles(makeStyles);
  // Kept here rather than in the form because the sheet needs it too: it can't be dismissed while
  // a request is under way.
  const [saving, setSaving] = useState(false);
  return (
    <ModalSheet visible={visible} onClose={onClose} dismissible={!saving} sheetStyle={styles.sheet}>
      {visible && <SaveSearchForm {...search} saving={saving} setSaving={setSaving} />}
    </ModalSheet>
  );
}

type SaveSearchFormProps = Omit<SaveSearchSheetProps, 'visible' | 'onClose'> & {
  saving: boolean;
  setSaving: (saving: boolean) => void;
};

function SaveSearchForm({
  searchType,
  query,
  filters,
  onSaved,
  saving,
  setSaving,
}: SaveSearchFormProps) {
  const styles = useThemedStyles(makeStyles);
  const [name, setName] = useState('');
  const [error, setError] = useState<string | null>(null);
  // Holds from the press on, not from the next drawing on.
  const isSaving = useRef(false);

  // Sends the search once per press and ends in either onSaved or an error text. A rejected
  // request is turned into a value below, so it doesn't escape as an unhandled rejection.
  const save = async () => {
    // A second quick press can arrive while the saving state still reads false in this closure;
    // the ref already reads true.
    if (isSaving.current) return;
    isSaving.current = true;
    setSaving(true);
    setError(null);
    // Both outcomes become one value: null for success, a message for failure. Query and name are
    // trimmed and sent as null when nothing is left, so "  logo " goes out as "logo" and "   " as
    // null.
    const failure = await savedSearchesApi
      .create({
        search_type: searchType,
        query: query.trim() || null,
        filters: cleanFilters(filters),
        name: name.trim() || null,
      })
      .then(
        () => null,
        (reason: unknown) => getApiError(reason),
      );
    // Both locks are released before the outcome is handled, so after a failure the button works
    // again and the sheet can be dismissed.
    isSaving.current = false;
    setSaving(false);
    if (failure === null) onSaved();
    else setError(failure);
  };

  return (
    <>
      <Text style={styles.title} role="heading">
        {t('احفظ هذا البحث', 'Save this search')}
      </Text>
      <Text style={styles.hint}>
        {t(
          'ستصلك رسالة بريد يومية عند ظهور نتائج جديدة. يمكنك إيقافها أو حذفها من «عمليات البحث المحفوظة» في ملفك الشخصي.',
          "You'll get a daily email when new matches appear. Pause or delete it from Saved searches in your profile.",
        )}
      </Text>
      <Input
        label={t('اسم اختياري', 'Optional name')}
        placeholder={t('مثال: مصممو شعارات بأسعار مناسبة', 'e.g. affordable logo designers')}
        value={name}
        onChangeText={setName}
        maxLength={MAX_NAME_LENGTH}
        editable={!saving}
      />
      {error !== null && (
        <Text style={styles.error} role="alert" aria-live="polite">
          {error}
        </Text>
      )}
      <Button label={t('احفظ', 'Save')} loading={saving} onPress={() => void save()} />
    </>
  );
}

const makeStyles = (c: Palette) => ({
  sheet: {
    padding: spacing[5],
    gap: spacing[3],
    borderTopLeftRadius: radii['2xl'],
    borderTopRightRadius: radii['2xl'],
    backgroundColor: c.neutral[0],
  },
  title: {
    fontFamily: fonts.arabicMobileSemiBold,
    fontSize: 18,
    lineHeight: 28,
    color: c.neutral[900],
    textAlign: textStart,
  },
  hint: {
    fontFamily: fonts.arabicMobileRegular,
    fontSize: 14,
    lineHeight: 22,
    color: c.neutral[600],
    textAlign: textStart,
  },
  error: {
    fontFamily: fonts.arabicMobileRegular,
    fontSize: 13,
    lineHeight: 20,
    color: c.danger[700],
    textAlign: textStart,
  },
});
