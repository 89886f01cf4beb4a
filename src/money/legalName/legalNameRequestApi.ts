import { api, bodyOf, UPLOAD_TIMEOUT_MS } from '@/core/api/client';
import type { Photo } from '@/device/photos';
import { appendFile } from '@/device/upload';
import type { Classification } from './legalNameRules';

const PATH = '/users/me/legal-name-request';

/** What a person asked for last, when their legal name was locked already. */
export type LegalNameRequest = {
  /** Others than these two count as no request. */
  status: 'pending' | 'declined' | (string & {});
  /** Where the support team answers. */
  conversation_id?: string | null;
  decline_reason_ar?: string | null;
  decline_reason_en?: string | null;
  decline_note?: string | null;
};

export type NameCorrection = { first: string; last: string; note: string; photo: Photo | null };

const asRequest = (body: unknown): LegalNameRequest | null =>
  typeof body === 'object' && body !== null && 'status' in body ? (body as LegalNameRequest) : null;

export const legalNameRequestApi = {
  mine: async () => asRequest(await bodyOf(api.get<unknown>(PATH, { mayBeEmpty: true }))),

  async classify(first: string, last: string): Promise<Classification | null> {
    const answer = await bodyOf(
      api.post<Partial<Classification> | null>(`${PATH}/classify`, {
        first_name: first.trim(),
        last_name: last.trim(),
      }),
    );
    const id_required = answer?.id_required;
    return typeof id_required === 'boolean' ? { id_required } : null;
  },

  async submit({ first, last, note, photo }: NameCorrection): Promise<LegalNameRequest> {
    const form = new FormData();
    form.append('first_name', first.trim());
    form.append('last_name', last.trim());
    if (note.trim()) form.append('note', note.trim());
    if (photo) {
      const type = photo.type ?? 'image/jpeg';
      const name = photo.fileName ?? `id.${type.split('/')[1] || 'jpg'}`;
      await appendFile(form, 'id_image', { uri: photo.uri, type, name });
    }
    return bodyOf(
      api.post<LegalNameRequest>(PATH, form, {
        headers: { 'Content-Type': 'multipart/form-data' },
        timeout: UPLOAD_TIMEOUT_MS,
      }),
    );
  },
};
