import { BackHandler } from 'react-native';
import { type BackRank, createBackStack } from './backStack';

export type { BackRank } from './backStack';

const stack = createBackStack();
let listening = false;

/** Asks the handler when the user goes back; gives the remover. */
export function onBack(rank: BackRank, handler: () => boolean): () => void {
  if (!listening) {
    listening = true;
    BackHandler.addEventListener('hardwareBackPress', stack.press);
  }
  return stack.add(rank, handler);
}
