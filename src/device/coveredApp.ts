/** Browser only. True while a stand-in for another app of the phone, such as its settings, shows. */
export let appCovered = false;

export function coverApp(covered: boolean): void {
  appCovered = covered;
  document.dispatchEvent(new Event('visibilitychange'));
}
