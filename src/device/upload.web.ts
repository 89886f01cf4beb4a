import type { FileToUpload } from './upload';

/** What was picked goes with the page. */
class FileGone extends Error {}

export const isFileGone = (failure: unknown) => failure instanceof FileGone;

export async function appendFile(form: FormData, field: string, file: FileToUpload): Promise<void> {
  const picked = await fetch(file.uri).catch(() => Promise.reject(new FileGone()));
  form.append(field, new File([await picked.blob()], file.name, { type: file.type }), file.name);
}
