import { TurboModuleRegistry } from 'react-native';
import { localCopy, pickDocuments } from './documents';

const mockPick = jest.fn();
const mockKeep = jest.fn();
jest.mock('@react-native-documents/picker', () => ({
  pick: (options: unknown) => mockPick(options),
  keepLocalCopy: (options: unknown) => mockKeep(options),
  errorCodes: { OPERATION_CANCELED: 'OPERATION_CANCELED' },
  isErrorWithCode: (error: unknown) => error instanceof Error && 'code' in error,
}));

const file = { uri: 'content://a', name: 'a.pdf', type: 'application/pdf', size: 9, error: null };
const PDF = { mimeType: 'application/pdf', extension: 'pdf' };
const TEXT = { mimeType: 'text/plain', extension: 'txt' };

beforeEach(() => {
  jest.spyOn(TurboModuleRegistry, 'get').mockReturnValue({});
});

it.each([
  ['PDF when the cloud offers it', [TEXT, PDF], 'Plan.pdf', 'application/pdf'],
  ['else the first format', [TEXT], 'Plan.txt', 'text/plain'],
  ['PDF when no format is named', null, 'Plan.pdf', 'application/pdf'],
])('takes a document without bytes as %s', async (_, formats, name, type) => {
  mockPick.mockResolvedValue([
    { ...file, name: 'Plan', isVirtual: true, convertibleToMimeTypes: formats },
  ]);
  expect(await pickDocuments({ limit: 1, types: null })).toEqual([
    { uri: 'content://a', name, type, size: null, convertTo: type },
  ]);
});

it('drops unreadable files, and no others', async () => {
  mockPick.mockResolvedValue([{ ...file, error: 'gone' }, file, { ...file, uri: 'content://b' }]);
  const documents = await pickDocuments({ limit: 1, types: ['application/pdf'] });
  expect(documents.map(({ uri }) => uri)).toEqual(['content://a', 'content://b']);
});

it('tells a cancelled picker from one that fails', async () => {
  const failure = (code: string) => Object.assign(new Error(code), { code });
  mockPick.mockRejectedValueOnce(failure('OPERATION_CANCELED'));
  expect(await pickDocuments({ limit: 1, types: null })).toEqual([]);
  mockPick.mockRejectedValueOnce(failure('NULL_PRESENTER'));
  await expect(pickDocuments({ limit: 1, types: null })).rejects.toThrow('NULL_PRESENTER');
});

it('rejects when the copy fails, with the reason', async () => {
  mockKeep.mockResolvedValue([{ status: 'error', copyError: 'no space' }]);
  const document = { uri: 'content://a', type: null, size: null };
  await expect(localCopy(document)).rejects.toThrow('no space');
});
