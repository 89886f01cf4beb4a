import { useEffect, useState } from 'react';
import { getItem, removeItem, setItem } from '@/device/keyValue';

const TYPED_EMAIL_KEY = 'nuvel.locale_resume_email';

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
  if (typedNow) await setItem(TYPED_EMAIL_KEY, typedNow);
}

/** Takes the address off the device; it is only given back when the form opens again now. */
export async function takeTypedEmail(formReopens: boolean): Promise<void> {
  const stored = await getItem(TYPED_EMAIL_KEY);
  if (stored === null) return;
  await removeItem(TYPED_EMAIL_KEY);
  if (formReopens) resumed = stored;
}
