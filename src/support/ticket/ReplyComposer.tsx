import { useState } from 'react';
import { MessageInput } from '@/chat/composer/MessageInput';
import type { ThreadHistory } from '@/chat/thread/useThreadHistory';
import type { SupportMacro, SupportTicket } from '@/core/records/support';
import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { IconButton } from '@/ui/IconButton';
import { ReplyTemplatesSheet } from './ReplyTemplatesSheet';
import {
  fillKnownPlaceholders,
  macroBodyForCustomer,
  type TemplateLanguage,
  templateLanguage,
} from './replyTemplates';
import { useReply } from './useReply';

type ReplyComposerProps = {
  ticketId: string;
  ticket: SupportTicket | null;
  history: ThreadHistory;
  follow: () => void;
  onSent: () => void;
};

/** Typing draws nothing anew but what is in here. */
export function ReplyComposer({ ticketId, ticket, ...place }: ReplyComposerProps) {
  const reply = useReply(ticketId, place);
  const adminName = useAuthStore(({ user }) => user?.first_name);
  const [choosing, setChoosing] = useState(false);
  const [picked, pickLanguage] = useState<TemplateLanguage | null>(null);
  const customer = ticket?.other_user;
  const language = picked ?? templateLanguage(customer?.locale);

  const insert = (macro: SupportMacro) => {
    setChoosing(false);
    reply.insert(
      fillKnownPlaceholders(macroBodyForCustomer(macro, language), {
        name: customer?.first_name,
        adminName,
        username: customer?.username,
        orderId: ticket?.order?.id,
      }),
    );
  };

  return (
    <>
      <MessageInput
        value={reply.text}
        onChangeText={reply.write}
        onSubmit={reply.send}
        submitting={reply.sending}
        restsWhileSending
        placeholder={t('اكتب ردّك…', 'Write your reply…')}
        leading={
          <IconButton
            icon="clipboard"
            size={22}
            tone="muted"
            label={t('قوالب الرد', 'Reply templates')}
            disabled={reply.sending}
            onPress={() => setChoosing(true)}
          />
        }
      />
      {choosing && (
        <ReplyTemplatesSheet
          language={language}
          onLanguage={pickLanguage}
          onPick={insert}
          onClose={() => setChoosing(false)}
        />
      )}
    </>
  );
}
