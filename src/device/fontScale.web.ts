import { deviceSwitch } from './sandboxBuild';

export function fontScale(): number {
  return deviceSwitch().fontScale ?? 1;
}

export function enlargedText(size: number, scale = fontScale()): number {
  return size * scale;
}

export const sizeDrawnIn = (points: number, asDrawn: (size: number) => number) =>
  points / asDrawn(1);
