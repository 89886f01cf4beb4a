import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { announcedAlert } from '@/device/announced';
import { Icon, type IconName } from './Icon';
import type { Palette } from './palettes';
import { text } from './text';
import { useThemedStyles } from './theme';
import { radii, spacing } from './tokens';

type NoteBoxProps = {
  tone: 'brand' | 'success' | 'warning' | 'danger';
  icon: IconName;
  title?: string;
  /** Paragraphs. */
  texts?: readonly string[];
  /** Read out as soon as it shows. */
  isAlert?: boolean;
  /** What can be done about it. */
  children?: ReactNode;
};

/** What must be known before or after a step. */
export function NoteBox({
  tone,
  icon,
  title,
  texts = [],
  isAlert = false,
  children,
}: NoteBoxProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={[styles.box, styles[tone]]} {...(isAlert && announcedAlert)}>
      <View aria-hidden style={styles.icon}>
        <Icon name={icon} size={20} tone={tone} />
      </View>
      <View style={styles.texts}>
        {title && <Text style={styles.title}>{title}</Text>}
        {texts.map((paragraph) => (
          <Text key={paragraph} style={styles.text}>
            {paragraph}
          </Text>
        ))}
        {children}
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  box: {
    flexDirection: 'row',
    gap: spacing[3],
    padding: spacing[4],
    borderWidth: 1,
    borderRadius: radii.xl,
  },
  brand: { backgroundColor: c.brand[50], borderColor: c.brand[200] },
  success: { backgroundColor: c.success[50], borderColor: c.success[200] },
  warning: { backgroundColor: c.warning[50], borderColor: c.warning[200] },
  danger: { backgroundColor: c.danger[50], borderColor: c.danger[200] },
  icon: { paddingTop: 3 },
  texts: { flex: 1, alignItems: 'flex-start', gap: spacing[1] },
  title: text.item(c),
  text: { ...text.body(c), color: c.neutral[800] },
});
