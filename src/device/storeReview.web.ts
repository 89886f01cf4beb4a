import { choose } from './browserDialog';
import { isRtl } from './direction';
import { deviceSwitch } from './sandboxBuild';

export async function storeReviewAvailable(): Promise<boolean> {
  return deviceSwitch().storeReview === true;
}

export async function requestStoreReview(): Promise<boolean> {
  if (!(await storeReviewAvailable())) return false;
  const answer = await choose({
    title: isRtl ? 'ما تقييمك لنوفيل؟' : 'How do you rate Nuvel?',
    text: isRtl ? 'يظهر تقييمك في متجر التطبيقات.' : 'Your rating is shown in the app store.',
    choices: [
      { label: isRtl ? 'خمس نجوم' : 'Five stars', value: 'rated' },
      { label: isRtl ? 'خطأ في المتجر' : 'The store fails', value: 'failed' },
    ],
    closeLabel: isRtl ? 'ليس الآن' : 'Not now',
  });
  if (answer === 'failed') throw new Error('The store did not show its prompt');
  return true;
}
