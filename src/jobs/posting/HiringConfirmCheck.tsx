import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { ChoiceRow } from '@/ui/ChoiceRow';
import { InlineLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { HIRE_BODY } from './purposeWords';
import { useGoSell } from './useGoSell';

type HiringConfirmCheckProps = {
  checked: boolean;
  onChange: (checked: boolean) => void;
  disabled?: boolean;
};

/** The buyer's word that they hire and pay, with the way out for those who sell. */
export function HiringConfirmCheck({
  checked,
  onChange,
  disabled = false,
}: HiringConfirmCheckProps) {
  const styles = useThemedStyles(makeStyles);
  const goSell = useGoSell();
  return (
    <View style={styles.box}>
      <ChoiceRow
        kind="checkbox"
        label={t(
          'أريد توظيف شخص لينجز لي عملاً وأدفع له',
          "I want to hire someone to do work for me, and I'll pay them",
        )}
        detail={HIRE_BODY}
        chosen={checked}
        onPress={() => onChange(!checked)}
        disabled={disabled}
      />
      <Text style={styles.otherwise}>
        {t('تقدّم عملك وتريد زبائن؟ ', 'Offering your work and want customers? ')}
        <InlineLink onPress={goSell}>
          {t('أضف خدمة بدلاً من مشروع', 'Add a service instead')}
        </InlineLink>
      </Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  box: {
    gap: spacing[3],
    padding: spacing[3],
    borderRadius: radii.xl,
    backgroundColor: c.brand[50],
  },
  otherwise: text.note(c),
});
