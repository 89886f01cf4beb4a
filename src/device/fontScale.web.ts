import { deviceSwitch } from './sandboxBuild';

export function fontScale(): number {
  return deviceSwitch().fontScale ?? 1;
}

export function enlargedText(size: number, scale = fontScale()): number {
  return size * scale;
}
