import { useState } from 'react';
import { ScrollView } from 'react-native';
import type { SavedSearch, SavedSearchFilters } from '@/core/records/services';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { ErrorNote } from '@/ui/ErrorNote';
import { Input } from '@/ui/Input';
import { PanelSheet } from '@/ui/PanelSheet';
import { SheetHeading } from '@/ui/SheetHeading';
import { spacing } from '@/ui/tokens';
import { useSheetAction } from '@/ui/useSheetAction';
import { cleanFilters, savedSearchesApi } from './savedSearches';

const TITLE = t('احفظ هذا البحث', 'Save this search');
const MAX_NAME_LENGTH = 120;

type SaveSearchSheetProps = {
  visible: boolean;
  searchType: SavedSearch['search_type'];
  query: string;
  filters: SavedSearchFilters;
  onClose: () => void;
  onSaved: () => void;
};

export function SaveSearchSheet({ visible, onClose, ...search }: SaveSearchSheetProps) {
  const [saving, setSaving] = useState(false);
  return (
    <PanelSheet visible={visible} onClose={onClose} dismissible={!saving} label={TITLE}>
      {visible && <SaveSearchForm {...search} saving={saving} setSaving={setSaving} />}
    </PanelSheet>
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
  const [name, setName] = useState('');
  const { error, run } = useSheetAction(setSaving);

  const save = async () => {
    const saved = await run(() =>
      savedSearchesApi.create({
        search_type: searchType,
        query: query.trim() || null,
        filters: cleanFilters(filters),
        name: name.trim() || null,
      }),
    );
    if (saved) onSaved();
  };

  return (
    <ScrollView style={scroll} contentContainerStyle={body} keyboardShouldPersistTaps="handled">
      <SheetHeading
        title={TITLE}
        text={t(
          'ستصلك رسالة بريد يومية عند ظهور نتائج جديدة. يمكنك إيقافها أو حذفها من «عمليات البحث المحفوظة» في ملفك الشخصي.',
          "You'll get a daily email when new matches appear. Pause or delete it from Saved searches in your profile.",
        )}
      />
      <Input
        label={t('اسم اختياري', 'Optional name')}
        placeholder={t('مثال: مصممو شعارات بأسعار مناسبة', 'e.g. affordable logo designers')}
        value={name}
        onChangeText={setName}
        maxLength={MAX_NAME_LENGTH}
        editable={!saving}
      />
      {error !== null && <ErrorNote message={error} />}
      <Button label={t('احفظ', 'Save')} loading={saving} onPress={() => void save()} />
    </ScrollView>
  );
}

const scroll = { flexGrow: 0, flexShrink: 1 };
const body = { gap: spacing[3], paddingHorizontal: spacing[5] };
