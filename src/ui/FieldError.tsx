import { useEffect, useRef, useState } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';
import { announcedAlert, ledTo } from '@/device/announced';
import { wholeAmounts } from './money';
import type { Palette } from './palettes';
import { useControlPlace, useLeadsToFaults } from './readingPlace';
import { text } from './text';
import { useThemedStyles } from './theme';
import { spacing } from './tokens';

type FieldErrorProps = {
  message: string | null | undefined;
  /** The cursor stands in its field. */
  inField?: boolean;
  style?: StyleProp<TextStyle>;
};

/** What is wrong with a field or a choice, beside it. */
export function FieldError({ message, ...shown }: FieldErrorProps) {
  return message ? <Message message={message} {...shown} /> : null;
}

function Message({ message, inField = false, style }: FieldErrorProps & { message: string }) {
  const styles = useThemedStyles(makeStyles);
  const leadsToFaults = useLeadsToFaults();
  // All errors of a form at once, without their fields' names, would drown the one that is led to.
  const [isSaid] = useState(() => !leadsToFaults?.(inField));
  const place = useRef<Text>(null);
  const enter = useControlPlace();
  // Choices can't say it themselves.
  useEffect(() => enter?.(place.current, true), [enter]);
  return (
    <Text ref={place} style={[styles.message, style]} {...announcedAlert} {...(!isSaid && ledTo)}>
      {wholeAmounts(message)}
    </Text>
  );
}

const makeStyles = (c: Palette) => ({
  message: { ...text.note(c), color: c.danger[700], marginTop: spacing[2] },
});
