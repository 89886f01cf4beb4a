/** Hosts the in-app payment page; nothing starts a payment in this version. */
export function GatewayCheckoutSheet() {
  return null;
}
