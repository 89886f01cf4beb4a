import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { contentAlign } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';

export type ReviewBoxTone = 'info' | 'warning' | 'danger';

type ReviewBoxProps = { tone: ReviewBoxTone; title?: string; children: ReactNode };

/** What reviewers and seller have to tell each other about a listing. */
export function ReviewBox({ tone, title, children }: ReviewBoxProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={[styles.box, styles[tone]]}>
      {title && (
        <Text style={styles.title} role="heading">
          {title}
        </Text>
      )}
      {children}
    </View>
  );
}

type BoxTextProps = {
  /** "words": somebody's own, aligned by their language. */
  kind?: 'plain' | 'words' | 'note' | 'deadline' | 'final';
  children: string;
};

export function BoxText({ kind = 'plain', children }: BoxTextProps) {
  const styles = useThemedStyles(makeStyles);
  const side = kind === 'words' && { textAlign: contentAlign(children) };
  return <Text style={[styles[kind], side]}>{children}</Text>;
}

const makeStyles = (c: Palette) => ({
  box: {
    gap: spacing[2],
    padding: spacing[4],
    borderWidth: 1,
    borderRadius: radii.xl,
  },
  info: { backgroundColor: c.brand[50], borderColor: c.brand[200] },
  warning: { backgroundColor: c.warning[50], borderColor: c.warning[200] },
  danger: { backgroundColor: c.danger[50], borderColor: c.danger[200] },
  title: text.heading(c),
  plain: { ...text.body(c), color: c.neutral[800] },
  words: { ...text.body(c), color: c.neutral[900] },
  note: text.note(c),
  deadline: { ...text.label(c), color: c.warning[700] },
  final: { ...text.label(c), color: c.danger[700] },
});
