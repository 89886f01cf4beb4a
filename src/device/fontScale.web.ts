import { deviceSwitch } from './sandboxBuild';

export function fontScale(): number {
  return deviceSwitch().fontScale ?? 1;
}
