/** What the staff tell each other about a ticket; its customer never meets a note. */
import type { FastifyInstance } from 'fastify';
import type { SupportNote } from '@/core/records/support';
import { read, text } from '../fields';
import { notAllowed, notFound } from '../refusals';
import { accounts, defineTable, type World } from '../world';
import { mustBeStaff, type OneTicket, ticketOf } from './ticketAccess';

/**
 * The author's name is not stored but looked up when a note is shown, so old notes follow a
 * changed username.
 */
interface Note extends Omit<SupportNote, 'author_username'> {
  ticket_id: string;
}

export const notes = defineTable<Note>('support_notes');

export function register(app: FastifyInstance, world: World): void {
  // Takes the ticket's id out of what is sent and adds the username, null if the account is not
  // found.
  const view = ({ ticket_id: _ticket, ...note }: Note): SupportNote => ({
    ...note,
    author_username: accounts(world).get(note.author_id)?.username ?? null,
  });

  app.get<OneTicket>('/admin/support/conversations/:id/notes', (request) => {
    mustBeStaff(request);
    // An id that belongs to no support ticket is refused here; without this step it would get an
    // empty list.
    const ticket = ticketOf(world, request.params.id);
    return notes(world)
      .filter((one) => one.ticket_id === ticket.id)
      .map(view);
  });

  app.post<OneTicket>('/admin/support/conversations/:id/notes', (request) => {
    const me = mustBeStaff(request);
    const ticket = ticketOf(world, request.params.id);
    const { body } = read(request.body, { body: text({ min: 1, max: 2000 }) });
    const note = { id: world.id(), ticket_id: ticket.id, body: body.trim(), author_id: me.id };
    return view(notes(world).add({ ...note, created_at: world.iso() }));
  });

  app.delete<OneTicket>('/admin/support/notes/:id', (request) => {
    const me = mustBeStaff(request);
    // The id in this path is the note's, not the ticket's.
    const note = notes(world).get(request.params.id);
    if (!note) throw notFound();
    // Comes after the search, so deleting a note a second time is answered with not found, whoever
    // asks.
    if (note.author_id !== me.id && !me.is_superuser) throw notAllowed();
    notes(world).remove(note.id);
    return { removed: true };
  });
}
