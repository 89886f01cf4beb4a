import { Text, View } from 'react-native';
import { Icon, type IconName } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';

type NoteBoxProps = {
  tone: 'success' | 'warning' | 'danger';
  icon: IconName;
  title?: string;
  /** Paragraphs. */
  texts?: readonly string[];
  /** Read out as soon as it shows. */
  isAlert?: boolean;
};

/** What must be known before or after a grave step. */
export function NoteBox({ tone, icon, title, texts = [], isAlert = false }: NoteBoxProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View
      style={[styles.box, styles[tone]]}
      {...(isAlert && { role: 'alert', 'aria-live': 'polite' })}
    >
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
  success: { backgroundColor: c.success[50], borderColor: c.success[200] },
  warning: { backgroundColor: c.warning[50], borderColor: c.warning[200] },
  danger: { backgroundColor: c.danger[50], borderColor: c.danger[200] },
  icon: { paddingTop: 3 },
  texts: { flex: 1, gap: spacing[1] },
  title: text.item(c),
  text: { ...text.body(c), color: c.neutral[800] },
});
