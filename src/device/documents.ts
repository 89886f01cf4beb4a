import { TurboModuleRegistry } from 'react-native';

export type PickedDocument = {
  uri: string;
  name?: string;
  type: string | null;
  size: number | null;
  /** Only for a cloud document without bytes of its own: the format it is exported to. */
  convertTo?: string;
};

const PDF = 'application/pdf';

/** Loaded at first use: it throws where the phone's side of it is missing. */
function library() {
  return require('@react-native-documents/picker') as typeof import('@react-native-documents/picker');
}

export function documentPickerAvailable(): boolean {
  return TurboModuleRegistry.get('RNDocumentPicker') != null;
}

/**
 * An empty list when the person cancelled; rejects when the picker can't open. It knows only one file
 * or any number: more than the limit may come, and whoever asked tells what is left out.
 */
export async function pickDocuments(options: {
  limit: number;
  types: string[] | null;
}): Promise<PickedDocument[]> {
  if (options.limit <= 0 || !documentPickerAvailable()) return [];
  const { pick, errorCodes, isErrorWithCode } = library();
  try {
    const picked = await pick({
      mode: 'import',
      allowVirtualFiles: true,
      allowMultiSelection: options.limit > 1,
      ...(options.types?.length ? { type: options.types } : null),
    });
    return picked
      .filter((file) => !file.error && file.uri)
      .map((file) => {
        if (!file.isVirtual) {
          return {
            uri: file.uri,
            name: file.name ?? undefined,
            type: file.type,
            size: file.size,
          };
        }
        const formats = file.convertibleToMimeTypes ?? [];
        const format = formats.find((entry) => entry.mimeType === PDF) ?? formats[0];
        const extension = format ? format.extension : 'pdf';
        const type = format?.mimeType ?? PDF;
        return {
          uri: file.uri,
          name: (file.name ?? 'document') + (extension ? `.${extension}` : ''),
          type,
          size: null,
          convertTo: type,
        };
      });
  } catch (error) {
    if (isErrorWithCode(error) && error.code === errorCodes.OPERATION_CANCELED) return [];
    throw error;
  }
}

/** The address of a copy in the app's cache, which stays readable while it is uploaded. */
export async function localCopy(document: PickedDocument): Promise<string> {
  const { keepLocalCopy } = library();
  const [copy] = await keepLocalCopy({
    // The document's own name may be one that the phone's disk doesn't take.
    files: [{ uri: document.uri, fileName: 'copy', convertVirtualFileToType: document.convertTo }],
    destination: 'cachesDirectory',
  });
  if (copy.status !== 'success') throw new Error(copy.copyError || 'copy failed');
  return copy.localUri;
}
