import { Input, type InputProps } from '@/ui/Input';

type SentenceFieldProps = InputProps & { value: string; onChangeText: (text: string) => void };

/** For a title or a question: takes as many lines as it needs to be read whole, and no breaks. */
export function SentenceField({ onChangeText, ...field }: SentenceFieldProps) {
  return (
    <Input
      {...field}
      lines={1}
      submitBehavior="blurAndSubmit"
      onChangeText={(typed) => onChangeText(typed.replace(/\s*\n\s*/g, ' '))}
    />
  );
}
