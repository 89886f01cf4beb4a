import { useEffect, useState } from 'react';
import { useOpenScreen } from '@/core/openScreen';
import { useAuthStore } from '@/core/session/authStore';
import { allowedTypesHint } from '@/files/uploadWords';
import { useChatUploads } from '@/files/useChatUploads';
import { withQuickReply } from '../composer/composerRules';
import { fitsMessage } from '../composer/fitsMessage';
import { MessageInput } from '../composer/MessageInput';
import { QuickRepliesPicker } from '../composer/QuickRepliesPicker';
import { useChatDraft } from '../composer/useChatDraft';
import {
  dropReadError,
  leaveComposerError,
  setComposerError,
  useComposerError,
} from './composerErrors';
import type { ThreadRules } from './headerRules';
import { chatSuspensionAppealLabel } from './suspensionRules';

type ThreadComposerProps = {
  conversationId: string;
  rules: ThreadRules;
  submitting: boolean;
  onSend: () => void;
  /** Left out where no offers are made. */
  onWriteOffer?: () => void;
};

/** Typing draws nothing anew but what is in here. */
export function ThreadComposer(props: ThreadComposerProps) {
  const { conversationId, rules, submitting, onSend, onWriteOffer } = props;
  const open = useOpenScreen();
  const isStaff = useAuthStore(({ user }) => !!(user?.is_superuser || user?.is_support));
  const [picking, setPicking] = useState(false);
  const [{ text, attachments }, change] = useChatDraft(conversationId);
  const error = useComposerError(conversationId);
  // Read by who leaves, it is no news at the next visit.
  useEffect(() => () => dropReadError(conversationId), [conversationId]);
  const uploads = useChatUploads({
    purpose: rules.uploadPurpose,
    keptAs: conversationId,
    conversationId,
    stagedCount: attachments.length,
    onUploaded: (file) => change((held) => ({ attachments: [...held.attachments, file] })),
    onProblem: (problem) =>
      problem ? setComposerError(conversationId, problem) : leaveComposerError(conversationId),
  });
  return (
    <>
      <MessageInput
        value={text}
        onChangeText={(typed) => {
          change({ text: typed });
          leaveComposerError(conversationId);
        }}
        onSubmit={onSend}
        submitting={submitting}
        error={error}
        disabledBanner={rules.banner}
        disabledBannerAction={
          rules.isSuspended && !isStaff
            ? {
                label: chatSuspensionAppealLabel(),
                onPress: () => open({ kind: 'contact_support' }),
              }
            : null
        }
        onAttachPress={uploads.openAttachMenu}
        onSendOfferPress={onWriteOffer}
        onQuickRepliesPress={isStaff ? undefined : () => setPicking(true)}
        pendingAttachments={attachments.map(({ url, filename, size_bytes }) => ({
          id: url,
          label: filename,
          size: size_bytes,
        }))}
        onRemoveAttachment={(url) =>
          change((held) => ({ attachments: held.attachments.filter((file) => file.url !== url) }))
        }
        uploads={uploads.items}
        onCancelUpload={uploads.cancel}
        onRetryUpload={uploads.retry}
        attachHint={allowedTypesHint(rules.uploadPurpose)}
      />
      <QuickRepliesPicker
        visible={picking}
        onClose={() => setPicking(false)}
        onInsert={(reply) => {
          const whole = withQuickReply(text, reply);
          if (fitsMessage(whole)) change({ text: whole });
        }}
        onManagePress={() => open({ kind: 'quick_replies' })}
      />
    </>
  );
}
