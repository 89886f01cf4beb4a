import { View } from 'react-native';
import { Button, type ButtonProps } from './Button';
import { spacing } from './tokens';
import { growingFrom } from './wrappingRow';

/** Buttons side by side, or one above the other where words or letters are too large for that. */
export function ButtonRow({ buttons }: { buttons: readonly ButtonProps[] }) {
  return (
    <View style={row}>
      {buttons.map((button) => (
        <View key={button.testID ?? button.label} style={roomFor(button)}>
          <Button {...button} />
        </View>
      ))}
    </View>
  );
}

const LEAST_WIDTH = 120;
const LETTER_WIDTH = 8.5;
const SMALL = 14 / 16;

const roomFor = ({ label, size }: ButtonProps) =>
  growingFrom(Math.max(LEAST_WIDTH, label.length * LETTER_WIDTH) * (size === 'sm' ? SMALL : 1));

const row = { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[3] } as const;
