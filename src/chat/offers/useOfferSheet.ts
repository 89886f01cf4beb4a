import { useEffect, useState } from 'react';
import type { CustomOfferDraft } from '@/core/api/messagesApi';
import { servicesApi } from '@/core/api/servicesApi';
import { openOn } from '@/core/openScreen';
import type { NoteTry } from '@/core/reads/sendOnce';
import { useServerRead } from '@/core/reads/serverRead';
import { defaultModeFor, useActiveMode } from '@/core/session/activeMode';
import { useAuthStore } from '@/core/session/authStore';
import { switchToSelling } from '@/shell/state/modeNotice';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { useAction } from '@/ui/useAction';
import { formOf, NEW_OFFER, type OfferForm, offerFrom } from './offerDraft';

export type OfferSheetProps = {
  conversationId: string;
  onClose: () => void;
  /** Completes when the offer is sent. */
  onSubmit: (offer: CustomOfferDraft, noteTry: NoteTry) => Promise<void>;
  /** What an offer from before said, to be sent again. */
  prefill?: CustomOfferDraft;
};

/** One opening of the sheet. What is typed is kept by conversation until it is sent. */
export function useOfferSheet({ conversationId, onClose, onSubmit, prefill }: OfferSheetProps) {
  const { value: services, ...load } = useServerRead('services-for-offers', {
    ask: async () => {
      const own = await servicesApi.listMyServicesForOffer();
      return own.filter(({ status }) => status === 'active');
    },
  });
  const key = `${prefill ? 'offer-again' : 'offer'}:${conversationId}`;
  const kept = useOfferForm(key, prefill);
  const { form, change } = kept;
  const last = useKeptForm(`offer-service:${conversationId}`, { id: '' });
  const { busy, error, run } = useAction({ ...kept, onSent: onClose });

  const chosen =
    services?.length === 1
      ? services[0]
      : (services?.find(({ id }) => id === form.service) ??
        services?.find(({ id }) => id === last.form.id));
  const offer = offerFrom(form, chosen?.id);

  const [mode] = useActiveMode(defaultModeFor(useAuthStore(({ user }) => user)));

  return {
    services,
    loadError: services ? null : load.error,
    retry: load.reload,
    chosenId: chosen?.id,
    choose(id: string) {
      change({ service: id });
      last.change({ id });
    },
    form,
    change,
    canSend: offer !== null,
    busy,
    error,
    send: () => void (offer && run(() => onSubmit(offer, kept.noteTry))),
    createService() {
      onClose();
      switchToSelling(mode);
      openOn('profile', { kind: 'create_service' });
    },
  };
}

/** An offer that is sent again has a form of its own: the new one that was begun stays as it is. */
function useOfferForm(key: string, prefill: CustomOfferDraft | undefined) {
  const [start] = useState(() => (prefill ? formOf(prefill) : NEW_OFFER));
  const kept = useKeptForm<OfferForm>(key, start);
  const { fill } = kept;
  // biome-ignore lint/correctness/useExhaustiveDependencies: once an opening
  useEffect(() => fill(start), []);
  return kept;
}
