import { useState } from 'react';
import { View } from 'react-native';
import { t } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { Skeleton } from '@/ui/Skeleton';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, PAGE_SIDE, spacing } from '@/ui/tokens';
import { jobFromList } from '../browse/shownJobList';
import { JobHead } from './JobHead';

/** The page before its project is there: with all that the list told already. */
export function LoadingJob({ id }: { id: string }) {
  const styles = useThemedStyles(makeStyles);
  const [known] = useState(() => jobFromList(id));
  return (
    <View style={styles.page}>
      {known ? <JobHead job={known} /> : <HeadBlocks />}
      <View
        style={styles.card}
        accessible
        role="progressbar"
        aria-label={t('جارٍ التحميل', 'Loading')}
        aria-busy
      >
        <Skeleton width="35%" height={16} />
        <Skeleton height={12} />
        <Skeleton height={12} />
        <Skeleton height={12} />
        <Skeleton width="70%" height={12} />
      </View>
    </View>
  );
}

function HeadBlocks() {
  return (
    <View style={head}>
      <Skeleton width="85%" height={22} />
      <Skeleton width="40%" height={20} />
      <Skeleton width="60%" height={16} />
    </View>
  );
}

const head = { gap: spacing[3] };

const makeStyles = (c: Palette) => ({
  page: { flex: 1, gap: spacing[4], paddingHorizontal: PAGE_SIDE, paddingVertical: spacing[4] },
  card: { ...cardFace(c), gap: spacing[3], padding: spacing[4] },
});
