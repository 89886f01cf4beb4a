import { act, renderHook } from '@testing-library/react-native';
import type { Service, ServicePackage } from '@/core/records/services';
import { type OrderSheetProps, useOrderSheet } from './useOrderSheet';

const pkg = (id: string, price: number) =>
  ({ id, price, delivery_days: 7, tier: 'basic', name: id }) as ServicePackage;
const withPackages = (...packages: ServicePackage[]) =>
  ({ packages, addons: [] }) as never as Service;

const today = [pkg('small', 50_000), pkg('large', 90_000)] as const;

test.each([
  ['nothing changed', today, 'small', true],
  ['another one was put before it', [pkg('tiny', 50_000), ...today], 'small', true],
  ['it costs more now', [pkg('small', 55_000)], 'small', false],
  ['it takes longer now', [{ ...pkg('small', 50_000), delivery_days: 9 }], 'small', false],
  ['another one of the same price took its place', [pkg('tiny', 50_000)], 'tiny', false],
])('the service is read again behind the sheet: %s', async (_what, packages, chosen, confirmed) => {
  const props = (service: Service) =>
    ({
      service,
      onClose: jest.fn(),
      pay: { ready: true, method: 'qi_card' },
      wallet: { ask: false },
      addonIds: new Set<string>(),
    }) as never as OrderSheetProps;
  const { result, rerender } = await renderHook(useOrderSheet, {
    initialProps: props(withPackages(...today)),
  });
  await act(() => result.current.toggleConfirmed());
  expect(result.current.canOrder).toBe(true);
  await rerender(props(withPackages(...packages)));
  expect(result.current.quote.chosen?.id).toBe(chosen);
  expect(result.current.canOrder).toBe(confirmed);
});
