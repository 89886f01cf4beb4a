import { requireOptionalNativeModule } from 'expo';

type SystemBarsModule = { setNavigationBarStyle(dark: boolean): void };

/** Icons of the phone's own navigation bar: light ones on a dark app, dark ones on a light app. */
export function setNavigationBarStyle(dark: boolean): void {
  try {
    requireOptionalNativeModule<SystemBarsModule>('NuvelSystemBars')?.setNavigationBarStyle(dark);
  } catch {
    // The phone then keeps its own style.
  }
}
