import { type PaidProvider, paymentsApi } from '@/core/api/paymentsApi';
import type { ServerRead } from '@/core/reads/serverRead';
import type { PayoutAccount } from '@/core/records/money';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { useSilentAction } from '@/ui/useAction';
import { loadPayoutAccounts } from './payoutAccountsRead';
import { buildPayoutPayload, holdsPayload } from './payoutBodies';
import type { payoutEditorState } from './payoutEditorRules';
import { accountOf } from './payoutForm';
import { linkSentNotice, providerLabel } from './payoutSetupTexts';
import type { usePayoutDraft } from './usePayoutDraft';

type PayoutSaving = {
  accounts: ServerRead<PayoutAccount[]>;
  provider: PaidProvider;
  account: PayoutAccount | null;
  editor: ReturnType<typeof payoutEditorState>;
  own: ReturnType<typeof usePayoutDraft>;
  /** `awaitsLink`: it is true until the mailed link has been pressed. */
  setNotice: (notice: string | null, awaitsLink?: boolean) => void;
};

/** Null when they could not be loaded: what was sent is done all the same. */
const accountsNow = () => loadPayoutAccounts().catch(() => null);

/** Sends what was typed: at once, or as a change that waits for the link in a mail. */
export function usePayoutSaving({
  accounts,
  provider,
  account,
  editor: { form, change },
  own,
  setNotice,
}: PayoutSaving) {
  const { busy, error, setError, run } = useSilentAction();
  const email = useAuthStore((state) => state.user?.email ?? '');

  async function saveAccount(): Promise<void> {
    const payload = buildPayoutPayload(provider, form);
    const fresh = await accounts.write(
      async () => {
        await paymentsApi.setupAccount(payload);
        return accountsNow();
      },
      {
        show: (held, now) => now ?? held,
        isDone: (now) => holdsPayload(accountOf(now, provider) ?? undefined, payload),
      },
    );
    if (fresh === null) own.noteSaved();
    else own.discard();
    if (fresh === null) accounts.reload();
    setNotice(
      t(`تم حفظ حساب ${providerLabel(provider)}`, `${providerLabel(provider)} account saved`),
    );
  }

  async function askForChange(wanted: NonNullable<typeof change>): Promise<void> {
    const before = account?.pending_change?.expires_at;
    const answer = await accounts.write(
      async () => {
        const { sent_to } = await paymentsApi.requestPayoutChange(wanted);
        return { sent_to, now: await accountsNow() };
      },
      {
        show: (held, done) => done?.now ?? held,
        isDone: (now) => {
          const pending = accountOf(now, provider)?.pending_change;
          return pending != null && pending.expires_at !== before;
        },
      },
    );
    own.discard();
    if (answer?.now === null) accounts.reload();
    setNotice(linkSentNotice(answer?.sent_to ?? email), true);
  }

  return {
    busy,
    error,
    setError,
    save: () =>
      run(async () => {
        setNotice(null);
        await (change ? askForChange(change) : saveAccount());
      }),
  };
}
