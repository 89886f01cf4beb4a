import { fireEvent, render, screen } from '@testing-library/react-native';
import { setItem } from '@/device/keyValue';
import { sendCheckoutEvent } from './checkoutEvents';
import { ExitReasonPrompt } from './ExitReasonPrompt';
import { asksExitReason, exitReasonKey } from './exitReason';

jest.mock('./checkoutEvents', () => ({ sendCheckoutEvent: jest.fn() }));

const QUESTION = "Why didn't the payment finish?";

test('one tap answers, and the question never comes back for that payment', async () => {
  const prompt = (reference: string) => (
    <ExitReasonPrompt reference={reference} surface="cancelled_order" />
  );
  const { rerender } = await render(prompt('order-1'));
  await fireEvent.press(await screen.findByText("I didn't have enough balance"));
  expect(screen.getByText('Thank you.')).toBeTruthy();
  expect(jest.mocked(sendCheckoutEvent).mock.calls).toEqual([
    [
      {
        step: 'exit_reason',
        outcome: 'no_balance',
        orderRef: 'order-1',
        sheet: 'cancelled_order',
      },
    ],
  ]);

  await setItem(exitReasonKey('order-0'), 'a reason of a later version');
  await rerender(prompt('order-2'));
  await screen.findByText(QUESTION);
  for (const answered of ['order-1', 'order-0']) {
    await rerender(prompt(answered));
    expect(screen.queryByText(QUESTION)).toBeNull();
    expect(screen.queryByText('Thank you.')).toBeNull();
  }
});

test('only what ended within three days is asked about', () => {
  const ended = '2026-03-01T00:00:00Z';
  const threeDays = 72 * 3_600_000;
  expect(asksExitReason(ended, Date.parse(ended) + threeDays - 1)).toBe(true);
  expect(asksExitReason(ended, Date.parse(ended) + threeDays)).toBe(false);
  expect(asksExitReason('once', 0)).toBe(false);
  expect(asksExitReason(null, 0)).toBe(false);
});
