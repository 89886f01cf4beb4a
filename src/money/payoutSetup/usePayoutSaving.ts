import { useRef } from 'react';
import { type PaidProvider, type PayoutChangePayload, paymentsApi } from '@/core/api/paymentsApi';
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
  /** `awaitsLink`: the notice holds until the mailed link has been pressed. */
  setNotice: (notice: string | null, awaitsLink?: boolean) => void;
};

/** `now`: the accounts after it, null when they could not be loaded. */
type Saved = { sent_to?: string; now: PayoutAccount[] | null };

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
  const { busy, error, setError, run } = useSilentAction({
    key: `payout-saving:${provider}`,
    form: own.draft,
    settle() {},
  });
  const email = useAuthStore((state) => state.user?.email ?? '');
  /** The change that was sent last. */
  const asked = useRef('');

  function saveAccount(): Promise<Saved | undefined> {
    const payload = buildPayoutPayload(provider, form);
    return accounts.write(
      async () => {
        await paymentsApi.setupAccount(payload);
        return { now: await accountsNow() };
      },
      {
        show: (held, saved) => saved?.now ?? held,
        isDone: (now) => holdsPayload(accountOf(now, provider) ?? undefined, payload),
      },
    );
  }

  function askForChange(wanted: PayoutChangePayload): Promise<Saved | undefined> {
    let before = account?.pending_change?.expires_at;
    const words = JSON.stringify(wanted);
    return accounts.write(
      async () => {
        asked.current = words;
        const { sent_to } = await paymentsApi.requestPayoutChange(wanted);
        return { sent_to, now: await accountsNow() };
      },
      {
        show: (held, saved) => saved?.now ?? held,
        isDone: (now) => {
          const pending = accountOf(now, provider)?.pending_change?.expires_at;
          if (asked.current === words) return pending !== undefined && pending !== before;
          // Not sent yet: what waits there is an earlier try, with a number that was corrected since.
          before = pending;
          return false;
        },
      },
    );
  }

  return {
    busy,
    error,
    setError,
    async save(): Promise<void> {
      setNotice(null);
      let saved: Saved | undefined;
      const isDone = await run(async () => {
        saved = await (change ? askForChange(change) : saveAccount());
      });
      if (!isDone) return;
      setError(null);
      const isLoaded = saved?.now !== null;
      if (isLoaded || change) own.discard();
      else own.noteSaved();
      if (!isLoaded) accounts.reload();
      if (change) setNotice(linkSentNotice(saved?.sent_to ?? email), true);
      else setNotice(savedNotice(provider));
    },
  };
}

const savedNotice = (provider: PaidProvider) =>
  t(`تم حفظ حساب ${providerLabel(provider)}`, `${providerLabel(provider)} account saved`);
