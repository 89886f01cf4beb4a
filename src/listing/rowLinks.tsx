import { View } from 'react-native';
import { t, textStart } from '@/core/words';
import { noteScreenChange } from '@/device/doubleTap';
import { isConfirmed } from '@/ui/isConfirmed';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { tellDone } from '@/ui/tellDone';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';

/** Rows move under the finger: the second half of a double tap would hit the next one. */
const movingRows = (press: () => void) => () => {
  noteScreenChange();
  press();
};

type AddLinkProps = { label: string; spoken?: string; onPress: () => void; testID?: string };

/** Adds a row to a list of fields. */
export function AddLink({ label, spoken = label, onPress, testID }: AddLinkProps) {
  return (
    <View style={atStart}>
      <TextLink
        role="button"
        accessibilityLabel={spoken}
        onPress={movingRows(onPress)}
        style={startingWords}
        testID={testID}
      >
        {label}
      </TextLink>
    </View>
  );
}

type RemoveLinkProps = {
  spoken?: string;
  /** What the row is called. */
  about?: string;
  /** A sentence is typed in it, which nothing brings back. */
  isWritten?: boolean;
  onPress: () => void;
};

/** Takes a row away again; stands at its end. */
export function RemoveLink({ spoken, about, isWritten, onPress }: RemoveLinkProps) {
  const styles = useThemedStyles(makeStyles);
  const label = t('حذف', 'Remove');
  const remove = async () => {
    if (isWritten && !(await isConfirmed(removal(about)))) return;
    onPress();
    tellDone();
  };
  return (
    <View style={atEnd}>
      <TextLink
        role="button"
        accessibilityLabel={spoken ?? label}
        accessibilityHint={about}
        onPress={movingRows(() => void remove())}
        style={styles.remove}
      >
        {label}
      </TextLink>
    </View>
  );
}

const removal = (name = '') => ({
  title: t(`حذف ${name}؟`, `Remove ${name}?`),
  yes: t('حذف', 'Remove'),
  danger: true,
});

const startingWords = { textAlign: textStart };
const atStart = { alignItems: 'flex-start' } as const;
const atEnd = { alignItems: 'flex-end' } as const;

const makeStyles = (c: Palette) => ({ remove: { ...text.note(c), color: c.danger[700] } });
