import type { FastifyInstance } from 'fastify';
import { settings } from './system';
import type { World } from './world';

/** The methods that are open for payment; `settings/checkout` changes them. */
const CHECKOUT = {
  qi_card: true,
  zain_cash: true,
  switch: true,
  fib: false,
  checkout_in_app: true,
  qi_card_sdk: false,
};

export function register(app: FastifyInstance, world: World): void {
  app.get('/payments/checkout-capabilities', () => {
    const { id: _id, ...changes } = settings(world).get('checkout') ?? {};
    return { ...CHECKOUT, ...changes };
  });
}
