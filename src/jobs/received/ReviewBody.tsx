import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { fileNameIn } from '@/core/fileNames';
import type { Proposal } from '@/core/records/projects';
import { contentAlign, formatCount, t } from '@/core/words';
import { OpenFileLink } from '@/files/OpenFileLink';
import { IconText } from '@/ui/IconText';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { OfferTerms } from './OfferTerms';
import { SellerHead } from './SellerHead';

/** Everything that the seller wrote and sent along. */
export function ReviewBody({ proposal }: { proposal: Proposal }) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const { cover_letter: letter, screening_answers: answers, attachments } = proposal;
  return (
    <>
      <SellerHead seller={proposal.freelancer} />
      <OfferTerms offer={proposal} />
      <Section title={t('الرسالة التعريفية', 'Cover letter')}>
        <Words text={letter} />
      </Section>
      {answers?.length > 0 && (
        <Section title={t('إجاباته عن أسئلتك', 'Answers to your questions')}>
          {answers.map((answer, index) => (
            <Words key={index} text={`${formatCount(index + 1)}. ${answer}`} />
          ))}
        </Section>
      )}
      {attachments?.length > 0 && (
        <Section title={t('نماذج من الأعمال', 'Work samples')}>
          {attachments.map((url) => (
            <OpenFileLink key={url} url={url} accessibilityLabel={fileNameIn(url)}>
              <IconText icon="attach" iconColor={colors.brand[600]} style={styles.file}>
                {fileNameIn(url)}
              </IconText>
            </OpenFileLink>
          ))}
        </Section>
      )}
    </>
  );
}

function Section({ title, children }: { title: string; children: ReactNode }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.section}>
      <Text style={styles.title} role="heading" aria-level={2}>
        {title}
      </Text>
      {children}
    </View>
  );
}

function Words({ text: words }: { text: string }) {
  const styles = useThemedStyles(makeStyles);
  return <Text style={[styles.words, { textAlign: contentAlign(words) }]}>{words}</Text>;
}

const makeStyles = (c: Palette) => ({
  section: { gap: spacing[1], marginTop: spacing[1] },
  title: text.label(c),
  words: text.body(c),
  file: { ...text.item(c), color: c.brand[600], paddingVertical: spacing[2] },
});
