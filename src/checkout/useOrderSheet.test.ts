import { act, renderHook, waitFor } from '@testing-library/react-native';
import { AxiosError } from 'axios';
import { servicesApi } from '@/core/api/servicesApi';
import { useNavStore } from '@/core/navigation';
import { expectOutcome } from '@/core/reads/lateOutcome';
import type { Service, ServicePackage } from '@/core/records/services';
import { alert } from '@/device/alerts';
import { placeOrder } from './placeOrder';
import { type OrderSheetProps, useOrderSheet } from './useOrderSheet';

jest.mock('@/device/alerts', () => ({ alert: jest.fn() }));

const pkg = (id: string, price: number) =>
  ({ id, price, delivery_days: 7, tier: 'basic', name: id }) as ServicePackage;
const withPackages = (...packages: ServicePackage[]) =>
  ({ packages, addons: [] }) as never as Service;

const today = [pkg('small', 50_000), pkg('large', 90_000)] as const;

const sheetOf = (service: Service, more = {}) =>
  ({
    service,
    onClose: jest.fn(),
    pay: { ready: true, method: 'qi_card' },
    wallet: { ask: false },
    addonIds: new Set<string>(),
    ...more,
  }) as never as OrderSheetProps;

test.each([
  ['nothing changed', today, 'small', true],
  ['another one was put before it', [pkg('tiny', 50_000), ...today], 'small', true],
  ['it costs more now', [pkg('small', 55_000)], 'small', false],
  ['it takes longer now', [{ ...pkg('small', 50_000), delivery_days: 9 }], 'small', false],
  ['another one of the same price took its place', [pkg('tiny', 50_000)], 'tiny', false],
])('the service is read again behind the sheet: %s', async (_what, packages, chosen, confirmed) => {
  const { result, rerender } = await renderHook(useOrderSheet, {
    initialProps: sheetOf(withPackages(...today)),
  });
  await act(() => result.current.toggleConfirmed());
  expect(result.current.canOrder).toBe(true);
  await rerender(sheetOf(withPackages(...packages)));
  expect(result.current.quote.chosen?.id).toBe(chosen);
  expect(result.current.canOrder).toBe(confirmed);
});

test('a service that was taken down under the open sheet is named as the reason', async () => {
  const service = withPackages(...today);
  const gone = new AxiosError('404', undefined, undefined, undefined, {
    status: 404,
    headers: {},
    data: { detail: 'Not found' },
  } as never);
  const send = () => Promise.reject(gone);
  const { result } = await renderHook(useOrderSheet, {
    initialProps: sheetOf(service, { readNow: async () => service, pay: { ready: true, send } }),
  });
  await act(() => result.current.toggleConfirmed());
  await act(async () => result.current.order());
  const message = expect.stringContaining('This service is no longer offered');
  expect(alert).toHaveBeenCalledWith(expect.objectContaining({ message }));
});

test('an order that went out on a dying line shows by itself when the line is back', async () => {
  const service = { ...withPackages(...today), id: 's1' };
  const deal = { service_id: 's1', price_paid: 50_000, delivery_days: 7, addons: [] };
  const placed = { ...deal, id: 'o1', status: 'pending' } as never;
  jest.spyOn(servicesApi, 'listMyOrdersAsBuyer').mockResolvedValue([placed]);
  let tell = (_isDone: boolean) => {};
  const failure = new Error('No answer');
  expectOutcome(
    failure,
    new Promise((resolve) => {
      tell = resolve;
    }),
  );
  const sheet = sheetOf(service, {
    readNow: async () => service,
    pay: { ready: true, method: 'qi_card', send: () => Promise.reject(failure) },
  });
  const { result } = await renderHook(useOrderSheet, { initialProps: sheet });
  await act(() => result.current.toggleConfirmed());
  await act(async () => result.current.order());
  expect(sheet.onClose).not.toHaveBeenCalled();
  await act(async () => tell(true));
  await waitFor(() => expect(sheet.onClose).toHaveBeenCalledTimes(1));
  const { stacks, activeTab } = useNavStore.getState();
  expect(stacks[activeTab]).toMatchObject([{ kind: 'order_detail', id: 'o1' }]);
});

test('a new order goes straight to its page, however much the server tells of it', async () => {
  const page = { id: 'o1', payment_url: 'https://pay.example', service_id: 's1' } as never;
  jest.spyOn(servicesApi, 'placeOrder').mockResolvedValue(page);
  const quote = { chosen: today[0], addons: [] } as never;
  const order = { serviceId: 's1', quote, provider: 'qi_card', payLater: false } as const;
  expect(await placeOrder(order)).toMatchObject({ isFound: false });
});
