/** The fields of a listing that can be missing or wrong, and that the form scrolls to. */
export type FormField =
  | 'title'
  | 'description'
  | 'images'
  | 'category'
  | 'subcategory'
  | 'tags'
  | 'packages'
  | 'deliverables'
  | 'extras';

/** The first thing wrong with each field; a field that passes has no entry. */
export type FieldErrors = Partial<Record<FormField, string>>;

/** From the top of the screen down. */
export const CREATE_FIELD_ORDER: readonly FormField[] = [
  'title',
  'description',
  'images',
  'category',
  'subcategory',
  'tags',
  'packages',
  'deliverables',
  'extras',
];

/** Pictures stand first here, as they are saved by themselves. */
export const EDIT_FIELD_ORDER: readonly FormField[] = [
  'images',
  ...CREATE_FIELD_ORDER.filter((field) => field !== 'images'),
];
