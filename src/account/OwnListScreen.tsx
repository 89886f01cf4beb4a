import type { ReactElement, ReactNode } from 'react';
import { Text, View } from 'react-native';
import type { ServerRead } from '@/core/reads/serverRead';
import { PullToRefresh } from '@/device/PullToRefresh';
import { FormList } from '@/ui/FormBody';
import { LoadError } from '@/ui/LoadError';
import type { Palette } from '@/ui/palettes';
import { Spinner } from '@/ui/Spinner';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { AccountHeader } from './AccountHeader';
import { FORM_FOOT } from './FormScreen';

type OwnListScreenProps<Row> = {
  title: string;
  introduction: string;
  list: Pick<
    ServerRead<Row[]>,
    'value' | 'loading' | 'refreshing' | 'error' | 'reload' | 'refresh'
  >;
  renderRow: (row: Row) => ReactElement;
  /** What stands in place of the rows when there are none. */
  empty: ReactElement;
  /** Below the introduction. */
  head?: ReactNode;
  foot?: ReactElement;
};

/** A pushed screen with a list that the person keeps. */
export function OwnListScreen<Row extends { id: string }>({
  title,
  introduction,
  list,
  renderRow,
  empty,
  head,
  foot,
}: OwnListScreenProps<Row>) {
  const styles = useThemedStyles(makeStyles);
  const { value, loading, refreshing, error, reload, refresh } = list;
  return (
    <View style={styles.screen}>
      <AccountHeader title={title} />
      {loading ? (
        <Spinner fillsPage />
      ) : (
        <FormList<Row>
          revealMargin={FORM_FOOT}
          data={value}
          keyExtractor={({ id }) => id}
          renderItem={({ item }) => renderRow(item)}
          ListHeaderComponent={
            <View style={styles.head}>
              <Text style={styles.introduction}>{introduction}</Text>
              {error !== null && <LoadError message={error} onRetry={reload} />}
              {head}
            </View>
          }
          ListEmptyComponent={error === null ? empty : null}
          ListFooterComponent={foot}
          contentContainerStyle={styles.list}
          refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={refresh} />}
        />
      )}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  list: { flexGrow: 1, gap: spacing[3], padding: PAGE_SIDE, paddingBottom: spacing[10] },
  head: { gap: spacing[3] },
  introduction: text.body(c),
});
