import { typeOn } from './forms.mjs';
import {
  feltFrames,
  inPane,
  named,
  scroll,
  tab,
  testId,
  thereAndBack,
  withPhone,
} from './phone.mjs';

const SCROLL_MS = 8000;
const TICKETS = 500;
const MESSAGES = 400;
const AGENT = 'agent@nuvel.test';
const CUSTOMER = 'buyer@nuvel.test';

const onDesk = (element) => inPane('inbox', element);
const ROW = onDesk(testId('ticket-row'));
const TEMPLATES = onDesk(named('قوالب الرد'));
const BACK = onDesk(named('رجوع'));
const REPLY = onDesk(named('نص الرسالة'));
/** The field takes a little more. */
const LONG_REPLY = 'راجعنا طلبك مع البائع. '.repeat(210);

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
    const times = await thereAndBack(phone, { from: ROW, to: TEMPLATES, back: BACK });
    bench.report(`ticket of ${MESSAGES} messages, first time`, times.first);
    bench.report('the same again', times.again);
    bench.report('back to the queue', times.left);

    await phone.tap(ROW, REPLY);
    bench.report('typing at the end of a long reply', await typeOn(phone, REPLY, LONG_REPLY));
    await phone.tap(BACK, ROW);

    await phone.page.getByRole('tab', { name: 'الكل' }).click();
    await phone.page.waitForSelector(ROW);
    const felt = await feltFrames(phone.page, () => scroll(phone.page, 240, SCROLL_MS));
    bench.report(`scrolling ${TICKETS} tickets`, felt);
  });
}
