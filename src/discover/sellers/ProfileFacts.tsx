import { Text, View } from 'react-native';
import type { FreelancerProfile } from '@/core/records/account';
import { contentAlign, isAr, t } from '@/core/words';
import { locationLabel } from '@/ui/governorates';
import type { Palette } from '@/ui/palettes';
import { SectionHeader } from '@/ui/SectionHeader';
import { Tags } from '@/ui/Tags';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { formatExperience } from './profileTexts';

export function BioSection({ title, bio }: Pick<FreelancerProfile, 'title' | 'bio'>) {
  const styles = useThemedStyles(makeStyles);
  if (!bio) return null;
  return (
    <View style={styles.section}>
      <SectionHeader title={t('نبذة', 'About')} />
      {title ? (
        <Text style={[styles.title, { textAlign: contentAlign(title) }]}>{title}</Text>
      ) : null}
      <Text style={[styles.bio, { textAlign: contentAlign(bio) }]}>{bio}</Text>
    </View>
  );
}

export function SkillsSection({ skills }: Pick<FreelancerProfile, 'skills'>) {
  const styles = useThemedStyles(makeStyles);
  if (skills.length === 0) return null;
  return (
    <View style={styles.section}>
      <SectionHeader title={t('المهارات', 'Skills')} />
      <Tags labels={skills} />
    </View>
  );
}

export function ExperienceRow({ level }: { level: string }) {
  return level ? (
    <MetaRow label={t('الخبرة', 'Experience')} value={formatExperience(level)} />
  ) : null;
}

export function LocationSection({ city, country }: Pick<FreelancerProfile, 'city' | 'country'>) {
  const place = locationLabel(city, country, isAr);
  return place ? <MetaRow label={t('الموقع', 'Location')} value={place} /> : null;
}

function MetaRow({ label, value }: { label: string; value: string }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.meta}>
      <Text style={styles.metaLabel}>{label}</Text>
      <Text style={styles.metaValue}>{value}</Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  section: { gap: spacing[2] },
  title: text.item(c),
  bio: text.body(c),
  meta: {
    flexDirection: 'row',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    gap: spacing[4],
  },
  metaLabel: text.item(c),
  metaValue: { ...text.body(c), flexShrink: 1 },
});
