import { View } from 'react-native';
import { t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { ReportModal } from '@/discover/moderation/ReportModal';
import { EmptyState } from '@/ui/EmptyState';
import { KeyboardAvoidingBody } from '@/ui/KeyboardAvoidingBody';
import type { Palette } from '@/ui/palettes';
import { Spinner } from '@/ui/Spinner';
import { useThemedStyles } from '@/ui/theme';
import { EditMessageSheet } from './composer/EditMessageSheet';
import { AcceptOfferModal } from './offers/AcceptOfferModal';
import { SendCustomOfferModal } from './offers/SendCustomOfferModal';
import { MessageList } from './thread/MessageList';
import { ThreadComposer } from './thread/ThreadComposer';
import { ThreadHeaderBar } from './thread/ThreadHeaderBar';
import { useThread } from './thread/useThread';
import type { ThreadHistory } from './thread/useThreadHistory';

/** A conversation: with a person, about an order or a project, or with support. */
export function ConversationDetailScreen({ conversationId }: { conversationId: string }) {
  const styles = useThemedStyles(makeStyles);
  const thread = useThread(conversationId);
  const { header, rules, history, rows, sends, edits, offers } = thread;
  return (
    <View style={styles.screen}>
      <KeyboardAvoidingBody style={styles.body}>
        <ThreadHeaderBar conversationId={conversationId} header={header} />
        {rows.length > 0 ? (
          <MessageList
            conversationId={conversationId}
            rows={rows}
            history={history}
            stick={thread.stick}
            viewerId={thread.viewerId}
            failedIds={sends.failedIds}
            decliningIds={offers.decliningIds}
            deletingIds={edits.deletingIds}
            handlers={thread.handlers}
          />
        ) : (
          <NoMessages history={history} />
        )}
        <ThreadComposer
          conversationId={conversationId}
          rules={rules}
          submitting={sends.submitting}
          onSend={sends.send}
          onWriteOffer={rules.offers ? offers.write : undefined}
        />
      </KeyboardAvoidingBody>
      <ReportModal
        visible={thread.reporting}
        target={{ kind: 'conversation', id: conversationId }}
        initialReason="off_platform"
        onClose={thread.closeReport}
      />
      {edits.sheet && <EditMessageSheet {...edits.sheet} />}
      {offers.accepting && (
        <AcceptOfferModal
          conversationId={conversationId}
          write={history.write}
          {...offers.accepting}
        />
      )}
      <SendCustomOfferModal conversationId={conversationId} {...offers.writing} />
    </View>
  );
}

function NoMessages({ history }: { history: ThreadHistory }) {
  const { loading, error, refreshing, refresh, reload } = history;
  if (loading) return <Spinner fillsPage />;
  if (error) {
    return (
      <EmptyState
        testID="conversation-error"
        tone="error"
        icon="alert"
        title={t('تعذّر تحميل الرسائل', 'Could not load messages')}
        body={error}
        action={{ label: t('إعادة المحاولة', 'Try again'), onPress: reload }}
      />
    );
  }
  return (
    <EmptyState
      testID="conversation-empty"
      icon="quick-replies"
      title={t('لا توجد رسائل', 'No messages yet')}
      body={t(
        'ابدأ المحادثة بإرسال أول رسالة.',
        'Send the first message to start the conversation.',
      )}
      refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={refresh} />}
    />
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[0] },
  body: { flex: 1 },
});
