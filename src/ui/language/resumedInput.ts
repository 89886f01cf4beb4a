import { useEffect, useState } from 'react';
import { deviceValue } from '@/device/deviceValue';

/** What else was typed, which a room above holds; it hands itself in. */
type TypedForms = { take: () => unknown; giveBack: (taken: unknown) => void };
let forms: TypedForms | undefined;
export const carryAcrossSwitch = (typed: TypedForms) => {
  forms = typed;
};
export const takeForms = () => forms?.take();
export const giveBackForms = (taken: unknown) => forms?.giveBack(taken);

const keptEmail = deviceValue('nuvel.locale_resume_email', String);

let typedNow = '';
let resumed = '';

/** The address typed into the sign-in form, which a language switch must not empty. */
export function useEmailAcrossSwitch() {
  const [email, setEmail] = useState(resumed);
  useEffect(() => {
    resumed = '';
    typedNow = email;
    return () => {
      typedNow = '';
    };
  }, [email]);
  return [email, setEmail] as const;
}

export async function storeTypedEmail(): Promise<void> {
  if (typedNow) await keptEmail.write(typedNow);
}

/** Takes the address off the device; it is only given back when the form opens again now. */
export async function takeTypedEmail(formReopens: boolean): Promise<void> {
  const stored = await keptEmail.read();
  if (stored === null) return;
  await keptEmail.forget();
  if (formReopens) resumed = stored;
}
