import { useEffect, useState } from 'react';
import { deleteSecret, getSecret, setSecret } from '@/device/secureStore';

/** What is typed into a form, by field. */
type TypedInput = Record<string, string>;

// With a password among it, the input spends the restart where the phone keeps secrets.
const SECRET = 'nuvel.locale_resume_input';

let typedNow: TypedInput | null = null;
let resumed: TypedInput | null = null;

/** The fields of the sign-in form, which a language switch must not empty. */
export function useInputAcrossSwitch<Input extends TypedInput>(empty: Input) {
  const [input, setInput] = useState<Input>(() => ({ ...empty, ...resumed }));
  useEffect(() => {
    resumed = null;
    typedNow = input;
    return () => {
      typedNow = null;
    };
  }, [input]);
  return [input, setInput] as const;
}

export async function storeTypedInput(): Promise<void> {
  if (typedNow) await setSecret(SECRET, JSON.stringify(typedNow));
}

/** Takes the input off the device; it is only given back when the form opens again now. */
export async function takeTypedInput(formReopens: boolean): Promise<void> {
  const stored = await getSecret(SECRET);
  if (stored === null) return;
  await deleteSecret(SECRET);
  if (formReopens) resumed = JSON.parse(stored);
}
