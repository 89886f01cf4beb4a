import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import type { Palette } from '@/ui/palettes';
import { SectionHeader } from '@/ui/SectionHeader';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';

type FormSectionProps = { title: string; hint: string; children: ReactNode; testID?: string };

/** A part of the listing with several fields, and why buyers care about it. */
export function FormSection({ title, hint, children, testID }: FormSectionProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View testID={testID} style={styles.section}>
      <SectionHeader title={title} />
      <Text style={styles.hint}>{hint}</Text>
      {children}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  section: { marginTop: spacing[8] },
  hint: { ...text.note(c), marginTop: spacing[1] },
});
