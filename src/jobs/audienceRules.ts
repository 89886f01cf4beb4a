import type { IntentGate } from '@/core/api/jobsApi';

/** What is known of whether the viewer buys or sells. */
export type Viewer = {
  signedIn: boolean;
  /** The phone is in selling mode. */
  sellingMode: boolean;
  /** The server's word on it; none for guests, and until it has come. */
  gate: IntentGate | null;
  /** They said at sign-up that they came to sell. */
  signupIntentSell: boolean;
  isSeller: boolean;
};

/** Whom an empty list of projects speaks to. */
export function projectListAudience({
  signedIn,
  sellingMode,
  gate,
  signupIntentSell,
}: Omit<Viewer, 'isSeller'>): 'seller' | 'buyer' {
  if (!signedIn || sellingMode || signupIntentSell) return 'seller';
  return gate?.has_services || gate?.signup_intent_sell ? 'seller' : 'buyer';
}

/** Whether to tell that a service of one's own is the faster way to work. */
export function showFindWorkStrip({ signedIn, gate }: Pick<Viewer, 'signedIn' | 'gate'>): boolean {
  return !signedIn || gate?.has_services === false;
}

export function hasSellerSignal({
  gate,
  sellingMode,
  signupIntentSell,
  isSeller,
}: Omit<Viewer, 'signedIn'>): boolean {
  const serverSaysSo = gate?.has_services || gate?.signup_intent_sell;
  return serverSaysSo || sellingMode || signupIntentSell || isSeller;
}

/** Whether somebody who posts is asked if they hire or sell, and which answer stands first. */
export function resolvePurposeGate(viewer: Omit<Viewer, 'signedIn'>) {
  const sellFirst = hasSellerSignal(viewer);
  return { mandatory: sellFirst || viewer.gate?.mandatory === true, sellFirst };
}
