import { View } from 'react-native';
import { openOn } from '@/core/openScreen';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { LimitsUsage } from '@/listing/limits/LimitsUsage';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useThemedStyles } from '@/ui/theme';
import { HiringConfirmCheck } from './HiringConfirmCheck';
import { PostingPurposeGate } from './PostingPurposeGate';
import { ProjectFormPage } from './ProjectFormPage';
import { SentProjectPage } from './SentProjectPage';
import { useProjectPosting } from './useProjectPosting';
import { usePurposeGate } from './usePurposeGate';

export function PostProject() {
  const styles = useThemedStyles(makeStyles);
  const { mandatory } = usePurposeGate();
  const posting = useProjectPosting();
  const { form, choseToHire, submission } = posting;
  const close = useBackNavigation();
  const title = t('نشر مشروع', 'Post a project');

  if (submission.sent) {
    const showProjects = () => {
      close();
      openOn('profile', { kind: 'my_jobs' });
    };
    return (
      <SentProjectPage sent={submission.sent} onBack={posting.leave}>
        <Button label={t('عرض مشاريعي', 'View my projects')} onPress={showProjects} />
        <Button
          label={t('نشر مشروع آخر', 'Post another project')}
          variant="ghost"
          fullWidth
          onPress={submission.startOver}
        />
      </SentProjectPage>
    );
  }
  if (mandatory && !choseToHire) {
    return (
      <View style={styles.screen}>
        <ScreenHeader title={title} backLabel={t('عودة', 'Back')} onBack={posting.leave} />
        <PostingPurposeGate onHire={posting.chooseToHire} />
      </View>
    );
  }
  return (
    <ProjectFormPage
      {...posting}
      title={title}
      onBack={posting.leave}
      lead={
        choseToHire
          ? t(
              'أنت المشتري: ستدفع للبائع الذي تختاره. لا ينشر البائعون هنا خدماتهم.',
              "You're the buyer: you'll pay the seller you choose. Sellers don't post their services here.",
            )
          : undefined
      }
      introduction={
        choseToHire
          ? t(
              'صِف مشروعك وسيقدّم البائعون عروض أسعارهم. الدفع يبقى في الضمان حتى تعتمد التسليم.',
              'Describe your project and sellers will send you proposals. Payment stays in escrow until you approve delivery.',
            )
          : t(
              'الدفع يبقى في الضمان حتى تعتمد التسليم.',
              'Payment stays in escrow until you approve delivery.',
            )
      }
      head={<LimitsUsage kind="projects" variant="form" />}
      foot={
        !choseToHire && (
          <HiringConfirmCheck
            checked={form.confirmsHiring}
            onChange={posting.confirmHiring}
            disabled={submission.busy}
          />
        )
      }
      submitLabel={t('نشر المشروع', 'Post project')}
    />
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
});
