import type { ReactNode } from 'react';
import { type DimensionValue, type StyleProp, View, type ViewStyle } from 'react-native';
import { t } from '@/core/words';
import type { Palette } from './palettes';
import { useColors, useThemedStyles } from './theme';
import { PAGE_SIDE, radii, spacing } from './tokens';

type SkeletonProps = {
  width?: DimensionValue;
  height?: DimensionValue;
  radius?: number;
  style?: StyleProp<ViewStyle>;
};

/** One grey block in the place of content that is still loading. */
export function Skeleton({ width = '100%', height = 14, radius = radii.sm, style }: SkeletonProps) {
  const colors = useColors();
  return (
    <View
      style={[{ width, height, borderRadius: radius, backgroundColor: colors.neutral[200] }, style]}
    />
  );
}

function Cover({ height = 'auto' }: { height?: DimensionValue }) {
  return <Skeleton height={height} radius={0} style={height === 'auto' && cover} />;
}

/** The blocks of a loading page as one element that a screen reader calls "Loading". */
function Loading({ testID, children }: { testID: string; children: ReactNode }) {
  return (
    <View
      testID={testID}
      accessible
      role="progressbar"
      aria-label={t('جارٍ التحميل', 'Loading')}
      aria-busy
    >
      {children}
    </View>
  );
}

/** "texts" is a card without a picture. */
type SkeletonVariant = 'card' | 'texts' | 'row' | 'service';

type SkeletonListProps = {
  variant?: SkeletonVariant;
  count?: number;
  /** The style of the card that it stands for, with its frame, margin and padding. */
  frame?: StyleProp<ViewStyle>;
  /** How high that card usually is, for the letters' size as it is now. */
  height?: number;
  testID?: string;
};

/**
 * The cards of a list that is loading. The list knows its card and hands over `frame` and `height`,
 * so that nothing moves when the cards come.
 */
export function SkeletonList({
  variant = 'card',
  count = 5,
  frame,
  height,
  testID = 'skeleton-list',
}: SkeletonListProps) {
  const styles = useThemedStyles(makeStyles);
  const item = [layouts[variant], frame ?? styles[variant], height !== undefined && { height }];
  return (
    <Loading testID={testID}>
      {Array.from({ length: count }, (_, index) => (
        <View key={index} testID={`${testID}-item`} style={item}>
          {variant === 'card' && <CardBlocks fills={height !== undefined} />}
          {variant === 'texts' && <TextBlocks isLow={height !== undefined && height < LOW_CARD} />}
          {variant === 'row' && <RowBlocks />}
          {variant === 'service' && <ServiceBlocks fills={height !== undefined} />}
        </View>
      ))}
    </Loading>
  );
}

/** A high card goes on below its picture, across its whole width. */
function CardBlocks({ fills }: { fills: boolean }) {
  const pill = <Skeleton width={72} height={20} radius={radii.full} />;
  return (
    <>
      <View style={beside}>
        <Skeleton width={64} height={64} radius={radii.md} />
        <View style={stack}>
          <Skeleton width="70%" height={15} />
          <Skeleton width="45%" height={12} />
          {!fills && pill}
        </View>
      </View>
      {fills && (
        <>
          <View style={apart}>
            {pill}
            <Skeleton width={88} height={16} />
          </View>
          <View style={apart}>
            <Skeleton width={104} height={12} />
            <Skeleton width={64} height={12} />
          </View>
        </>
      )}
    </>
  );
}

/** Less holds one sentence only. */
const LOW_CARD = 156;

function TextBlocks({ isLow }: { isLow: boolean }) {
  return (
    <>
      <Skeleton width="70%" height={16} />
      {!isLow && <Skeleton height={12} />}
      <Skeleton width="85%" height={12} />
      <Skeleton width={112} height={16} />
      <Skeleton width={160} height={20} radius={radii.full} />
    </>
  );
}

function RowBlocks() {
  return (
    <>
      <Skeleton width={48} height={48} radius={radii.full} />
      <View style={stack}>
        <Skeleton width="55%" height={14} />
        <Skeleton width="85%" height={12} />
      </View>
    </>
  );
}

/** In a card of a given height the cover takes what the texts leave. */
function ServiceBlocks({ fills }: { fills: boolean }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <>
      {fills ? <Skeleton height="auto" radius={0} style={remaining} /> : <Cover />}
      <View style={styles.serviceTexts}>
        <Skeleton width="80%" height={16} />
        <Skeleton width="50%" height={12} />
        <Skeleton width={96} height={14} />
      </View>
    </>
  );
}

type DetailSkeletonProps = {
  coverHeight?: number;
  /** The style of the card that a page without a cover begins with. */
  frame?: StyleProp<ViewStyle>;
  testID?: string;
};

export function DetailSkeleton({
  coverHeight,
  frame,
  testID = 'detail-skeleton',
}: DetailSkeletonProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <Loading testID={testID}>
      {!frame && <Cover height={coverHeight} />}
      <View style={[styles.detail, frame]}>
        <Skeleton width="85%" height={22} />
        <Skeleton width="40%" height={14} />
        <View style={styles.person}>
          <Skeleton width={48} height={48} radius={radii.full} />
          <View style={stack}>
            <Skeleton width="50%" height={14} />
            <Skeleton width="30%" height={12} />
          </View>
        </View>
        <Skeleton height={12} />
        <Skeleton height={12} />
        <Skeleton width="70%" height={12} />
      </View>
    </Loading>
  );
}

const cover = { aspectRatio: 4 / 3 };
const remaining = { flex: 1 };
const layouts: Record<SkeletonVariant, ViewStyle> = {
  card: { justifyContent: 'space-between', gap: spacing[3] },
  texts: { gap: spacing[3] },
  row: { flexDirection: 'row', gap: spacing[3] },
  service: { overflow: 'hidden' },
};
const beside = { flexDirection: 'row', alignItems: 'flex-start', gap: spacing[3] } as const;
const apart = { flexDirection: 'row', justifyContent: 'space-between' } as const;
const stack = { flex: 1, justifyContent: 'center', gap: spacing[2] } as const;

const textCard = (c: Palette) => ({
  marginBottom: spacing[3],
  padding: spacing[4],
  backgroundColor: c.neutral[0],
  borderWidth: 1,
  borderColor: c.neutral[100],
  borderRadius: radii['2xl'],
});

const makeStyles = (c: Palette) => ({
  card: textCard(c),
  texts: textCard(c),
  row: { paddingVertical: spacing[3] },
  service: {
    marginBottom: spacing[4],
    backgroundColor: c.neutral[0],
    borderWidth: 1,
    borderColor: c.neutral[100],
    borderRadius: radii['2xl'],
  },
  serviceTexts: { gap: spacing[2], padding: spacing[4] },
  detail: { gap: spacing[3], padding: PAGE_SIDE },
  person: { flexDirection: 'row', gap: spacing[3] },
});
