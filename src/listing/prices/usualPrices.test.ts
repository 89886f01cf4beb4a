import { act, renderHook } from '@testing-library/react-native';
import { type PriceHint, servicesApi } from '@/core/api/servicesApi';
import { useServicePriceHint } from './usualPrices';

const ask = jest.spyOn(servicesApi, 'priceHint');
const open = (category: string | null) =>
  renderHook(({ id }: { id: string | null }) => useServicePriceHint(id, null), {
    initialProps: { id: category },
  });
const hint = (typical_price: number): PriceHint => ({ available: true, typical_price });

beforeEach(() => ask.mockReset());

test('a category is asked about once, however many screens show it', async () => {
  ask.mockResolvedValue(hint(1));
  const [one, other] = [await open('once'), await open('once')];
  await act(async () => {});
  expect([one.result.current, other.result.current]).toEqual([hint(1), hint(1)]);
  await one.rerender({ id: null });
  expect(one.result.current).toBeNull();
  expect(ask).toHaveBeenCalledTimes(1);
});

test('a late answer about another category counts for nothing', async () => {
  const answers: Record<string, (hint: PriceHint) => void> = {};
  ask.mockImplementation((id) => new Promise((resolve) => (answers[id] = resolve)));
  const { result, rerender } = await open('slow');
  await rerender({ id: 'quick' });
  await act(async () => answers.quick?.(hint(2)));
  await act(async () => answers.slow?.(hint(1)));
  expect(result.current).toEqual(hint(2));
});

test('what failed is asked again by the next screen', async () => {
  ask.mockRejectedValueOnce(new Error('no line')).mockResolvedValueOnce(hint(3));
  const first = await open('later');
  await act(async () => {});
  expect(first.result.current).toBeNull();
  const second = await open('later');
  await act(async () => {});
  expect(second.result.current).toEqual(hint(3));
});
