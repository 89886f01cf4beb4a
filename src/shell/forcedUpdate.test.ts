import { forgetSetup, keepSetup } from '@/account/twoFactorSetup';
import { closeGatewayCheckout, openGatewayCheckout } from '@/checkout/gatewayCheckout';
import { applyForcedUpdateAfterAbsence, noteForcedUpdateReady } from './forcedUpdate';

const LONG_MS = 600_000;

test('new code that must be taken starts once, after a long absence, even when that fails', () => {
  const reload = jest.fn(() => {
    throw new Error('No restart');
  });
  const comeBackAfter = (ms: number) => applyForcedUpdateAfterAbsence(ms, reload);
  noteForcedUpdateReady({ forced: false });
  comeBackAfter(LONG_MS);
  noteForcedUpdateReady({ forced: true });
  noteForcedUpdateReady({});
  comeBackAfter(LONG_MS - 1);
  expect(reload).not.toHaveBeenCalled();
  comeBackAfter(LONG_MS);
  comeBackAfter(LONG_MS);
  expect(reload).toHaveBeenCalledTimes(1);
});

test.each([
  [
    'a payment page is open',
    () =>
      openGatewayCheckout({ paidId: 'o1' }, async () => ({
        url: 'https://pay.example/1' as never,
      })),
    closeGatewayCheckout,
  ],
  [
    'recovery codes are shown, which nobody tells again',
    () => keepSetup({ phase: 'recovery_codes', codes: ['ABCDE-FGHIJ'] }),
    forgetSetup,
  ],
])('it waits while %s', async (_what, begin, end) => {
  const reload = jest.fn();
  noteForcedUpdateReady({ forced: true });
  await begin();
  applyForcedUpdateAfterAbsence(LONG_MS, reload);
  expect(reload).not.toHaveBeenCalled();
  end();
  applyForcedUpdateAfterAbsence(LONG_MS, reload);
  expect(reload).toHaveBeenCalledTimes(1);
});
