import { type ReactNode, useState } from 'react';
import { Text, View } from 'react-native';
import { formatCount, isAr, t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { formatIqd } from '@/ui/money';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, fonts, spacing } from '@/ui/tokens';
import { withdrawalGuideSteps } from './withdrawalGuideTexts';

type WithdrawalGuideProps = {
  minimum: number;
  /** Stands above the steps. */
  children?: ReactNode;
};

/** How a seller gets paid, from the buyer's word to the transfer. */
export function WithdrawalGuide({ minimum, children }: WithdrawalGuideProps) {
  const styles = useThemedStyles(makeStyles);
  const [open, setOpen] = useState(false);
  return (
    <View style={styles.card}>
      <PressSurface aria-expanded={open} onPress={() => setOpen(!open)} style={styles.toggle}>
        <Text style={styles.title}>{t('كيف أستلم؟', 'How do I get paid?')}</Text>
        <Icon name={open ? 'chevron-up' : 'chevron-down'} size={20} tone="subtle" />
      </PressSurface>
      {open && (
        <View style={styles.body}>
          {children}
          {withdrawalGuideSteps(formatIqd(minimum, isAr), isAr).map(({ title, body }, place) => (
            <Text key={title} style={styles.step}>
              <Text style={styles.lead}>{`${formatCount(place + 1)}. ${title}: `}</Text>
              {body}
            </Text>
          ))}
        </View>
      )}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), overflow: 'hidden' },
  toggle: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    minHeight: 52,
    paddingHorizontal: spacing[4],
    paddingVertical: spacing[2],
  },
  title: { ...text.item(c), flex: 1 },
  body: { gap: spacing[3], paddingHorizontal: spacing[4], paddingBottom: spacing[4] },
  step: text.body(c),
  lead: { fontFamily: fonts.arabicMobileSemiBold, color: c.neutral[900] },
});
