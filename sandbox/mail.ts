import { defineTable, type World } from './world';

export interface Mail {
  id: string;
  to: string;
  subject: string;
  text: string;
  /** What the person types or presses, when the mail carries it. */
  code?: string;
  link?: string;
  sent_at: string;
}

export const mails = defineTable<Mail>('mails');

export function sendMail(world: World, mail: Omit<Mail, 'id' | 'sent_at'>): Mail {
  return mails(world).add({ ...mail, id: world.id(), sent_at: world.iso() });
}

/** A code as mails carry it. */
export const sixDigits = () => String(Math.floor(Math.random() * 1_000_000)).padStart(6, '0');
