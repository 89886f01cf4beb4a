import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { CustomOffer } from '@/core/records/messages';
import { CustomOfferCard } from './CustomOfferCard';

const NOW = Date.parse('2026-03-08T10:00:30Z');
const OFFER: CustomOffer = {
  type: 'offer',
  status: 'pending',
  service_id: 's1',
  price_iqd: 150_000,
  delivery_days: 1,
  description: 'A logo',
};
const actions = {
  onSendAgain: () => {},
  onAccept: () => {},
  onDecline: () => {},
  onWithdraw: () => {},
  onViewOrder: () => {},
};
const ORDER = { status: 'accepted', order_id: 'o1' } as const;

const names = () => screen.queryAllByRole('button').map((one) => one.props.accessibilityLabel);

beforeEach(() => jest.useFakeTimers({ now: NOW }));
afterEach(() => jest.useRealTimers());

test.each<[changes: object, pill: string, buyer: string[], seller: string[]]>([
  [{}, 'Waiting for the buyer', ['Decline offer', 'Accept the offer and pay'], ['Withdraw offer']],
  [{ ...ORDER, order_status: 'pending' }, 'Awaiting payment', ['Complete payment'], ['View order']],
  [{ ...ORDER, order_status: 'delivered' }, 'Accepted', ['View order'], ['View order']],
  [{ ...ORDER, order_status: 'cancelled' }, 'Cancelled', ['View order'], ['View order']],
  [{ status: 'accepted' }, 'Accepted', [], []],
  [{ status: 'declined' }, 'Declined', [], []],
  [{ expires_at: '2026-03-08T10:00:00Z' }, 'Expired', [], ['Send again']],
  [{ status: 'frozen' }, 'Offer', [], []],
])('an offer with %j', async (changes, pill, buyer, seller) => {
  const payload = { ...OFFER, ...changes };
  const view = await render(<CustomOfferCard payload={payload} isOwn={false} {...actions} />);
  expect(screen.getByText(pill)).toBeVisible();
  expect(names()).toEqual(buyer);
  await view.rerender(<CustomOfferCard payload={payload} isOwn {...actions} />);
  expect(names()).toEqual(seller);
  await view.rerender(<CustomOfferCard payload={payload} isOwn={false} />);
  expect(names()).toEqual([]);
});

test('an offer whose time runs out on the screen can no longer be accepted', async () => {
  const payload = { ...OFFER, expires_at: '2026-03-08T10:00:45Z' };
  await render(<CustomOfferCard payload={payload} isOwn={false} {...actions} />);
  expect(screen.getByText('Expires in 1 minute')).toBeVisible();
  await act(() => jest.advanceTimersByTimeAsync(15_000));
  expect(screen.getByText('Expired')).toBeVisible();
  expect(names()).toEqual([]);
});

test('a long description is read whole after a press', async () => {
  await render(<CustomOfferCard payload={OFFER} isOwn />);
  const words = screen.getByText('A logo');
  expect(words.props.numberOfLines).toBe(4);
  await fireEvent.press(words);
  expect(screen.getByText('A logo').props.numberOfLines).toBeUndefined();
});
