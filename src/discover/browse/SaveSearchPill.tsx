import { useState } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import type { SavedSearch, SavedSearchFilters } from '@/core/records/services';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { IconText } from '@/ui/IconText';
import { PressSurface } from '@/ui/Press';
import { SaveSearchSheet } from './SaveSearchSheet';

type SaveSearchPillProps = {
  searchType: SavedSearch['search_type'];
  query: string;
  filters: SavedSearchFilters;
  /** The look of the pills that it stands among. */
  pillStyle: StyleProp<ViewStyle>;
  textStyle: StyleProp<TextStyle>;
};

export function SaveSearchPill({ pillStyle, textStyle, ...search }: SaveSearchPillProps) {
  const [open, setOpen] = useState(false);
  const confirm = () => {
    setOpen(false);
    alert({
      title: t('تم حفظ البحث', 'Search saved'),
      message: t(
        'ستصلك رسالة بريد يومية عند ظهور نتائج جديدة. يمكنك إدارتها من ملفك الشخصي ← عمليات البحث المحفوظة.',
        "You'll get a daily email with new matches. Manage it from Profile → Saved searches.",
      ),
    });
  };
  return (
    <>
      <PressSurface
        accessibilityLabel={t('احفظ هذا البحث', 'Save this search')}
        hitSlop={6}
        onPress={() => setOpen(true)}
        style={pillStyle}
      >
        <IconText icon="bell" style={textStyle} gap={6} numberOfLines={1}>
          {t('احفظ البحث', 'Save search')}
        </IconText>
      </PressSurface>
      {open && <SaveSearchSheet {...search} onClose={() => setOpen(false)} onSaved={confirm} />}
    </>
  );
}
