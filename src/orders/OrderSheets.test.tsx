import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { servicesApi } from '@/core/api/servicesApi';
import { startTestSandbox, type TestSandbox, until } from '@/core/api/testSandbox';
import { forgetSession } from '@/core/personalMemory';
import type { ServiceOrder } from '@/core/records/orders';
import { storableForms } from '@/shell/state/keptForms';
import { OrderSheets } from './OrderSheets';
import type { OrderActions } from './useOrderActions';
import type { OrderPage } from './useOrderPage';

const NOTE = 'اجعل الخط أعرض من فضلك';

let sandbox: TestSandbox;
beforeAll(async () => {
  sandbox = await startTestSandbox();
  await sandbox.reset();
  await sandbox.signIn('buyer@nuvel.test');
});
afterAll(async () => {
  await forgetSession();
  await sandbox.close();
});

test('a sent revision note is seen again on its page, and does not wait for the next delivery', async () => {
  const orders = await servicesApi.listMyOrdersAsBuyer();
  const order = orders.find(({ status }) => status === 'delivered')!;
  await sandbox.control('set', {
    path: `orders/${order.id}`,
    patch: { revisions_remaining: 1 },
  });
  const closeSheet = jest.fn();
  const page = (now: ServiceOrder, sheet: OrderActions['sheet']) => (
    <OrderSheets
      order={now}
      side="buying"
      page={{ main: null } as OrderPage}
      actions={{ sheet, closeSheet } as unknown as OrderActions}
      counterpartyName="Ali"
    />
  );
  const field = () => screen.getByLabelText('What should the seller change?');

  const { rerender } = await render(page(order, 'revision'));
  await fireEvent.changeText(field(), NOTE);
  expect(storableForms()).toHaveLength(1);
  await fireEvent.press(screen.getByRole('button', { name: 'Send revision request' }));
  await until(async () => {
    await act(async () => {});
    return closeSheet.mock.calls.length > 0;
  });
  expect(storableForms()).toEqual([]);

  await rerender(page(order, null));
  await rerender(page(order, 'revision'));
  expect(field().props.value).toBe(NOTE);
  await rerender(page(order, null));
  await rerender(page({ ...order, delivered_at: new Date().toISOString() }, 'revision'));
  expect(field().props.value).toBe('');
});
