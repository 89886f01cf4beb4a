import type { IntentGate } from '@/core/api/jobsApi';
import {
  projectListAudience,
  resolvePurposeGate,
  showFindWorkStrip,
  type Viewer,
} from './audienceRules';

const gate = (flags: Partial<IntentGate> = {}): IntentGate => ({
  has_services: false,
  signup_intent_sell: false,
  mandatory: false,
  ...flags,
});

const BUYER: Viewer = {
  signedIn: true,
  sellingMode: false,
  gate: gate(),
  signupIntentSell: false,
  isSeller: false,
};

type Case = [
  who: string,
  viewer: Partial<Viewer>,
  audience: 'seller' | 'buyer',
  strip: boolean,
  purpose: { mandatory: boolean; sellFirst: boolean },
];
const ASKED = { mandatory: true, sellFirst: true };
const NOT_ASKED = { mandatory: false, sellFirst: false };

test.each<Case>([
  ['a guest', { signedIn: false, gate: null }, 'seller', true, NOT_ASKED],
  ['a buyer', {}, 'buyer', true, NOT_ASKED],
  ['somebody not known yet', { gate: null }, 'buyer', false, NOT_ASKED],
  ['a phone in selling mode', { gate: null, sellingMode: true }, 'seller', false, ASKED],
  ['who came to sell', { signupIntentSell: true }, 'seller', true, ASKED],
  ['who has services', { gate: gate({ has_services: true }) }, 'seller', false, ASKED],
  ['who told the server', { gate: gate({ signup_intent_sell: true }) }, 'seller', true, ASKED],
  ['a seller account without services', { isSeller: true }, 'buyer', true, ASKED],
  [
    'a buyer whom the server wants asked',
    { gate: gate({ mandatory: true }) },
    'buyer',
    true,
    { mandatory: true, sellFirst: false },
  ],
])('%s', (_who, known, audience, strip, purpose) => {
  const viewer = { ...BUYER, ...known };
  expect(projectListAudience(viewer)).toBe(audience);
  expect(showFindWorkStrip(viewer)).toBe(strip);
  expect(resolvePurposeGate(viewer)).toEqual(purpose);
});
