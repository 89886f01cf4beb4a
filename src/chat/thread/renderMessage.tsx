import type { CustomOffer, Message } from '@/core/records/messages';
import { reminderPromptedBy } from '../messages/chatReminders';
import { MessageBubble } from '../messages/MessageBubble';
import {
  isCustomOfferMessage,
  isSystemMessage,
  isUnsentMessage,
  type OfferMessage,
} from '../messages/messageKinds';
import { SystemMessageBubble } from '../messages/SystemMessageBubble';
import { CustomOfferCard } from '../offers/CustomOfferCard';
import { writerOf } from './headerRules';

const EDIT_WINDOW_MS = 3_600_000;

/** What can be done in a conversation; an action that is left out is offered nowhere in it. */
export type MessageHandlers = {
  onLongPressOwn?: (message: Message) => void;
  onRetry?: (tempId: string) => void;
  onDiscard?: (tempId: string) => void;
  /** A long text is opened in its place, or closed again. */
  onUnfold?: () => void;
  onSendAgain?: (offer: CustomOffer) => void;
  onAcceptOffer?: (message: OfferMessage, offer: CustomOffer) => void;
  onDeclineOffer?: (message: OfferMessage) => void;
  onWithdrawOffer?: (message: OfferMessage) => void;
  onViewOrder?: (orderId: string) => void;
  onReportReminder?: () => void;
};

/** What holds for one message now. */
export type MessageState = {
  /** Empty when nobody is signed in. */
  viewerId: string;
  /** It could not be sent. */
  failed?: boolean;
  /** Its writer may still change it. */
  editable?: boolean;
  /** Its offer is being declined or withdrawn. */
  declining?: boolean;
  deleting?: boolean;
  /** What its event asks for has been done. */
  settled?: boolean;
  /** The staff read: what any of them wrote stands on their side. */
  staffSide?: boolean;
};

export function isEditable(message: Message, viewerId: string, now: number): boolean {
  return (
    message.sender?.id === viewerId &&
    !isUnsentMessage(message) &&
    !message.is_removed &&
    !message.is_locked &&
    now - Date.parse(message.created_at) <= EDIT_WINDOW_MS
  );
}

/** Draws a message by its kind, with the actions that apply to it. */
export function renderMessage(message: Message, state: MessageState, handlers: MessageHandlers) {
  const { viewerId, staffSide } = state;
  const isOwn = staffSide ? message.sender_role === 'admin' : message.sender?.id === viewerId;

  if (isSystemMessage(message)) {
    // Only the other side of the person whose words set it off may report them.
    const prompter = viewerId ? reminderPromptedBy(message) : null;
    const mayReport = prompter !== null && prompter !== viewerId;
    return (
      <SystemMessageBubble
        message={message}
        viewerId={state.settled ? undefined : viewerId}
        onReport={mayReport ? handlers.onReportReminder : undefined}
      />
    );
  }

  if (isCustomOfferMessage(message)) {
    const { onSendAgain, onAcceptOffer, onDeclineOffer, onWithdrawOffer } = handlers;
    const [offer] = message.attachments;
    return (
      <CustomOfferCard
        payload={offer}
        isOwn={isOwn}
        declining={state.declining}
        onUnfold={handlers.onUnfold}
        onSendAgain={onSendAgain && (() => onSendAgain(offer))}
        onAccept={onAcceptOffer && (() => onAcceptOffer(message, offer))}
        onDecline={onDeclineOffer && (() => onDeclineOffer(message))}
        onWithdraw={onWithdrawOffer && (() => onWithdrawOffer(message))}
        onViewOrder={handlers.onViewOrder}
      />
    );
  }

  return (
    <MessageBubble
      message={message}
      isOwn={isOwn}
      deleting={state.deleting}
      writer={writerOf(message, viewerId, staffSide)}
      onLongPress={state.editable ? handlers.onLongPressOwn : undefined}
      failed={
        state.failed
          ? {
              onRetry: () => handlers.onRetry?.(message.id),
              onDiscard: () => handlers.onDiscard?.(message.id),
            }
          : undefined
      }
    />
  );
}
