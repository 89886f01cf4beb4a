import type { PickedDocument } from './documents';
import { chooseFiles } from './fileInput';
import { deviceSwitch } from './sandboxBuild';

export function documentPickerAvailable(): boolean {
  return deviceSwitch().documentPicker !== 'missing';
}

export async function pickDocuments(options: {
  limit: number;
  types: string[] | null;
}): Promise<PickedDocument[]> {
  if (options.limit <= 0 || !documentPickerAvailable()) return [];
  if (deviceSwitch().documentPicker === 'fails') throw new Error('The file picker did not open');
  const files = await chooseFiles({ accept: options.types, multiple: options.limit > 1 });
  return files.map((file) => ({
    uri: URL.createObjectURL(file),
    name: file.name,
    type: file.type || null,
    size: file.size,
  }));
}

/** A chosen file stays readable in a browser; it gets its new name when it is sent. */
export async function localCopy(document: PickedDocument): Promise<string> {
  if (deviceSwitch().documentPicker === 'no_copy') throw new Error('copy failed');
  return document.uri;
}
