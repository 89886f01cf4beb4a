import { useDeferredValue } from 'react';
import { FlatList, View } from 'react-native';
import { useOpenScreen } from '@/core/openScreen';
import type { Transaction } from '@/core/records/money';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { EmptyState } from '@/ui/EmptyState';
import { KeyboardAvoidingBody } from '@/ui/KeyboardAvoidingBody';
import { longList } from '@/ui/lists/longList';
import { MoreFooter } from '@/ui/MoreFooter';
import type { Palette } from '@/ui/palettes';
import { useFieldsScroll } from '@/ui/revealFocusedField';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { Spinner } from '@/ui/Spinner';
import { useThemedStyles } from '@/ui/theme';
import { EarningsHead } from './earnings/EarningsHead';
import { TransactionRow } from './earnings/TransactionRow';
import { type Earnings, useEarnings } from './earnings/useEarnings';

/** A person's money: what they earned and can withdraw, or what they paid. */
export function EarningsScreen() {
  const styles = useThemedStyles(makeStyles);
  const goBack = useBackNavigation();
  const earnings = useEarnings();
  return (
    <View style={styles.screen}>
      <ScreenHeader
        title={
          earnings.side === 'seller'
            ? t('الأرباح والمدفوعات', 'Earnings & payments')
            : t('المدفوعات', 'Payments')
        }
        onBack={goBack}
      />
      <Body earnings={earnings} />
    </View>
  );
}

function Body({ earnings }: { earnings: Earnings }) {
  const { balances, history, error } = earnings;
  if (balances.value || history.value) {
    // The other side is read from its top.
    return (
      <KeyboardAvoidingBody style={fill}>
        <MoneyList key={earnings.side} earnings={earnings} />
      </KeyboardAvoidingBody>
    );
  }
  // One of the two may still come.
  if (error === null || balances.loading || history.loading) return <Spinner fillsPage />;
  return (
    <EmptyState
      tone="error"
      icon="alert"
      title={t('تعذّر تحميل المدفوعات', 'Could not load payments')}
      body={error}
      action={{ label: t('إعادة المحاولة', 'Retry'), onPress: earnings.retry }}
    />
  );
}

function MoneyList({ earnings }: { earnings: Earnings }) {
  const open = useOpenScreen();
  const openReceipt = (id: string) => open({ kind: 'receipt', id });
  const { history, rows } = earnings;
  // What nobody sees at once is drawn right after the first frame: that answers the tap sooner.
  const firstFrameStands = useDeferredValue(true, false);
  const showsRows = rows.length > 0 && firstFrameStands;
  const scroll = useFieldsScroll<FlatList<Row>>();
  return (
    <FlatList<Row>
      data={showsRows ? rows : INSTEAD}
      keyExtractor={keyOf}
      renderItem={({ item }) =>
        'amount' in item ? (
          <TransactionRow row={item} onReceipt={openReceipt} />
        ) : firstFrameStands ? (
          <NoRows earnings={earnings} />
        ) : null
      }
      ListHeaderComponent={<EarningsHead earnings={earnings} isWhole={firstFrameStands} />}
      ListFooterComponent={
        <MoreFooter
          loading={history.loadingMore}
          failed={history.moreFailed}
          onRetry={history.retryMore}
        />
      }
      refreshControl={
        <PullToRefresh refreshing={earnings.refreshing} onRefresh={earnings.refresh} />
      }
      {...scroll}
      onEndReached={history.loadMore}
      onEndReachedThreshold={0.5}
      keyboardShouldPersistTaps="handled"
      initialNumToRender={6}
      {...longList}
    />
  );
}

type Row = Transaction | { id: string };

/** A list that begins without any row draws those that come later only in an idle moment. */
const INSTEAD: Row[] = [{ id: 'no rows' }];

const keyOf = ({ id }: Row) => id;

function NoRows({ earnings: { history, total } }: { earnings: Earnings }) {
  if (history.loading) return <Spinner />;
  // What went wrong stands above.
  if (total === null) return null;
  return (
    <EmptyState
      compact
      icon="earnings"
      title={t('لا توجد معاملات بعد', 'No transactions yet')}
      body={t('ستظهر مدفوعاتك ومسحوباتك هنا.', 'Your payments and payouts will show here.')}
    />
  );
}

const fill = { flex: 1 };

const makeStyles = (c: Palette) => ({ screen: { flex: 1, backgroundColor: c.neutral[50] } });
