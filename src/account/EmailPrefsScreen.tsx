import { Text, View } from 'react-native';
import { isAr, t } from '@/core/words';
import { EmptyState } from '@/ui/EmptyState';
import type { Palette } from '@/ui/palettes';
import { Spinner } from '@/ui/Spinner';
import { SwitchRow } from '@/ui/SwitchRow';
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
                'إيقاف هذا الخيار يوقف كل الفئات أدناه.',
                'Turning this off stops all the categories below.',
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

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), paddingHorizontal: spacing[4], paddingVertical: spacing[1] },
  note: text.note(c),
});
