import { View } from 'react-native';
import type { Job } from '@/core/records/projects';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { FavoriteButton } from '@/discover/favorites/FavoriteButton';
import { ModerationMenu } from '@/discover/moderation/ModerationMenu';
import { EmptyState } from '@/ui/EmptyState';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useThemedStyles } from '@/ui/theme';
import { personName } from './personName';
import { JobPage } from './project/JobPage';
import { LoadingJob } from './project/LoadingJob';
import { useJobPage } from './project/useJobPage';

/** One project, for its buyer and for whoever may do the work. */
export function JobDetailScreen({ id }: { id: string }) {
  const styles = useThemedStyles(makeStyles);
  const goBack = useBackNavigation();
  const { job, isOwner, ...page } = useJobPage(id);
  return (
    <View style={styles.screen}>
      <ScreenHeader
        title={t('تفاصيل المشروع', 'Project details')}
        onBack={goBack}
        trailing={job && <PageActions job={job} onBlocked={goBack} />}
        trailingRoom={isOwner ? undefined : ACTIONS_ROOM}
      />
      {page.error !== null && !page.loading ? (
        <EmptyState
          tone="error"
          icon="alert"
          title={t('تعذّر تحميل المشروع', 'Could not load project')}
          body={page.error}
          action={{ label: t('إعادة المحاولة', 'Retry'), onPress: page.reload }}
        />
      ) : job && !page.loading ? (
        <JobPage
          job={job}
          isOwner={isOwner}
          write={page.write}
          refreshing={page.refreshing}
          onRefresh={page.refresh}
        />
      ) : (
        <LoadingJob id={id} />
      )}
    </View>
  );
}

function PageActions({ job, onBlocked }: { job: Job; onBlocked: () => void }) {
  const { id, client } = job;
  return (
    <>
      <FavoriteButton targetType="job" targetId={id} ownerUserId={client?.id} />
      {client && (
        <ModerationMenu
          targetUser={{ id: client.id, name: personName(client) }}
          jobId={id}
          onBlocked={onBlocked}
        />
      )}
    </>
  );
}

/** For the heart and the menu. */
const ACTIONS_ROOM = 92;

const makeStyles = (c: Palette) => ({ screen: { flex: 1, backgroundColor: c.neutral[50] } });
