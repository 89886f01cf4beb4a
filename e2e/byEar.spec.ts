// Who can't see the app acts only on what is said: no picture shows a fault there.
import { expect, test } from './app';

test('an order is paid for by ear', async ({ openByEar, workerSandbox }) => {
  const as = 'buyer@nuvel.test';
  const link = 'nuvel://services/arabic-logo-identity';
  const { reader } = await openByEar({ language: 'ar', as, link });
  await reader.press('اطلب الآن');
  await reader.hears('تقديم طلب');
  await reader.press('زين كاش, radio button');
  expect(reader.place).toBe('زين كاش, radio button, checked');
  await reader.press('هذه هي الخدمة التي أحتاجها');
  await reader.press('ادفع ٦٠٬٠٠٠ د.ع عبر زين كاش');

  await reader.hears('إغلاق الدفع');
  await reader.press('موقع غريب');
  await reader.hears('تأكّد أنك في صفحة الدفع الصحيحة');
  await reader.press('العودة إلى صفحة الدفع');
  await reader.press('إغلاق الدفع');
  await reader.hears('مغادرة الدفع؟');
  await reader.press('البقاء');
  await reader.press('ادفع ٦٠٬٠٠٠ د.ع');

  await reader.hears('تم تأكيد الطلب');
  await reader.press('أجب عن أسئلة البائع');
  await reader.hears('تصميم شعار عربي');
  const [order] = await workerSandbox.act<{ status: string }[]>(
    as,
    'GET',
    '/services/orders/buying',
  );
  expect(order?.status).toBe('pending_requirements');
});
