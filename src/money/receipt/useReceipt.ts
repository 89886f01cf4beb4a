import { useState } from 'react';
import { getApiError } from '@/core/api/errors';
import { paymentsApi } from '@/core/api/paymentsApi';
import { useServerRead } from '@/core/reads/serverRead';
import type { Receipt } from '@/core/records/money';
import { t } from '@/core/words';

export function useReceipt(id: string) {
  const [why, setWhy] = useState('');
  const { value, error, reload } = useServerRead<Receipt>(`receipt:${id}`, {
    ask: async () => {
      try {
        return await paymentsApi.getReceipt(id);
      } catch (failure) {
        setWhy(getApiError(failure, NOT_LOADED));
        throw failure;
      }
    },
  });
  return { receipt: value, error: error === null ? null : why || error, reload };
}

const NOT_LOADED = t('تعذّر تحميل الإيصال.', 'Could not load the receipt.');
