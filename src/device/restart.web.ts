import { deviceSwitch } from './sandboxBuild';

export async function restartApp(): Promise<void> {
  const state = deviceSwitch().restart;
  if (state === 'refuse') throw new Error('The restart was refused');
  if (state === 'nothing') return;
  location.reload();
}
