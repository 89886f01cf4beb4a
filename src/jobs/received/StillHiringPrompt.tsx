import { useState } from 'react';
import { Text, View } from 'react-native';
import { dateFormat } from '@/core/dates';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { CloseProjectSheet } from '../CloseProjectSheet';
import { useStillHiring } from './useStillHiring';

type StillHiringPromptProps = { jobId: string; proposalCount?: number };

/** The server's question to a buyer who has been quiet for long. */
export function StillHiringPrompt({ jobId, proposalCount = 0 }: StillHiringPromptProps) {
  const styles = useThemedStyles(makeStyles);
  const { asked, closesAt, keeping, keepOpen, hide } = useStillHiring(jobId);
  const [closing, setClosing] = useState(false);
  const noteClosed = () => {
    setClosing(false);
    hide();
    alert({ title: t('أُغلق المشروع', 'Project closed') });
  };
  if (!asked) return null;
  return (
    <>
      <View style={styles.card}>
        <Text style={styles.title}>
          {t('هل ما زلت تبحث عن بائع لمشروعك؟', 'Still hiring for your project?')}
        </Text>
        {closesAt && <Text style={styles.body}>{closingLine(closesAt)}</Text>}
        <View style={styles.buttons}>
          <Button
            size="sm"
            fullWidth={false}
            label={t('أبقِه مفتوحاً', 'Keep it open')}
            loading={keeping}
            onPress={keepOpen}
          />
          <Button
            size="sm"
            variant="secondary"
            fullWidth={false}
            label={t('أغلق المشروع', 'Close project')}
            disabled={keeping}
            onPress={() => setClosing(true)}
          />
        </View>
      </View>
      {closing && (
        <CloseProjectSheet
          jobId={jobId}
          proposalCount={proposalCount}
          onClosed={noteClosed}
          onDismiss={() => setClosing(false)}
        />
      )}
    </>
  );
}

const dayAndMonth = dateFormat({ day: 'numeric', month: 'long' }, 'en-GB');

function closingLine(time: string): string {
  const date = dayAndMonth(time);
  return t(
    `سنغلق هذا المشروع تلقائياً في ${date} إن لم تتفاعل معه (بالردّ على عرض أو بإبقائه مفتوحاً).`,
    `This project closes automatically on ${date} unless you act on it (answer a proposal or keep it open).`,
  );
}

const makeStyles = (c: Palette) => ({
  card: {
    gap: spacing[2],
    marginBottom: spacing[3],
    padding: spacing[4],
    borderWidth: 1,
    borderColor: c.brand[200],
    borderRadius: radii.xl,
    backgroundColor: c.brand[50],
  },
  title: text.item(c),
  body: text.body(c),
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2], marginTop: spacing[1] },
});
