import { useEffect, useState } from 'react';
import { jobsApi } from '@/core/api/jobsApi';
import { type PriceGuide, type PriceHint, servicesApi } from '@/core/api/servicesApi';

/** Everybody's, and slow to change: asked once in a run, whoever is signed in. */
const answers = new Map<string, Promise<unknown>>();

/** One request for all who ask; a failed one is forgotten and gives null. */
function askOnce<T>(key: string, ask: () => Promise<T>): Promise<T | null> {
  const known = answers.get(key) as Promise<T | null> | undefined;
  if (known) return known;
  const asked = ask().catch(() => {
    answers.delete(key);
    return null;
  });
  answers.set(key, asked);
  return asked;
}

/** Null without a key, and until the first answer; then the last one stays until the next is there. */
function useAnswer<T>(key: string | null, ask: () => Promise<T>): T | null {
  const [answer, setAnswer] = useState<T | null>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: all that is asked stands in the key
  useEffect(() => {
    if (key === null) return;
    let isWanted = true;
    void askOnce(key, ask).then((value) => isWanted && setAnswer(value));
    return () => {
      isWanted = false;
    };
  }, [key]);
  return key === null ? null : answer;
}

type Id = string | null | undefined;

export const useServicePriceHint = (categoryId: Id, subcategoryId: Id): PriceHint | null =>
  useAnswer(categoryId ? `services:${categoryId}:${subcategoryId ?? ''}` : null, () =>
    servicesApi.priceHint(categoryId!, subcategoryId ?? undefined),
  );

export const useServicePriceGuide = (categoryId: Id, subcategoryId: Id): PriceGuide | null =>
  useAnswer(categoryId ? `packages:${categoryId}:${subcategoryId ?? ''}` : null, () =>
    servicesApi.priceGuide(categoryId!, subcategoryId ?? undefined),
  );

/** The category by its English name, as projects have it. */
export const useJobBudgetHint = (category: Id): PriceHint | null =>
  useAnswer(category ? `projects:${category}` : null, () => jobsApi.budgetHint(category!));
