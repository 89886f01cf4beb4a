import { View } from 'react-native';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { share } from '@/device/share';
import { Button } from '@/ui/Button';
import { NoteBox } from '@/ui/NoteBox';
import type { Palette } from '@/ui/palettes';
import { SelectableText } from '@/ui/SelectableText';
import { useThemedStyles } from '@/ui/theme';
import { monoFont, radii, spacing } from '@/ui/tokens';
import { JUST_ENABLED, SAVE_CODES } from './twoFactorTexts';

type RecoveryCodesPanelProps = { codes: readonly string[]; onSaved: () => void };

/** The codes are shown this once. */
export function RecoveryCodesPanel({ codes, onSaved }: RecoveryCodesPanelProps) {
  const styles = useThemedStyles(makeStyles);
  const shareCodes = () =>
    share({
      title: t('رموز استرداد نوفيل', 'Nuvel recovery codes'),
      message: codes.join('\n'),
    }).catch(() =>
      alert({
        title: t('تعذّرت المشاركة', 'Could not share'),
        message: t('اضغط مطوّلاً على الرموز لنسخها.', 'Long-press the codes to copy them.'),
      }),
    );
  return (
    <>
      <NoteBox tone="success" icon="check" isAlert title={JUST_ENABLED} />
      <NoteBox tone="warning" icon="warning" isAlert texts={[SAVE_CODES]} />
      <View style={styles.codes} testID="recovery-codes">
        {codes.map((code) => (
          <View key={code} style={styles.chip}>
            <SelectableText style={styles.code} maxFontSizeMultiplier={1.3}>
              {code}
            </SelectableText>
          </View>
        ))}
      </View>
      <Button
        label={t('مشاركة / حفظ الرموز', 'Share / save codes')}
        variant="outline"
        icon="share"
        onPress={shareCodes}
      />
      <Button label={t('لقد حفظت الرموز', "I've saved the codes")} onPress={onSaved} />
    </>
  );
}

const makeStyles = (c: Palette) => ({
  codes: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2] },
  chip: {
    minWidth: '46%',
    flexGrow: 1,
    paddingVertical: spacing[3],
    borderWidth: 1,
    borderColor: c.neutral[200],
    borderRadius: radii.lg,
    backgroundColor: c.neutral[0],
  },
  code: {
    fontFamily: monoFont,
    fontSize: 16,
    lineHeight: 24,
    color: c.neutral[900],
    textAlign: 'center',
    writingDirection: 'ltr',
  },
});
