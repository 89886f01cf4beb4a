import { useState } from 'react';
import { Text, View } from 'react-native';
import type { Job } from '@/core/records/projects';
import { t } from '@/core/words';
import { ChoiceChips } from '@/ui/ChoiceChips';
import { Icon } from '@/ui/Icon';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import {
  durationLabel,
  experienceLabel,
  JOB_DURATIONS,
  JOB_EXPERIENCE_LEVELS,
} from '../jobChoices';
import type { ChangeProject } from './projectForm';

type MoreProjectOptionsProps = {
  experience: Job['experience_level'];
  duration: Job['duration'];
  change: ChangeProject;
  disabled: boolean;
  startsOpen: boolean;
};

/** What few buyers ask for. */
export function MoreProjectOptions({
  experience,
  duration,
  change,
  disabled,
  startsOpen,
}: MoreProjectOptionsProps) {
  const styles = useThemedStyles(makeStyles);
  const [open, setOpen] = useState(startsOpen);
  return (
    <View style={styles.card}>
      <PressSurface aria-expanded={open} onPress={() => setOpen(!open)} style={styles.toggle}>
        <Text style={styles.title}>{t('خيارات إضافية', 'More options')}</Text>
        <Icon name={open ? 'chevron-up' : 'chevron-down'} size={20} tone="subtle" />
      </PressSurface>
      {open && (
        <View style={styles.choices}>
          <ChoiceChips
            label={t('مستوى خبرة البائع المطلوب', 'Seller experience you need')}
            choices={[
              { value: ANY, label: t('أي مستوى', 'Any') },
              ...JOB_EXPERIENCE_LEVELS.map((value) => ({
                value,
                label: experienceLabel(value) ?? value,
              })),
            ]}
            selected={experience ?? ANY}
            onSelect={(chosen) => change({ experience_level: chosen || null })}
            disabled={disabled}
          />
          <ChoiceChips
            label={t('المدة المتوقّعة (اختياري)', 'Expected duration (optional)')}
            choices={[
              { value: ANY, label: t('غير محدّدة', 'Any') },
              ...JOB_DURATIONS.map((value) => ({ value, label: shortDuration(value) })),
            ]}
            selected={duration ?? ANY}
            onSelect={(chosen) => change({ duration: chosen || null })}
            disabled={disabled}
          />
        </View>
      )}
    </View>
  );
}

const ANY = '';

const SHORTER = t<Record<string, string>>(
  {},
  { less_than_1_week: '< 1 week', more_than_6_months: '6 months+' },
);

const shortDuration = (duration: string) =>
  SHORTER[duration] ?? durationLabel(duration) ?? duration;

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), marginTop: spacing[6], overflow: 'hidden' },
  toggle: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 52,
    paddingHorizontal: spacing[4],
  },
  title: text.item(c),
  choices: { paddingHorizontal: spacing[4], paddingBottom: spacing[4] },
});
