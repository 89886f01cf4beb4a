import { Text, View } from 'react-native';
import { isAr, t } from '@/core/words';
import { EmptyState } from '@/ui/EmptyState';
import type { Palette } from '@/ui/palettes';
import { Spinner } from '@/ui/Spinner';
import { Toggle } from '@/ui/Toggle';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { listedCategories } from './emailCategories';
import { FormScreen } from './FormScreen';
import { SectionLabel } from './MenuGroup';
import { isPrefOn, useEmailPrefs } from './useEmailPrefs';

export function EmailPrefsScreen() {
  const styles = useThemedStyles(makeStyles);
  const { value, error, reload, setMaster, setCategory } = useEmailPrefs();
  return (
    <FormScreen title={t('إشعارات البريد', 'Email notifications')}>
      {value ? (
        <>
          <View style={styles.card}>
            <SwitchRow
              label={t('تلقي إشعارات بالبريد', 'Receive email notifications')}
              spoken={t('تفعيل إشعارات البريد', 'Toggle email notifications')}
              detail={t(
                'إيقاف هذا الخيار يمنع جميع الإشعارات بالبريد بغض النظر عن الفئات أدناه.',
                'Turning this off stops all email notifications regardless of the per-category settings below.',
              )}
              value={value.master_enabled}
              onChange={setMaster}
            />
          </View>
          <View>
            <SectionLabel label={t('الفئات', 'Categories')} />
            <View style={styles.card}>
              {listedCategories(value.categories).map((category) => (
                <SwitchRow
                  key={category.key}
                  label={isAr ? category.label_ar : category.label_en}
                  detail={isAr ? category.desc_ar : category.desc_en}
                  value={isPrefOn(value, category.key)}
                  onChange={(on) => setCategory(category.key, on)}
                  disabled={!value.master_enabled}
                />
              ))}
            </View>
          </View>
          <Text style={styles.note}>
            {t(
              'رسائل المال والطلبات الأساسية (الدفعات والاستردادات والسحب والنزاعات وتسليم الطلب والإلغاء) تُرسل دائماً.',
              'Essential money and order emails (payments, refunds, payouts, disputes, deliveries and cancellations) are always sent.',
            )}
          </Text>
        </>
      ) : error ? (
        <EmptyState
          icon="mail"
          tone="error"
          title={t('تعذّر تحميل الإعدادات', 'Could not load preferences')}
          body={error}
          action={{ label: t('إعادة المحاولة', 'Retry'), onPress: reload }}
        />
      ) : (
        <Spinner fillsPage />
      )}
    </FormScreen>
  );
}

type SwitchRowProps = {
  label: string;
  spoken?: string;
  detail: string;
  value: boolean;
  onChange: (on: boolean) => void;
  disabled?: boolean;
};

function SwitchRow({ label, spoken = label, detail, value, onChange, disabled }: SwitchRowProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={[styles.row, disabled && styles.dimmed]}>
      <View style={styles.texts}>
        <Text style={styles.label}>{label}</Text>
        {detail ? <Text style={styles.note}>{detail}</Text> : null}
      </View>
      <Toggle
        value={value}
        onValueChange={onChange}
        accessibilityLabel={spoken}
        disabled={disabled}
      />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), paddingHorizontal: spacing[4], paddingVertical: spacing[1] },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    paddingVertical: spacing[3],
  },
  dimmed: { opacity: 0.5 },
  texts: { flex: 1 },
  label: text.item(c),
  note: text.note(c),
});
