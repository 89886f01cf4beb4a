import { Text, View } from 'react-native';
import { asciiDigitsOnly, t } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { ChoiceMark } from '@/ui/ChoiceRow';
import { Input } from '@/ui/Input';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { LINK_HIT } from '@/ui/pressStyles';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { type PackageDraft, UNLIMITED_REVISIONS } from './packageDrafts';
import type { PackageErrors } from './packageRules';

type PackageNumbersProps = {
  draft: PackageDraft;
  errors?: PackageErrors;
  update: (news: Partial<PackageDraft>) => void;
  /** The identifier of a field. */
  id: (field: string) => string;
};

/** Price, days and revisions side by side, as far as there is room. */
export function PackageNumbers({ draft, errors, update, id }: PackageNumbersProps) {
  const styles = useThemedStyles(makeStyles);
  const width = { flexBasis: CELL_WIDTH * fontScale() };
  const isUnlimited = draft.revisions.trim() === UNLIMITED_REVISIONS;
  const unlimited = t('غير محدود', 'Unlimited');
  return (
    <View style={styles.row} testID={id('numbers')}>
      <View style={[styles.price, width]}>
        <Input
          label={t('السعر (د.ع)', 'Price (IQD)')}
          required
          value={draft.price}
          onChangeText={(typed) => update({ price: asciiDigitsOnly(typed) })}
          keyboardType="numeric"
          forceLtr
          style={styles.field}
          errorText={errors?.price}
          testID={id('price')}
        />
      </View>
      <View style={width}>
        <Input
          label={t('المدة (أيام)', 'Days')}
          accessibilityLabel={t('مدة التسليم بالأيام', 'Delivery time in days')}
          required
          value={draft.deliveryDays}
          onChangeText={(typed) => update({ deliveryDays: asciiDigitsOnly(typed) })}
          keyboardType="numeric"
          forceLtr
          style={styles.field}
          errorText={errors?.deliveryDays}
          testID={id('days')}
        />
      </View>
      <View style={[styles.revisions, width]}>
        <Input
          label={t('التعديلات', 'Revisions')}
          accessibilityLabel={t('عدد مرات التعديل', 'Number of revisions')}
          value={isUnlimited ? '' : draft.revisions}
          onChangeText={(typed) => update({ revisions: asciiDigitsOnly(typed) })}
          editable={!isUnlimited}
          placeholder={isUnlimited ? unlimited : t('مثال: 1', 'e.g. 1')}
          keyboardType="number-pad"
          forceLtr={!isUnlimited}
          style={[styles.field, isUnlimited && styles.word]}
          errorText={errors?.revisions}
          testID={id('revisions')}
        />
        <PressLink
          role="checkbox"
          accessibilityLabel={unlimited}
          aria-checked={isUnlimited}
          onPress={() => update({ revisions: isUnlimited ? '1' : UNLIMITED_REVISIONS })}
          testID={id('revisions-unlimited')}
          style={styles.tick}
        >
          <ChoiceMark kind="checkbox" chosen={isUnlimited} />
          <Text style={styles.tickLabel}>{unlimited}</Text>
        </PressLink>
      </View>
    </View>
  );
}

const CELL_WIDTH = 88;

const makeStyles = (c: Palette) => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing[2] },
  // Its label needs the most room; days need none to spare.
  price: { flexGrow: 2 },
  revisions: { flexGrow: 1 },
  field: { paddingStart: spacing[2], paddingEnd: spacing[2] },
  // A word as wide as its cell.
  word: { fontSize: 14 },
  tick: {
    minHeight: LINK_HIT.minHeight,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[1],
  },
  tickLabel: { ...text.note(c), flexShrink: 1 },
});
