import { useState } from 'react';
import { View } from 'react-native';
import { Input, type InputProps } from '@/ui/Input';
import { MinLengthCounter } from '@/ui/MinLengthCounter';

type LongEnoughFieldProps = InputProps & {
  value: string;
  /** In characters. */
  min: number;
  /** False while a text that is too short may stay as it is. */
  enforced: boolean;
  counterTestID?: string;
};

/** A text with a least length, which it only lacks once the person has left it. */
export function LongEnoughField({ min, enforced, counterTestID, ...field }: LongEnoughFieldProps) {
  const { value, errorText } = field;
  const [wasLeft, setWasLeft] = useState(value !== '');
  return (
    <View>
      <Input {...field} onBlur={() => setWasLeft(true)} />
      <MinLengthCounter
        text={value}
        min={min}
        enforced={enforced && (wasLeft || errorText !== undefined)}
        testID={counterTestID}
      />
    </View>
  );
}
