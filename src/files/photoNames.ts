const ENDINGS: Record<string, string> = {
  'image/jpeg': 'jpg',
  'image/jpg': 'jpg',
  'image/png': 'png',
  'image/webp': 'webp',
  'image/gif': 'gif',
  'image/heic': 'heic',
  'image/heif': 'heif',
};

/** Galleries name photos by number or not at all; people tell them apart by day and place in line. */
export function pickedPhotoName(
  photo: { type?: string; fileName?: string },
  index: number,
  date: Date,
): string {
  const ownEnding = /\.([a-z0-9]{2,5})$/i.exec(photo.fileName ?? '')?.[1]?.toLowerCase();
  const ending =
    ENDINGS[photo.type?.toLowerCase() ?? ''] ??
    (ownEnding === 'jpeg' ? 'jpg' : (ownEnding ?? 'jpg'));
  const two = (part: number) => String(part).padStart(2, '0');
  const day = `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`;
  return `photo-${day}-${Math.max(1, Math.floor(index))}.${ending}`;
}
