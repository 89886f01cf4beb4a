import type { CheckoutMethod } from '@/checkout/checkoutMethods';
import { isRefusal } from '@/core/api/errorBody';
import { messagesApi } from '@/core/api/messagesApi';
import type { PayUrl } from '@/core/records/money';
import { offerIn } from '../thread/offerChanges';
import { withLivePage } from '../thread/threadRows';
import type { ThreadHistory } from '../thread/useThreadHistory';

export type OfferPlace = {
  conversationId: string;
  /** The message that carries the offer. */
  messageId: string;
  write: ThreadHistory['write'];
};

export type Accepted = {
  order_id: string;
  payment_redirect_url?: PayUrl;
  amount_iqd?: number;
  /** It turned out to be accepted already: the answer to that was lost, and its payment page too. */
  isFound?: boolean;
};

/** Accepts an offer once, also when the line dies under it. */
export function createAcceptance({ conversationId, messageId, write }: OfferPlace) {
  /** Nobody knows whether the last try arrived. */
  let isUnclear = false;

  return async (method: CheckoutMethod): Promise<Accepted> => {
    if (isUnclear) {
      const page = await messagesApi.getMessages(conversationId);
      isUnclear = false;
      const order_id = offerIn(withLivePage(undefined, page), messageId)?.order_id;
      if (order_id) return { order_id, isFound: true };
    }
    let order_id = '';
    try {
      const answer = await write(() => messagesApi.acceptCustomOffer(messageId, method), {
        show: (held) => held,
        isDone(fresh) {
          order_id = offerIn(fresh, messageId)?.order_id ?? '';
          return order_id !== '';
        },
      });
      return answer ?? { order_id, isFound: true };
    } catch (failure) {
      isUnclear = !isRefusal(failure);
      throw failure;
    }
  };
}
