import { ScrollView, Text, View } from 'react-native';
import { t } from '@/core/words';
import { Icon, type IconName } from '@/ui/Icon';
import { Pill } from '@/ui/Pill';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, PAGE_SIDE, spacing } from '@/ui/tokens';
import { useViewer } from '../useViewer';
import { HIRE_BODY, HIRE_CARD_TITLE } from './purposeWords';
import { useGoSell } from './useGoSell';
import { usePurposeGate } from './usePurposeGate';

type PostingPurposeGateProps = { hireSubtitle?: string; onHire: () => void };

/** Asks whoever may be a seller what they came for, before they write a project. */
export function PostingPurposeGate({ hireSubtitle, onHire }: PostingPurposeGateProps) {
  const styles = useThemedStyles(makeStyles);
  const { sellFirst } = usePurposeGate();
  const { gate, signupIntentSell, isSeller } = useViewer();
  const meansToSell = signupIntentSell || isSeller || gate?.has_services;
  const hire = (
    <PurposeCard
      icon="handshake"
      title={HIRE_CARD_TITLE}
      body={hireSubtitle ?? HIRE_BODY}
      onPress={onHire}
    />
  );
  const sell = (
    <PurposeCard
      icon="business"
      title={t('أنا أقدّم عملي وأريد زبائن', 'I offer my work and want customers')}
      body={t(
        'لا تنشر مشروعاً. أضف خدمتك وسيجدها المشترون ويطلبونها منك.',
        "Don't post a project. Add your service and buyers will find it and order from you.",
      )}
      hint={meansToSell ? t('يبدو أن هذا ما تقصده', 'This looks like what you mean') : undefined}
      onPress={useGoSell()}
    />
  );
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <View>
        <Text style={styles.title} role="heading" aria-level={2}>
          {t('ماذا تريد أن تفعل؟', 'What do you want to do?')}
        </Text>
        <Text style={styles.introduction}>
          {t(
            'اختر ما يناسبك حتى نأخذك إلى المكان الصحيح.',
            'Pick one so we can take you to the right place.',
          )}
        </Text>
      </View>
      {sellFirst && sell}
      {hire}
      {!sellFirst && sell}
    </ScrollView>
  );
}

type PurposeCardProps = {
  icon: IconName;
  title: string;
  body: string;
  hint?: string;
  onPress: () => void;
};

function PurposeCard({ icon, title, body, hint, onPress }: PurposeCardProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <PressSurface
      accessibilityLabel={[title, body, hint].filter(Boolean).join('. ')}
      onPress={onPress}
      style={styles.card}
    >
      <View style={styles.head}>
        <Icon name={icon} size={28} tone="brand" />
        {hint && <Pill label={hint} tone="brand" />}
      </View>
      <Text style={styles.cardTitle}>{title}</Text>
      <Text style={styles.body}>{body}</Text>
    </PressSurface>
  );
}

const makeStyles = (c: Palette) => ({
  page: { gap: spacing[4], padding: PAGE_SIDE, paddingBottom: spacing[10] },
  title: text.title(c),
  introduction: text.body(c),
  card: { ...cardFace(c), minHeight: 120, gap: spacing[1], padding: spacing[4] },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing[2],
    marginBottom: spacing[1],
  },
  cardTitle: text.heading(c),
  body: text.body(c),
});
