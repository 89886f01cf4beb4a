import { Pressable, ScrollView, Text, View } from 'react-native';
import { t } from '@/core/words';
import { PressLink } from './Press';
import type { Palette } from './palettes';
import { ScreenWindow } from './ScreenWindow';
import { text } from './text';
import { useThemedStyles } from './theme';
import { radii, spacing } from './tokens';

type LeaveAppDialogProps = {
  /** The host that a link leads to; null keeps the dialog hidden. */
  host: string | null;
  onCancel: () => void;
  onOpen: () => void;
};

/** Asks before a link in someone's text takes the person out of the app. */
export function LeaveAppDialog({ host, onCancel, onOpen }: LeaveAppDialogProps) {
  const styles = useThemedStyles(makeStyles);
  const title = t('مغادرة التطبيق', 'Leaving Nuvel');
  return (
    <ScreenWindow visible={host !== null} onClose={onCancel} animation="fade" label={title}>
      <View style={styles.screen}>
        <Pressable style={styles.dimmed} onPress={onCancel} tabIndex={-1} aria-hidden />
        <ScrollView
          style={styles.card}
          contentContainerStyle={styles.content}
          testID="leave-app-dialog"
        >
          <Text style={styles.title} role="heading">
            {title}
          </Text>
          <Text style={styles.text}>{t('أنت على وشك فتح:', "You're about to open:")}</Text>
          <Text style={styles.host} testID="leave-app-host">
            {host}
          </Text>
          <Text style={styles.text}>
            {t(
              'نوفيل لا يفحص الروابط الخارجية بحثاً عن فيروسات أو برامج ضارة. افتح الرابط فقط إذا كنت تثق بالمرسل ومصدر الرابط.',
              'Nuvel does not scan external links for viruses or malware. Only open this if you trust the sender and the source.',
            )}
          </Text>
          <View style={styles.buttons}>
            <DialogButton
              label={t('إلغاء', 'Cancel')}
              onPress={onCancel}
              testID="leave-app-cancel"
            />
            <DialogButton
              label={t('فتح', 'Open')}
              onPress={onOpen}
              testID="leave-app-open"
              strong
            />
          </View>
        </ScrollView>
      </View>
    </ScreenWindow>
  );
}

type DialogButtonProps = { label: string; onPress: () => void; testID: string; strong?: boolean };

function DialogButton({ label, onPress, testID, strong = false }: DialogButtonProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <PressLink testID={testID} onPress={onPress} style={styles.button}>
      <Text style={[styles.buttonLabel, strong && styles.buttonLabelStrong]}>{label}</Text>
    </PressLink>
  );
}

const makeStyles = (c: Palette) => ({
  screen: {
    flex: 1,
    justifyContent: 'center',
    padding: spacing[6],
    backgroundColor: c.overlay.scrim,
  },
  dimmed: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
  card: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: 400,
    flexGrow: 0,
    backgroundColor: c.neutral[0],
    borderRadius: radii['2xl'],
  },
  content: { padding: spacing[5] },
  title: { ...text.title(c), marginBottom: spacing[3] },
  text: text.body(c),
  host: { ...text.heading(c), marginVertical: spacing[2] },
  buttons: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    gap: spacing[2],
    marginTop: spacing[4],
  },
  button: {
    minWidth: 64,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing[3],
  },
  buttonLabel: { ...text.item(c), color: c.neutral[700] },
  buttonLabelStrong: { color: c.brand[600] },
});
