import { ScrollView, View } from 'react-native';
import { SITE_HOST } from '@/core/config';
import { openWebDashboard } from '@/core/openUrl';
import type { Receipt } from '@/core/records/money';
import { useBackNavigation } from '@/core/tabPlace';
import { isAr, t } from '@/core/words';
import { share } from '@/device/share';
import { Button } from '@/ui/Button';
import { EmptyState } from '@/ui/EmptyState';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { Spinner } from '@/ui/Spinner';
import { TextLink } from '@/ui/TextLink';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { ReceiptCard } from './receipt/ReceiptCard';
import { receiptShareText, receiptTitle, receiptWebUrl } from './receipt/receiptTexts';
import { useReceipt } from './receipt/useReceipt';

/** What proves a payment, or money that came back. */
export function ReceiptScreen({ id }: { id: string }) {
  const styles = useThemedStyles(makeStyles);
  const goBack = useBackNavigation();
  const { receipt, error, reload } = useReceipt(id);
  return (
    <View style={styles.screen}>
      <ScreenHeader
        title={receipt ? receiptTitle(receipt, isAr) : t('الإيصال', 'Receipt')}
        onBack={goBack}
      />
      {receipt ? (
        <Shown receipt={receipt} />
      ) : error === null ? (
        <Spinner fillsPage />
      ) : (
        <EmptyState
          tone="error"
          icon="alert"
          body={error}
          action={{ label: t('إعادة المحاولة', 'Retry'), onPress: reload }}
        />
      )}
    </View>
  );
}

function Shown({ receipt }: { receipt: Receipt }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <ScrollView contentContainerStyle={styles.content}>
      <ReceiptCard receipt={receipt} />
      <Button
        label={t('مشاركة الإيصال', 'Share receipt')}
        icon="share"
        onPress={() => {
          share({ message: receiptShareText(receipt, isAr) }).catch(() => {});
        }}
      />
      <View style={styles.print}>
        <TextLink onPress={() => void openWebDashboard(receiptWebUrl(receipt.transaction_id))}>
          {t('طباعة / حفظ PDF من موقع نوفيل', `Print / save as PDF on ${SITE_HOST}`)}
        </TextLink>
      </View>
    </ScrollView>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  content: { gap: spacing[4], padding: PAGE_SIDE, paddingBottom: spacing[10] },
  print: { alignItems: 'center' },
});
