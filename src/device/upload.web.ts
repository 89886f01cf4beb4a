import type { FileToUpload } from './upload';

export async function appendFile(form: FormData, field: string, file: FileToUpload): Promise<void> {
  const bytes = await (await fetch(file.uri)).blob();
  form.append(field, new File([bytes], file.name, { type: file.type }), file.name);
}
