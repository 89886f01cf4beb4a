/**
 * Whether an upload failed as its file is gone, such as from a cache that was emptied. The phone looks
 * for it only while sending, and reports it like a dead line, but for these words.
 */
export function isFileGone(failure: unknown): boolean {
  const { request } = Object(failure) as { request?: { responseText?: unknown } };
  return String(request?.responseText).startsWith('Could not retrieve file');
}

export type FileToUpload = { uri: string; type: string; name: string };

type Part = { fieldName: string; name?: string; headers: Record<string, string> };
/** What the toolkit asks its own form data for when it sends it. */
type PhoneForm = FormData & { getParts(): Part[] };

/** As browsers write it, and without the slash before which some servers cut. */
function withPlainName(part: Part): Part {
  if (part.name === undefined) return part;
  const name = part.name
    .replace(/"/g, '%22')
    .replace(/[\\/]/g, '_')
    .replace(/[\r\n]/g, ' ');
  const disposition = `form-data; name="${part.fieldName}"; filename="${name}"`;
  return { ...part, headers: { ...part.headers, 'content-disposition': disposition } };
}

/**
 * The phone's form data takes a description of the file and reads the bytes while sending. By itself it
 * writes the name in percent signs, in which nobody can read an Arabic one.
 */
export async function appendFile(form: FormData, field: string, file: FileToUpload): Promise<void> {
  form.append(field, { uri: file.uri, type: file.type, name: file.name } as unknown as Blob);
  const phoneForm = form as PhoneForm;
  const getParts = phoneForm.getParts.bind(form);
  phoneForm.getParts = () => getParts().map(withPlainName);
}
