import { MIN_PAYMENT_IQD } from '@/checkout/checkoutMethods';
import type { Contract, Milestone } from '@/core/records/projects';
import { bidiIsolate, isAr, t } from '@/core/words';
import { formatIqd } from '@/ui/money';
import { milestoneBudget } from './contractRules';

/** Whether a new milestone can be paid out of the total as it is. */
export function canSplit(contract: Contract): boolean {
  const { unallocated, sources } = milestoneBudget(contract);
  return unallocated + Math.max(0, ...sources.map(({ amount }) => amount)) >= MIN_PAYMENT_IQD;
}

/** How a new milestone of this amount is paid out of a contract whose total stays as it is. */
export function splitFor(contract: Contract, amount: number, chosenId: string | null) {
  const { unallocated, sources } = milestoneBudget(contract);
  const shortfall = Math.max(0, amount - unallocated);
  const offered = sources.find(({ id }) => id === chosenId) ?? sources[0];
  const source: Milestone | null = (shortfall > 0 && offered) || null;
  const remaining = source ? source.amount - shortfall : 0;
  return { unallocated, sources, shortfall, source, remaining };
}

type Split = ReturnType<typeof splitFor>;

const money = (amount: number) => formatIqd(amount, isAr);

/** Why the contract's money does not allow it; null when it does. */
export function budgetError({ unallocated, shortfall, source, remaining }: Split): string | null {
  if (shortfall > 0 && !source) {
    return t(
      `المتبقّي غير الموزّع ${money(unallocated)} فقط، ولا توجد مرحلة لم تبدأ يمكن الاقتطاع منها.`,
      `Only ${money(unallocated)} is not yet assigned, and there is no unstarted milestone to take the rest from.`,
    );
  }
  if (!source || remaining === 0) return null;
  if (remaining < 0) {
    const available = money(unallocated + source.amount);
    return t(
      `المبلغ أكبر مما يتوفّر (${available}).`,
      `That is more than is available (${available}).`,
    );
  }
  if (remaining >= MIN_PAYMENT_IQD) return null;
  const minimum = money(MIN_PAYMENT_IQD);
  return t(
    `سيتبقّى في «${bidiIsolate(source.title)}» ${money(remaining)}، وهو أقل من الحد الأدنى للمرحلة (${minimum}).`,
    `That would leave "${source.title}" with ${money(remaining)}, below the ${minimum} minimum for a milestone.`,
  );
}

/** What becomes of the milestone that gives the rest. */
export function sourceNote(split: Split): string | null {
  const { source, shortfall, remaining } = split;
  if (!source || budgetError(split)) return null;
  const title = bidiIsolate(source.title);
  return remaining === 0
    ? t(
        `ستحلّ المرحلة الجديدة محلّ «${title}» بالكامل.`,
        `The new milestone replaces "${title}" entirely.`,
      )
    : t(
        `سيُقتطع ${money(shortfall)} من «${title}»، ويبقى فيها ${money(remaining)}.`,
        `${money(shortfall)} comes out of "${title}", which keeps ${money(remaining)}.`,
      );
}
