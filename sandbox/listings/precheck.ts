/** What reviewers usually send back, told before the listing reaches them. */
import type { FastifyInstance } from 'fastify';
import { isMultiServiceTitle } from '@/listing/checklist/titleNouns';
import type { ServiceRow } from '../marketplace';
import type { World } from '../world';
import { type ContactDetail, contactDetailsIn } from './contactDetails';
import { ownListing } from './ownListings';
import { sellersVersion } from './versions';

/**
 * `blocking` is told to the client along with the finding; the route here refuses nothing because
 * of it.
 */
interface Finding {
  code: string;
  severity: 'high' | 'medium' | 'low' | 'info';
  blocking: boolean;
  ar: string;
  en: string;
}

/**
 * Keyed by `ContactDetail`, so a new kind doesn't compile until it has its message in both
 * languages.
 */
const CONTACTS: Record<ContactDetail, [ar: string, en: string]> = {
  phone: [
    'احذف رقم الهاتف من نص الخدمة. يتواصل المشتري معك من محادثة نوفيل.',
    'Take the phone number out of the text. Buyers reach you in the Nuvel chat.',
  ],
  mail: ['احذف البريد الإلكتروني من نص الخدمة.', 'Take the email address out of the text.'],
  chat_link: [
    'احذف رابط تطبيق المحادثة من نص الخدمة.',
    'Take the link to a chat app out of the text.',
  ],
};

const SEVERAL_SERVICES: Finding = {
  code: 'several_services',
  severity: 'medium',
  blocking: false,
  ar: 'العنوان يجمع عدة خدمات. اجعل لكل خدمة إعلاناً، فيجدها من يبحث عنها.',
  en: 'The title joins several services. Give each its own listing, so that buyers find it.',
};

/**
 * Whatever the seller can write in goes into one string, down to the options of questions and the
 * features of packages. Empty and absent values drop out, and line breaks keep one text from
 * running into the next.
 */
const textsOf = (row: ServiceRow): string =>
  [
    row.title,
    row.description,
    ...row.tags,
    ...row.packages.flatMap((one) => [one.name, one.description, ...(one.features ?? [])]),
    ...row.requirement_questions.flatMap((one) => [one.question, ...one.options]),
    ...row.faq.flatMap((one) => [one.question_ar, one.answer_ar, one.question_en, one.answer_en]),
    ...(row.deliverables?.formats ?? []),
    row.deliverables?.quantity_note,
  ]
    .filter(Boolean)
    .join('\n');

/**
 * Contact details are sought in all these texts, several services in the title alone. A phone
 * number becomes `contact_phone`, high and blocking; a joined title comes last and blocks nothing.
 */
function findingsIn(row: ServiceRow): Finding[] {
  const contacts = contactDetailsIn(textsOf(row)).map((kind): Finding => {
    const [ar, en] = CONTACTS[kind];
    return { code: `contact_${kind}`, severity: 'high', blocking: true, ar, en };
  });
  return isMultiServiceTitle(row.title) ? [...contacts, SEVERAL_SERVICES] : contacts;
}

export function register(app: FastifyInstance, world: World): void {
  // Reads the seller's version, so that proposed texts are checked before buyers see them.
  // `ownListing` refuses anybody but the seller first.
  app.get('/services/:id/precheck', (request) => ({
    items: findingsIn(sellersVersion(ownListing(world, request).row)),
  }));
}
