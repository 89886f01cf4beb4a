import { asciiDigitsOnly } from '@/core/words';

export const OTP_LENGTH = 6;

/**
 * A one-time code as typed or pasted, from any keyboard. Its field has no length limit of its own,
 * which would cut a pasted "123-456" before the hyphen is taken out.
 */
export function sanitizeOtpInput(text: string): string {
  return asciiDigitsOnly(text).slice(0, OTP_LENGTH);
}
