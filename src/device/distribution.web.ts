import type { DistributionInfo } from './distribution';
import { deviceSwitch } from './sandboxBuild';

export function distributionInfo(): DistributionInfo | null {
  return deviceSwitch().distribution ?? null;
}
