import type { Job } from '@/core/records/projects';
import { formatCount, t } from '@/core/words';

const ARABIC_LABELS: Record<string, string> = {
  'Programming & Tech': 'البرمجة والتقنية',
  'Design & Creative': 'التصميم والإبداع',
  'Writing & Translation': 'الكتابة والترجمة',
  'Digital Marketing': 'التسويق الرقمي',
  'Video & Animation': 'الفيديو والرسوم المتحركة',
  'Video & Editing': 'الفيديو والمونتاج',
  Photography: 'التصوير الفوتوغرافي',
  Audio: 'الصوت',
  'Podcasts & audiobooks': 'البودكاست والكتب الصوتية',
  Business: 'الأعمال',
  'Finance & Accounting': 'المالية والمحاسبة',
  'Engineering & Architecture': 'الهندسة والعمارة',
  'Education & Training': 'التعليم والتدريب',
  Data: 'البيانات',
  Consulting: 'الاستشارات',
  'AI Services': 'خدمات الذكاء الاصطناعي',
};

/** Projects name their category in English; here it gets the interface's language. */
export function jobCategoryLabel(englishName: string, arabic: boolean): string {
  const name = englishName === 'Audio & Music' ? 'Audio' : englishName;
  return arabic && Object.hasOwn(ARABIC_LABELS, name) ? (ARABIC_LABELS[name] ?? name) : name;
}

type JobBudget = Partial<Pick<Job, 'fixed_price' | 'budget_min' | 'budget_max'>>;

export function formatJobBudget({ fixed_price, budget_min, budget_max }: JobBudget): string {
  const currency = t('د.ع', 'IQD');
  if (fixed_price != null) return `${formatCount(fixed_price)} ${currency}`;
  if (budget_min != null && budget_max != null)
    return `${formatCount(budget_min)} – ${formatCount(budget_max)} ${currency}`;
  if (budget_min != null) return `${t('من', 'From')} ${formatCount(budget_min)} ${currency}`;
  if (budget_max != null) return `${t('حتى', 'Up to')} ${formatCount(budget_max)} ${currency}`;
  return t('الميزانية عند الطلب', 'Budget on request');
}
