import type { ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { t } from '@/core/words';
import { announced } from '@/device/announced';
import { warningTexts } from '@/listing/prices/priceTexts';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { isNewlyHeld, type SentProject, sentProjectTexts } from './sentProjectTexts';
import { usePublishAsService } from './usePublishAsService';

type SentProjectPageProps = {
  sent: SentProject;
  isEdited?: boolean;
  onBack: () => void;
  /** The ways on. */
  children: ReactNode;
};

/** What came of a project that was posted or saved. */
export function SentProjectPage({
  sent,
  isEdited = false,
  onBack,
  children,
}: SentProjectPageProps) {
  const styles = useThemedStyles(makeStyles);
  const publishAsService = usePublishAsService();
  const { header, title, body } = sentProjectTexts(sent, isEdited);
  const { job } = sent;
  return (
    <View style={styles.screen}>
      <ScreenHeader title={header} backLabel={t('عودة', 'Back')} onBack={onBack} />
      <ScrollView contentContainerStyle={styles.page}>
        <View style={styles.outcome}>
          <View style={styles.badge} aria-hidden>
            <Icon name="check" size={36} tone="success" />
          </View>
          <Text style={styles.title} {...announced} role="heading" aria-level={2}>
            {title}
          </Text>
          <Text style={styles.body}>{body}</Text>
          {warningTexts(job.warnings).map((note) => (
            <Text key={note} style={styles.note}>
              {note}
            </Text>
          ))}
        </View>
        {children}
        {isNewlyHeld(sent) && (
          <Button
            label={t('تقصد عرض خدمة تقدّمها؟ انشرها كخدمة', 'Offering a service? Publish it as one')}
            variant="outline"
            onPress={() => publishAsService(job)}
          />
        )}
      </ScrollView>
    </View>
  );
}

const BADGE = 80;

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  page: { flexGrow: 1, gap: spacing[3], padding: PAGE_SIDE, paddingBottom: spacing[8] },
  // In the middle of what the ways on leave, which lie at the thumb.
  outcome: { flexGrow: 1, justifyContent: 'center', gap: spacing[3] },
  badge: {
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    width: BADGE,
    height: BADGE,
    borderRadius: radii.full,
    backgroundColor: c.success[100],
  },
  title: { ...text.display(c), marginTop: spacing[2], textAlign: 'center' },
  body: { ...text.body(c), textAlign: 'center' },
  note: { ...text.body(c), color: c.warning[700], textAlign: 'center' },
});
