/*
 * Guards and lookups that the support routes share: they throw when the caller or the ticket is
 * wrong, so a route can go on without testing again.
 */
import type { FastifyRequest } from 'fastify';
import { type Thread, threads } from '../conversations';
import { notAllowed, notFound } from '../refusals';
import { type Account, accounts, isStaff, languageOf, mustBeSignedIn, type World } from '../world';

export interface OneTicket {
  Params: { id: string };
}

export function mustBeStaff(request: FastifyRequest): Account {
  const me = mustBeSignedIn(request);
  if (!isStaff(me)) throw notAllowed();
  return me;
}

/**
 * A missing thread fails the same comparison as one of another type, so both are not found.
 */
export function ticketOf(world: World, id: string): Thread {
  const ticket = threads(world).get(id);
  if (ticket?.conversation_type !== 'support') throw notFound();
  return ticket;
}

/**
 * Relies on the order of members: a ticket is opened with its customer as the first.
 */
export const customerOf = (world: World, ticket: Thread) =>
  accounts(world).get(ticket.member_ids[0]);

/** The system speaks in the customer's language. */
export const inTheirLanguage = (world: World, ticket: Thread, ar: string, en: string) =>
  languageOf(customerOf(world, ticket)) === 'en' ? en : ar;
