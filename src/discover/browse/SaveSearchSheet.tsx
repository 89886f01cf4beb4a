import { useState } from 'react';
import type { SavedSearch, SavedSearchFilters } from '@/core/records/services';
import { t } from '@/core/words';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { ActionSheet } from '@/ui/ActionSheet';
import { Input } from '@/ui/Input';
import { useSilentAction } from '@/ui/useAction';
import { cleanFilters, useSavedSearchList } from './savedSearches';

const MAX_NAME_LENGTH = 120;

type SaveSearchSheetProps = {
  searchType: SavedSearch['search_type'];
  query: string;
  filters: SavedSearchFilters;
  onClose: () => void;
  onSaved: () => void;
};

export function SaveSearchSheet(props: SaveSearchSheetProps) {
  const { searchType, query, filters, onClose, onSaved } = props;
  const [name, setName] = useState('');
  const { create } = useSavedSearchList();
  const { busy, error, run } = useSilentAction();
  const search = {
    search_type: searchType,
    query: query.trim() || null,
    filters: cleanFilters(filters),
  };
  // Knows of a try whose answer was lost; the name begins anew with each sheet.
  const kept = useKeptForm(`save-search/${JSON.stringify(search)}`, {});

  const save = async () => {
    const saved = await run(() => create({ ...search, name: name.trim() || null }, kept.noteTry));
    if (!saved) return;
    kept.discard();
    onSaved();
  };

  return (
    <ActionSheet
      title={t('احفظ هذا البحث', 'Save this search')}
      intro={t(
        'ستصلك رسالة بريد يومية عند ظهور نتائج جديدة. يمكنك إيقافها أو حذفها من «عمليات البحث المحفوظة» في ملفك الشخصي.',
        "You'll get a daily email when new matches appear. Pause or delete it from Saved searches in your profile.",
      )}
      onClose={onClose}
      busy={busy}
      error={error}
      primary={{ label: t('احفظ', 'Save'), onPress: () => void save() }}
    >
      <Input
        label={t('اسم اختياري', 'Optional name')}
        placeholder={t('مثال: مصممو شعارات بأسعار مناسبة', 'e.g. affordable logo designers')}
        value={name}
        onChangeText={setName}
        lines={1}
        maxLength={MAX_NAME_LENGTH}
        editable={!busy}
      />
    </ActionSheet>
  );
}
