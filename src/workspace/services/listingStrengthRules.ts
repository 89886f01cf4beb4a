export type StrengthTone = 'success' | 'warning' | 'danger';

/** A whole percentage, whatever came as the score. */
export function clampScore(score: unknown): number {
  if (typeof score !== 'number' || !Number.isFinite(score)) return 0;
  return Math.min(100, Math.max(0, Math.round(score)));
}

export function strengthTone(score: number): StrengthTone {
  if (score >= 80) return 'success';
  return score >= 40 ? 'warning' : 'danger';
}
