import { paymentsApi } from '@/core/api/paymentsApi';
import { notifyInAppReturn } from '@/core/appForeground';
import { forgetSession } from '@/core/personalMemory';
import type { User } from '@/core/records/account';
import { useAuthStore } from '@/core/session/authStore';
import * as alerts from '@/device/alerts';
import { removeItem } from '@/device/keyValue';
import { dice } from '../../sandbox/sample/randomness';
import { notePaymentOutside, notePaymentResult } from './begunPayments';
import { closeGatewayCheckout, openGatewayCheckout } from './gatewayCheckout';

const ORDER = '11111111-1111-4111-8111-111111111111';
const WALKS = 400;
const STEPS = 14;

type Page = {
  status: 'pending' | 'cancelled';
  /** The company has the money, and tells the server later. */
  isPaid: boolean;
  place: 'app' | 'browser' | 'closed';
};

const outcome = jest.spyOn(paymentsApi, 'getOrderOutcome');

const signIn = (id: string) => useAuthStore.setState({ user: { id } as User });

/** A buyer who answers truthfully, on random ways. Gives what happened, when a rule was broken. */
async function walk(name: string): Promise<string[] | null> {
  const roll = dice(name);
  const happens = (chance: number) => roll.next() < chance;
  const story: string[] = [];
  const pages: Page[] = [];
  let hasLine = true;
  let questions = 0;
  const hasPaid = () => pages.some(({ isPaid }) => isPaid);

  outcome.mockImplementation(async () => {
    const page = pages.at(-1);
    if (!hasLine || !page) throw new Error('No answer');
    return { status: page.status } as never;
  });
  jest.spyOn(alerts, 'alert').mockImplementation(({ buttons }) => {
    questions += 1;
    story.push('is asked');
    const truth = hasPaid() ? /I paid/ : /haven't paid/;
    buttons?.find(({ text }) => truth.test(text))?.onPress?.();
  });

  /** What becomes of a page; its way back to the app may hang. */
  async function end(page: Page) {
    const isCancelled = hasPaid() || happens(0.4);
    const comesBack = happens(0.6);
    const back = comesBack ? 'and comes back' : 'and no link leads back';
    story.push(`${isCancelled ? 'cancels' : 'pays'} in the ${page.place}, ${back}`);
    if (isCancelled) page.status = 'cancelled';
    else page.isPaid = true;
    page.place = 'closed';
    closeGatewayCheckout();
    notifyInAppReturn(1000);
    const status = isCancelled ? 'cancel' : 'success';
    if (comesBack) await notePaymentResult(ORDER, 'verifying', { kind: 'payment_result', status });
  }

  /** False when a rule is broken. */
  async function pressPay(): Promise<boolean> {
    questions = 0;
    story.push(`presses pay${hasLine ? '' : ' without a line'}`);
    const end = await openGatewayCheckout({ paidId: ORDER }, async () => {
      if (!hasLine) throw new Error('No line');
      pages.push({ status: 'pending', isPaid: false, place: 'app' });
      return { url: 'https://pay.example' as never };
    }).catch(() => 'no line');
    return questions < 2 && (end === 'open' ? !hasPaid() : hasPaid() || !hasLine);
  }

  const happenings = {
    async leaves(page: Page) {
      page.place = 'closed';
      closeGatewayCheckout();
    },
    async browser(page: Page) {
      page.place = 'browser';
      closeGatewayCheckout();
      await notePaymentOutside(ORDER);
    },
    ends: end,
    restart: () => forgetSession(),
    async somebodyElse() {
      await forgetSession();
      signIn('somebody else');
      await openGatewayCheckout({ paidId: 'tip/1' }, async () => ({
        url: 'https://b.example' as never,
      }));
      closeGatewayCheckout();
      await forgetSession();
      signIn('me');
    },
  };

  await forgetSession();
  await removeItem('nuvel:begun-payments');
  signIn('me');
  for (let step = 0; step < STEPS; step += 1) {
    const open = pages.find(({ place }) => place === 'app');
    const standing = pages.find(({ place, status }) => place === 'browser' && status === 'pending');
    hasLine = happens(0.7);
    if (open) {
      const what = roll.pick(['leaves', 'browser', 'ends'] as const);
      story.push(what);
      await happenings[what](open);
    } else if (standing && happens(0.4)) await end(standing);
    else if (happens(0.2)) {
      const what = roll.pick(['restart', 'somebodyElse'] as const);
      story.push(what);
      await happenings[what]();
    } else if (!(await pressPay())) return story;
  }
  return null;
}

test('a truthful buyer pays once, and always gets to pay', async () => {
  for (let count = 0; count < WALKS; count += 1) expect(await walk(`buyer ${count}`)).toBeNull();
});
