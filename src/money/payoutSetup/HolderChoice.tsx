import { Text, View } from 'react-native';
import type { HolderRelationship } from '@/core/records/money';
import { say, t } from '@/core/words';
import { ChoiceChips } from '@/ui/ChoiceChips';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import {
  HOLDER_RELATIONSHIP_HELP,
  HOLDER_RELATIONSHIP_OPTIONS,
  HOLDER_RELATIONSHIP_REQUIRED,
} from './payoutChoices';
import { hoursText } from './payoutSetupTexts';
import type { PayoutActions } from './usePayoutSetup';

const CHOICES = HOLDER_RELATIONSHIP_OPTIONS.map((option) => ({
  value: option.value,
  label: say(option),
}));

type HolderChoiceProps = {
  chosen: HolderRelationship | null;
  isRequired: boolean;
  isMissing: boolean;
  /** Nothing else of the saved account would change. */
  changesHolderOnly: boolean;
  holdHours: number;
  disabled: boolean;
  actions: PayoutActions;
};

/** Whose account it is: the seller's own, or a relative's. */
export function HolderChoice({
  chosen,
  isRequired,
  isMissing,
  changesHolderOnly,
  holdHours,
  disabled,
  actions,
}: HolderChoiceProps) {
  const styles = useThemedStyles(makeStyles);
  const hours = hoursText(holdHours);
  return (
    <View style={styles.block}>
      <ChoiceChips
        label={t('صاحب الحساب', 'Who holds this account')}
        required={isRequired}
        hint={isRequired ? say(HOLDER_RELATIONSHIP_REQUIRED) : undefined}
        choices={CHOICES}
        selected={chosen}
        onSelect={(value) => actions.type({ holderRelationship: value })}
        disabled={disabled}
      />
      <Text style={styles.note}>{say(HOLDER_RELATIONSHIP_HELP)}</Text>
      {isMissing && <Text style={styles.error}>{say(HOLDER_RELATIONSHIP_REQUIRED)}</Text>}
      {changesHolderOnly && (
        <Text style={styles.warning}>
          {t(
            `تغيير اسم صاحب الحساب أو صلة القرابة المحفوظة يحتاج تأكيداً عبر بريدك، وبعده يُتاح السحب بعد ${hours} ساعة.`,
            `Changing the saved holder name or relationship needs confirmation by email; withdrawals then open after ${hours} hours.`,
          )}
        </Text>
      )}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  block: { gap: spacing[2] },
  note: text.note(c),
  error: { ...text.note(c), color: c.danger[700] },
  warning: { ...text.note(c), color: c.warning[700] },
});
