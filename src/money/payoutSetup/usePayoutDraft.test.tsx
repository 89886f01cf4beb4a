import { act, renderHook } from '@testing-library/react-native';
import { forgetUnsentWork } from '@/core/personalMemory';
import type { PayoutAccount } from '@/core/records/money';
import { usePayoutDraft } from './usePayoutDraft';

const saved: PayoutAccount = {
  id: 'a',
  provider: 'qi_card',
  status: 'verified',
  qi_card_phone: '+9647701234567',
  qi_card_payout_target: 'superqi_wallet',
  holder_relationship: 'self',
};
type Known = { account: PayoutAccount | null | undefined };
const open = (account: Known['account']) =>
  renderHook(({ account: now }: Known) => usePayoutDraft('qi_card', now), {
    initialProps: { account },
  });

beforeEach(() => forgetUnsentWork());

test('saved values take the place of what was typed before they were known, and of nothing later', async () => {
  const { result, rerender } = await open(undefined);
  const early = {
    qiCardPhone: '0780',
    qiCardHolderName: 'سارة',
    holderRelationship: 'parent',
  } as const;
  await act(() => result.current.type(early));
  await rerender({ account: saved });
  expect(result.current).toMatchObject({
    draft: {
      qiCardPhone: saved.qi_card_phone,
      qiCardHolderName: 'سارة',
      holderRelationship: '',
    },
    isUnsaved: true,
  });
  await act(() => result.current.type({ qiCardHolderName: 'سارة كريم' }));
  await rerender({ account: { ...saved, qi_card_holder_name: 'علي' } });
  expect(result.current.draft.qiCardHolderName).toBe('سارة كريم');
});

test('an untouched form follows the account, so that nobody is offered the way back', async () => {
  const { result, rerender } = await open(saved);
  await rerender({ account: { ...saved, qi_card_phone: '+9647801112222' } });
  expect(result.current).toMatchObject({
    draft: { qiCardPhone: '+9647801112222' },
    isUnsaved: false,
  });
});

test('a number that is to replace the saved one waits for the way back', async () => {
  const first = await open(saved);
  await act(() => first.result.current.askForPhone());
  expect(first.result.current).toMatchObject({ replacingPhone: true, isUnsaved: false });
  await act(() => first.result.current.type({ newPhone: '0780111' }));
  await first.unmount();

  const { result } = await open(saved);
  expect(result.current).toMatchObject({
    draft: { newPhone: '0780111' },
    replacingPhone: true,
    isUnsaved: true,
  });
  await act(() => result.current.keepPhone());
  expect(result.current).toMatchObject({ replacingPhone: false, isUnsaved: false });
});

test('what was saved counts as saved, though the accounts could not be loaded since', async () => {
  const { result } = await open(null);
  await act(() => result.current.type({ qiCardPhone: '0770', holderRelationship: 'self' }));
  await act(() => result.current.noteSaved());
  expect(result.current).toMatchObject({ draft: { qiCardPhone: '0770' }, isUnsaved: false });
});
