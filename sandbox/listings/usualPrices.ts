/** What services and projects of a category usually cost, from those that are there. */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { PriceGuide, PriceHint } from '@/core/api/servicesApi';
import { isLive, minPrice } from '../catalogue';
import { optional, read, text } from '../fields';
import { jobs, type ServiceRow, services } from '../marketplace';
import { mustBeSignedIn, type World } from '../world';

/** Fewer say nothing about a category; then the whole market speaks. */
const ENOUGH = 5;
const PRICE_STEP_IQD = 1000;
/**
 * Handed to the client with the hint; the typical prices don't depend on these two factors.
 */
const LOW_FACTOR = 0.3;
const HIGH_FACTOR = 3;

/** The price below which that share of them lies. */
function quantile(sorted: number[], share: number): number {
  // Takes the nearest price and doesn't interpolate. Of five prices, 0.25 picks index 1; of six,
  // 0.5 gives 2.5 and picks index 3, the upper of the middle two.
  const price = sorted[Math.round((sorted.length - 1) * share)] ?? 0;
  // Rounds to the nearest step: 12,400 becomes 12,000 and 12,500 becomes 13,000.
  return Math.round(price / PRICE_STEP_IQD) * PRICE_STEP_IQD;
}

/**
 * `quantile` relies on this ascending order. The comparison is needed because a plain sort would
 * order numbers as text, and the filter's new array keeps the caller's own untouched.
 */
const known = (prices: (number | null | undefined)[]) =>
  prices.filter((one) => typeof one === 'number').sort((a, b) => a - b);

/**
 * Both lists must come from `known`. Four prices in a category give way to the market, which is
 * used however few it has.
 */
function hintFrom(category: number[], market: number[]): PriceHint {
  const isCategory = category.length >= ENOUGH;
  const prices = isCategory ? category : market;
  if (prices.length === 0) return { available: false };
  return {
    available: true,
    typical_price: quantile(prices, 0.5),
    typical_low: quantile(prices, 0.25),
    typical_high: quantile(prices, 0.75),
    scope: isCategory ? 'category' : 'platform',
    low_factor: LOW_FACTOR,
    high_factor: HIGH_FACTOR,
  };
}

/** Live services of the asked category, or part of one, beside those of the whole market. */
function servicesAsked(world: World, request: FastifyRequest) {
  mustBeSignedIn(request);
  const asked = read(
    request.query,
    { category_id: text({ min: 1 }), subcategory_id: optional(text()) },
    'query',
  );
  const market = services(world).filter((one) => isLive(world, one));
  // Without a subcategory, or with an empty one, the whole category counts.
  const category = market.filter(
    (one) =>
      one.category_id === asked.category_id &&
      (!asked.subcategory_id || one.subcategory_id === asked.subcategory_id),
  );
  return { category, market };
}

export function usualBudget(world: World, category: string): PriceHint {
  const published = jobs(world).filter((one) => one.published_at !== null);
  // One figure stands for each job: the fixed price, else the upper end of its budget, else the
  // lower. A job with none of them drops out in `known`.
  const budgets = (rows: typeof published) =>
    known(rows.map((one) => one.fixed_price ?? one.budget_max ?? one.budget_min));
  return hintFrom(
    budgets(published.filter((one) => one.category === category)),
    budgets(published),
  );
}

export function register(app: FastifyInstance, world: World): void {
  app.get('/services/price-hint', (request): PriceHint => {
    const { category, market } = servicesAsked(world, request);
    return hintFrom(known(category.map(minPrice)), known(market.map(minPrice)));
  });

  app.get('/services/price-guide', (request): PriceGuide => {
    const { category, market } = servicesAsked(world, request);
    const guide: PriceGuide = {};
    // Each tier is weighed by itself: with five basic prices and two premium ones in a category,
    // basic comes from the category and premium from the whole market.
    for (const tier of ['basic', 'standard', 'premium']) {
      // A listing without this tier gives `undefined`, which `known` drops.
      const pricesIn = (listings: ServiceRow[]) =>
        known(listings.map((one) => one.packages.find((sold) => sold.tier === tier)?.price));
      const { typical_low: low, typical_high: high } = hintFrom(
        pricesIn(category),
        pricesIn(market),
      );
      // A tier that nobody sells is left out of the guide. Comparing with `undefined` keeps a low
      // of 0, which rounding can produce.
      if (low !== undefined && high !== undefined) guide[tier] = { low, high };
    }
    return guide;
  });

  app.get('/jobs/budget-hint', (request) => {
    mustBeSignedIn(request);
    return usualBudget(
      world,
      read(request.query, { category: text({ min: 1 }) }, 'query').category,
    );
  });
}
