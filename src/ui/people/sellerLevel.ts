import { t } from '@/core/words';

const LEVELS = new Map([
  ['new_seller', t('بائع', 'Seller')],
  ['level_1', t('المستوى الأول', 'Level 1')],
  ['level_2', t('المستوى الثاني', 'Level 2')],
  ['top_rated', t('بائع ممتاز', 'Top rated')],
]);

export function formatSellerLevel(level: string): string {
  return LEVELS.get(level) ?? level;
}
