export type FileToUpload = { uri: string; type: string; name: string };

/** The phone's form data takes a description of the file and reads the bytes while sending. */
export async function appendFile(form: FormData, field: string, file: FileToUpload): Promise<void> {
  form.append(field, { uri: file.uri, type: file.type, name: file.name } as unknown as Blob);
}
