import { Text, View } from 'react-native';
import { formatCount, t } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { Input } from '@/ui/Input';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import {
  addSkill,
  MAX_SKILL_LENGTH,
  MAX_SKILLS,
  removeSkill,
  SKILLS_FOR_COMPLETENESS,
} from './skillRules';

type SkillsEditorProps = {
  skills: readonly string[];
  onChange: (skills: string[]) => void;
  /** The skill that is being typed: the form's, as saving adds it. */
  typed: string;
  onType: (typed: string) => void;
  disabled?: boolean;
};

export function SkillsEditor({
  skills,
  onChange,
  typed,
  onType,
  disabled = false,
}: SkillsEditorProps) {
  const styles = useThemedStyles(makeStyles);
  const isFull = skills.length >= MAX_SKILLS;
  const canAdd = !disabled && !isFull && typed.trim() !== '';
  const add = () => {
    if (!canAdd) return;
    onChange(addSkill(skills, typed));
    onType('');
  };

  return (
    <View>
      <View style={styles.entry}>
        <View style={[styles.field, { flexBasis: FIELD_WIDTH * fontScale() }]}>
          <Input
            label={t('المهارات', 'Skills')}
            accessibilityLabel={t('مهارة جديدة', 'New skill')}
            placeholder={t('اكتب مهارة ثم اضغط إضافة', 'Type a skill, then Add')}
            value={typed}
            onChangeText={onType}
            maxLength={MAX_SKILL_LENGTH}
            editable={!disabled && !isFull}
            returnKeyType="done"
            submitBehavior="submit"
            onSubmitEditing={add}
          />
        </View>
        <View style={styles.add}>
          <Button label={t('إضافة', 'Add')} variant="secondary" disabled={!canAdd} onPress={add} />
        </View>
      </View>
      {skills.length > 0 && (
        <View style={styles.chips}>
          {skills.map((skill) => (
            <View key={skill} style={styles.chip}>
              <Text style={styles.skill} maxFontSizeMultiplier={1.3}>
                {skill}
              </Text>
              <PressLink
                accessibilityLabel={t(`إزالة ${skill}`, `Remove ${skill}`)}
                aria-disabled={disabled}
                disabled={disabled}
                hitSlop={4}
                onPress={() => onChange(removeSkill(skills, skill))}
                style={styles.remove}
              >
                <Icon name="close" size={16} tone="muted" />
              </PressLink>
            </View>
          ))}
        </View>
      )}
      <Text style={styles.counter}>{countWords(skills.length)}</Text>
    </View>
  );
}

function countWords(count: number): string {
  const [n, max, min] = [count, MAX_SKILLS, SKILLS_FOR_COMPLETENESS].map(formatCount);
  return count < SKILLS_FOR_COMPLETENESS
    ? t(
        `${n}/${max} مهارة. أضف ${min} على الأقل لإكمال ملفك.`,
        `${n}/${max} skills. Add at least ${min} to complete your profile.`,
      )
    : t(`${n}/${max} مهارة`, `${n}/${max} skills`);
}

/** Shows the whole placeholder. */
const FIELD_WIDTH = 240;

const makeStyles = (c: Palette) => ({
  entry: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-end',
    gap: spacing[2],
  },
  field: { flexGrow: 999, flexShrink: 1 },
  // Below the field, where large letters send it, it fills the row.
  add: { flexGrow: 1 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2], marginTop: spacing[3] },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    maxWidth: '100%',
    paddingStart: spacing[3],
    borderRadius: radii['2xl'],
    backgroundColor: c.neutral[100],
  },
  skill: { ...text.note(c), flexShrink: 1, color: c.neutral[800] },
  remove: { minWidth: 36, minHeight: 40, alignItems: 'center', justifyContent: 'center' },
  counter: { ...text.note(c), marginTop: spacing[2] },
});
