import { unlessGone } from '@/core/api/errorBody';
import { supportApi } from '@/core/api/supportApi';
import type { NoteTry } from '@/core/reads/sendOnce';
import { useServerRead } from '@/core/reads/serverRead';
import type { SupportNote } from '@/core/records/support';

/** What the team tells each other about a ticket. */
export function useTicketNotes(ticketId: string, viewerId: string) {
  const { value, write, ...read } = useServerRead<SupportNote[]>(`support-notes/${ticketId}`, {
    ask: () => supportApi.listNotes(ticketId),
  });
  return {
    ...read,
    notes: value,

    async add(body: string, noteTry: NoteTry): Promise<void> {
      const { before, mayRepeat } = noteTry(value?.map(({ id }) => id) ?? []);
      await write(() => supportApi.addNote(ticketId, body), {
        show: (held, note) =>
          note && !held.some(({ id }) => id === note.id) ? [...held, note] : held,
        isDone: (fresh) =>
          fresh.some(
            (note) =>
              !before.includes(note.id) && note.author_id === viewerId && note.body === body,
          ),
        mayRepeat,
      });
      if (!value) read.reload();
    },

    async remove({ id: gone }: SupportNote): Promise<void> {
      await write(() => supportApi.deleteNote(gone).catch(unlessGone), {
        show: (held) => held.filter(({ id }) => id !== gone),
        isDone: (fresh) => fresh.every(({ id }) => id !== gone),
      });
    },
  };
}
