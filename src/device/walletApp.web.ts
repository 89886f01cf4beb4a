import { choose } from './browserDialog';
import { isRtl } from './direction';
import { deviceSwitch } from './sandboxBuild';
import type { SuperQiPayRequest, SuperQiPayResult, WalletApp } from './walletApp';

/** The wallet pays at its own company, which tells the marketplace. */
const tellCompany = (request: SuperQiPayRequest, ending: 'paid' | 'no_balance' | 'cancelled') =>
  fetch(`${request.baseUrl}/payment/${request.paymentId}?ending=${ending}`, {
    method: 'POST',
    mode: 'no-cors',
  });

export function walletApp(): WalletApp | null {
  if (!deviceSwitch().walletApp) return null;
  return {
    async payWithSuperQi(request) {
      const ending = await choose<SuperQiPayResult | 'broken'>({
        title: isRtl ? 'محفظة سوبر كي' : 'SuperQi wallet',
        text: `${request.amount} ${request.currency}`,
        choices: [
          { label: isRtl ? 'ادفع' : 'Pay', value: { status: 'success' } },
          {
            label: isRtl ? 'فشل الدفع' : 'The payment fails',
            value: { status: 'failed', message: isRtl ? 'الرصيد غير كافٍ' : 'Insufficient balance' },
          },
          { label: isRtl ? 'المحفظة لا تعمل' : 'The wallet does not start', value: 'broken' },
        ],
        closeLabel: isRtl ? 'إغلاق دون دفع' : 'Close without paying',
      });
      if (ending === 'broken') throw new Error('The wallet did not start');
      const result = ending ?? { status: 'closed' };
      const isPaid = result.status === 'success';
      await tellCompany(request, isPaid ? 'paid' : ending ? 'no_balance' : 'cancelled');
      return result;
    },
  };
}
