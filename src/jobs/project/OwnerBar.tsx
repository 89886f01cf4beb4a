import { Text } from 'react-native';
import { useOpenScreen } from '@/core/openScreen';
import type { Job } from '@/core/records/projects';
import { formatCount, t } from '@/core/words';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { completePaymentLabel, useIsPaying } from '../awaitingPayment';
import { ContractsButton } from '../ContractsButton';
import { ownerStep } from './jobPageRules';
import { PageFoot } from './PageFoot';

/** The next step for whoever posted the project. */
export function OwnerBar({ job }: { job: Job }) {
  const styles = useThemedStyles(makeStyles);
  const openScreen = useOpenScreen();
  const step = ownerStep(job, useIsPaying(job));
  if (!step) {
    return (
      <PageFoot>
        <Text style={styles.note}>
          {t('هذا مشروعك · لا توجد عروض أسعار بعد', 'This is your project · no proposals yet')}
        </Text>
      </PageFoot>
    );
  }
  if (step.kind === 'contracts') {
    return (
      <PageFoot>
        <ContractsButton />
      </PageFoot>
    );
  }
  if (step.kind === 'pay') {
    return (
      <PageFoot>
        <Button
          label={completePaymentLabel()}
          onPress={() => openScreen({ kind: 'contract_detail', id: step.contractId })}
        />
      </PageFoot>
    );
  }
  const count = formatCount(step.count);
  return (
    <PageFoot>
      <Button
        label={t(`استعراض عروض الأسعار (${count})`, `View proposals (${count})`)}
        onPress={() => openScreen({ kind: 'job_proposals', jobId: job.id })}
      />
    </PageFoot>
  );
}

const makeStyles = (c: Palette) => ({ note: { ...text.body(c), textAlign: 'center' as const } });
