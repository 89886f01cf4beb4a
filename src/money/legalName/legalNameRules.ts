import type { User } from '@/core/records/account';

export const ID_PHOTO_TYPES = ['image/jpeg', 'image/png', 'image/webp'];
export const ID_PHOTO_MAX_BYTES = 10 * 1024 * 1024;

export type Classification = { id_required: boolean };

const tidy = (name: string | null) => (name ?? '').trim().replace(/\s+/g, ' ');

export function sameLegalName(
  first: string,
  last: string,
  user: Pick<User, 'first_name' | 'last_name'>,
): boolean {
  return tidy(first) === tidy(user.first_name) && tidy(last) === tidy(user.last_name);
}

/** Until the server has judged the names, a photo counts as needed. */
export function idPhotoRequired(classification: Classification | null): boolean {
  return classification?.id_required !== false;
}

export function idPhotoProblem(
  photo: { type: string; size: number } | null,
  maxBytes: number,
  arabic: boolean,
): string | null {
  if (!photo)
    return arabic ? 'أرفق صورة لوجه الهوية الأمامي.' : 'Attach a photo of the front of your ID.';
  if (!ID_PHOTO_TYPES.includes(photo.type))
    return arabic ? 'أرسل الصورة بصيغة JPG أو PNG أو WebP.' : 'Send the photo as JPG, PNG or WebP.';
  if (photo.size > maxBytes) return arabic ? 'حجم الصورة كبير جداً.' : 'The photo is too large.';
  return null;
}
