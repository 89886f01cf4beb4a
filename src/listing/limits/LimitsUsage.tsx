import { useEffect, useRef } from 'react';
import { Text, View } from 'react-native';
import { usersApi } from '@/core/api/usersApi';
import { useServerRead } from '@/core/reads/serverRead';
import type { ListingLimits } from '@/core/records/account';
import { announcedAlert } from '@/device/announced';
import { fontScale } from '@/device/fontScale';
import type { Palette } from '@/ui/palettes';
import { Skeleton } from '@/ui/Skeleton';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, radii, spacing } from '@/ui/tokens';
import {
  fullLimitNotice,
  isListingLimits,
  type LimitKind,
  type LimitRow,
  limitRows,
} from './listingLimits';

type LimitsUsageProps = {
  kind: LimitKind;
  /** "form": speaks up only when a limit is reached. */
  variant?: 'summary' | 'form';
  /** The limits are asked for again when it changes. */
  refreshKey?: unknown;
};

/** How much of their limits a seller or buyer has used. */
export function LimitsUsage({ kind, variant = 'summary', refreshKey }: LimitsUsageProps) {
  const styles = useThemedStyles(makeStyles);
  const { value: limits, loading } = useLimits(refreshKey);
  if (loading && variant === 'summary') {
    return <Skeleton height={CELLS_HEIGHT * fontScale()} radius={radii.xl} style={styles.usage} />;
  }
  if (!limits) return null;
  const notice = fullLimitNotice(kind, limits);
  const rows = variant === 'summary' ? limitRows(kind, limits) : [];
  if (!notice && rows.length === 0) return null;
  return (
    <View style={styles.usage}>
      {rows.length > 0 && (
        <View style={styles.cells}>
          {rows.map((row, place) => (
            <LimitCell key={row.label} {...row} isFirst={place === 0} />
          ))}
        </View>
      )}
      {notice && (
        <View style={styles.notice} {...announcedAlert}>
          <Text style={styles.noticeText}>{notice}</Text>
        </View>
      )}
    </View>
  );
}

/** With letters of the usual size. */
const CELLS_HEIGHT = 70;

function useLimits(refreshKey: unknown) {
  const { value, loading, reloadQuietly } = useServerRead<ListingLimits>('listing-limits', {
    ask: async () => {
      const limits = await usersApi.getListingLimits();
      if (!isListingLimits(limits)) throw new Error('These are no limits');
      return limits;
    },
  });
  const asked = useRef(refreshKey);
  useEffect(() => {
    if (asked.current === refreshKey) return;
    asked.current = refreshKey;
    reloadQuietly();
  }, [refreshKey, reloadQuietly]);
  return { value, loading };
}

function LimitCell({ label, value, full, isFirst }: LimitRow & { isFirst: boolean }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View
      accessible
      accessibilityLabel={`${label}: ${value}`}
      style={[styles.cell, !isFirst && styles.nextCell]}
    >
      <Text
        style={[styles.value, full && styles.full]}
        numberOfLines={1}
        maxFontSizeMultiplier={1.2}
      >
        {value}
      </Text>
      <Text style={styles.label} maxFontSizeMultiplier={1.2}>
        {label}
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  usage: { gap: spacing[3], marginBottom: spacing[3] },
  cells: { ...cardFace(c), flexDirection: 'row', paddingVertical: spacing[3] },
  cell: { flex: 1, paddingHorizontal: spacing[2] },
  nextCell: { borderStartWidth: 1, borderStartColor: c.neutral[200] },
  value: { ...text.item(c), textAlign: 'center' },
  full: { color: c.warning[700] },
  label: { ...text.caption(c), textAlign: 'center' },
  notice: {
    padding: spacing[3],
    borderWidth: 1,
    borderColor: c.warning[200],
    borderRadius: radii.lg,
    backgroundColor: c.warning[50],
  },
  noticeText: { ...text.body(c), color: c.neutral[800] },
});
