import { deviceSwitch } from './sandboxBuild';
import type { ShareContent } from './share';
import { showShareSheet } from './shareSheet';

export async function share(content: ShareContent): Promise<void> {
  if (deviceSwitch().share === 'fail') throw new Error('The share sheet did not open');
  await showShareSheet(content);
}
