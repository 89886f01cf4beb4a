import { Text, View } from 'react-native';
import { useOpenScreen } from '@/core/openScreen';
import type { Job } from '@/core/records/projects';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';

/** Tells a buyer why nobody sees their project yet, and what the reviewers ask for. */
export function ReviewNote({ job }: { job: Job }) {
  const styles = useThemedStyles(makeStyles);
  const openScreen = useOpenScreen();
  const asked = job.changes_requested;
  return (
    <View style={styles.note}>
      <Text style={styles.title}>
        {asked
          ? t('مطلوب تعديلات قبل نشر المشروع', 'Changes needed before this project goes live')
          : t('هذا المشروع قيد المراجعة', 'This project is under review')}
      </Text>
      <Text style={styles.text}>{asked ? t(asked.message_ar, asked.message_en) : WAITING}</Text>
      {asked && job.can_edit === true && (
        <Button
          label={t('تعديل المشروع', 'Edit project')}
          size="sm"
          onPress={() => openScreen({ kind: 'edit_job', id: job.id })}
        />
      )}
    </View>
  );
}

const WAITING = t(
  'لن يظهر ضمن المشاريع ولن يستقبل عروض أسعار حتى يراجعه فريقنا، وعادةً خلال يوم عمل. سيصلك إشعار بالقرار، ولن يضيع شيء.',
  'It stays out of Projects and cannot receive proposals until our team reviews it, usually within one business day. You will be notified of the decision, and nothing is lost.',
);

const makeStyles = (c: Palette) => ({
  note: {
    gap: spacing[2],
    padding: spacing[4],
    borderWidth: 1,
    borderColor: c.warning[200],
    borderRadius: radii.xl,
    backgroundColor: c.warning[50],
  },
  title: text.label(c),
  text: text.body(c),
});
