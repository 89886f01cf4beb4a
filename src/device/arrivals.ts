import { requireNativeModule } from 'expo';

type Arrivals = {
  takeLink(): string | null;
  takeTap(): boolean;
};

/**
 * What brought the app to the front and was not opened yet, handed out once. The toolkit and the push
 * client name it again whenever the phone builds the screen anew.
 */
export function arrivals(): Arrivals {
  return requireNativeModule<Arrivals>('NuvelArrivals');
}
