import { useEffect, useState } from 'react';
import { buyerRequestsApi } from '@/core/api/buyerRequestsApi';
import { messagesApi } from '@/core/api/messagesApi';
import { openConversation } from '@/core/openScreen';
import { useServerRead } from '@/core/reads/serverRead';
import type { BuyerRequest, BuyerRequestOffer } from '@/core/records/projects';
import { useAuthStore } from '@/core/session/authStore';
import { useInFront } from '@/core/tabPlace';
import { bidiIsolate, isAr, t } from '@/core/words';
import { isConfirmed } from '@/ui/isConfirmed';
import { doAndTell } from '@/ui/tellDone';
import { useSingleRun } from '@/ui/useSingleRun';
import { sortOffersForBuyer } from './requestRules';
import { askToCancel, cancelRequest, showInMyRequests } from './useBuyerRequests';

type RequestPage = { request: BuyerRequest; offers: BuyerRequestOffer[] };

type Decision = {
  question: Parameters<typeof isConfirmed>[0];
  /** The title of the dialog that tells a failure. */
  failed: string;
  send: () => Promise<unknown>;
};

const isOwn = ({ client_id }: BuyerRequest) => {
  const { isAuthenticated, user } = useAuthStore.getState();
  return isAuthenticated && client_id === user?.id;
};

async function askRequest(id: string): Promise<RequestPage> {
  const request = await buyerRequestsApi.getRequest(id);
  return { request, offers: isOwn(request) ? await buyerRequestsApi.listOffers(id) : [] };
}

/** A request for offers with what sellers answered, and the buyer's decisions on it. */
export function useBuyerRequest(id: string) {
  const { value, write, ...read } = useServerRead<RequestPage>(`buyer-request/${id}`, {
    ask: () => askRequest(id),
  });
  const request = value?.request;
  useEffect(() => {
    if (request) showInMyRequests(request);
  }, [request]);

  /** The offer that is being decided on. */
  const [deciding, setDeciding] = useState<string | null>(null);
  const [, decideOnce] = useSingleRun();
  const [cancelling, cancelOnce] = useSingleRun();
  const inFront = useInFront();

  const decide = (offer: BuyerRequestOffer, { question, failed, send }: Decision) =>
    decideOnce(
      async () => {
        setDeciding(offer.id);
        await doAndTell(failed, async () => {
          await send();
        });
        setDeciding(null);
      },
      () => isConfirmed(question),
    );

  const statusOf = (page: RequestPage, offer: BuyerRequestOffer) =>
    page.offers.find((one) => one.id === offer.id)?.status;

  const accept = (offer: BuyerRequestOffer) =>
    decide(offer, {
      question: acceptQuestion(offer),
      failed: t('تعذّر قبول العرض', 'Could not accept'),
      send: async () => {
        const answer = await write(() => buyerRequestsApi.acceptOffer(id, offer.id), {
          show: (held) => withAccepted(held, offer.id),
          isDone: (fresh) => statusOf(fresh, offer) === 'accepted',
        });
        const chat = answer ? answer.conversation_id : await chatWith(offer);
        if (chat && inFront()) openConversation(chat);
        read.reloadQuietly();
      },
    });

  const decline = (offer: BuyerRequestOffer) =>
    decide(offer, {
      question: DECLINE_QUESTION,
      failed: t('تعذّر الرفض', 'Could not decline'),
      send: () =>
        write(() => buyerRequestsApi.rejectOffer(id, offer.id), {
          show: (held, answer) => withStatus(held, offer.id, answer?.status ?? 'rejected'),
          isDone: (fresh) => statusOf(fresh, offer) === 'rejected',
        }),
    });

  const cancel = () =>
    cancelOnce(
      () =>
        cancelRequest(id, async (send) => {
          await write(send, {
            show: (held) => ({ ...held, request: { ...held.request, status: 'cancelled' } }),
            isDone: (fresh) => fresh.request.status === 'cancelled',
          });
          read.reloadQuietly();
        }),
      askToCancel,
    );

  return {
    ...read,
    request,
    offers: sortOffersForBuyer(value?.offers ?? []),
    isOwner: request !== undefined && isOwn(request),
    deciding,
    accept,
    decline,
    cancelling,
    cancel,
  };
}

export type BuyerRequestPage = ReturnType<typeof useBuyerRequest>;

/** The chat that an accepted offer opened, when the answer that names it was lost. */
async function chatWith({ freelancer }: BuyerRequestOffer): Promise<string | undefined> {
  const page = await messagesApi.listConversations().catch(() => null);
  return page?.conversations.find(
    ({ other_user }) => freelancer && other_user?.username === freelancer.username,
  )?.id;
}

function withStatus(
  page: RequestPage,
  offerId: string,
  status: BuyerRequestOffer['status'],
): RequestPage {
  const offers = page.offers.map((one) => (one.id === offerId ? { ...one, status } : one));
  return { ...page, offers };
}

/** The request closes, and the other sellers are turned down. */
function withAccepted({ request, offers }: RequestPage, offerId: string): RequestPage {
  const turnedDown = offers.map((one) =>
    one.status === 'pending' ? { ...one, status: 'rejected' as const } : one,
  );
  return withStatus(
    { request: { ...request, status: 'filled' }, offers: turnedDown },
    offerId,
    'accepted',
  );
}

function acceptQuestion({ freelancer }: BuyerRequestOffer) {
  const full = `${freelancer?.first_name ?? ''} ${freelancer?.last_name ?? ''}`.trim();
  const name = full || freelancer?.username || t('البائع', 'the seller');
  const seller = isAr ? bidiIsolate(name) : name;
  return {
    title: t('قبول هذا العرض؟', 'Accept this offer?'),
    message: t(
      `سيُغلق الطلب، وتُرفض العروض الأخرى، وتُفتح محادثة مع ${seller} لترتيب التفاصيل والدفع.`,
      `The request closes, the other offers are declined, and a chat opens with ${seller} to agree the details and payment.`,
    ),
    no: t('تراجع', 'Not yet'),
    yes: t('قبول', 'Accept'),
  };
}

const DECLINE_QUESTION = {
  title: t('رفض هذا العرض؟', 'Decline this offer?'),
  message: t('سيُبلَّغ البائع بالرفض.', 'The seller will be told.'),
  no: t('تراجع', 'Keep it'),
  yes: t('رفض', 'Decline'),
  danger: true,
};
