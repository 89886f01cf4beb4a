import {
  BACK,
  inPane,
  named,
  scrolling,
  tab,
  testId,
  typing,
  visits,
  withPhone,
} from './phone.mjs';

const TICKETS = 500;
const MESSAGES = 400;
const AGENT = 'agent@nuvel.test';
const CUSTOMER = 'buyer@nuvel.test';
/** The field takes a little more. */
const LONG_REPLY = 'راجعنا طلبك مع البائع. '.repeat(210);

const [ROW, TEMPLATES, REPLY, LEAVE] = [
  testId('ticket-row'),
  named('قوالب الرد'),
  named('نص الرسالة'),
  BACK,
].map((one) => inPane('inbox', one));

/** A talk that ends with the customer, whose ticket therefore heads the queue. */
async function longTicket(sandbox) {
  const say = (email, path, body) =>
    sandbox.post('/sandbox/act', { email, method: 'POST', path, body });
  const { id } = await say(CUSTOMER, '/messages/support', { message: 'لم يصلني الملف بعد.' });
  for (let count = 3; count <= MESSAGES; count++) {
    const writer = count % 2 ? AGENT : CUSTOMER;
    await say(writer, `/messages/conversations/${id}`, { content: `${count}. ما زلت أبحث عنه.` });
  }
}

/** A long queue, and the longest of its tickets. */
export async function supportDesk(bench) {
  await bench.sandbox.set('bulk/tickets', { count: TICKETS });
  await longTicket(bench.sandbox);
  await withPhone(bench, { as: AGENT }, async (phone) => {
    await phone.tap(tab('inbox'), ROW);
    const ticket = { from: ROW, to: TEMPLATES, back: LEAVE };
    await visits(bench, phone, `ticket of ${MESSAGES} messages`, ticket);

    await phone.tap(ROW, REPLY);
    await typing(bench, phone, 'at the end of a long reply', REPLY, LONG_REPLY);
    await phone.tap(LEAVE, ROW);

    await phone.page.getByRole('tab', { name: 'الكل' }).click();
    await phone.page.waitForSelector(ROW);
    await scrolling(bench, phone, `${TICKETS} tickets`);
  });
}
