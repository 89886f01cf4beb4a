import { Text, View } from 'react-native';
import type { QuickReply } from '@/core/records/people';
import { contentAlign, formatCount, t } from '@/core/words';
import { AddWithinLimit } from '@/ui/AddWithinLimit';
import { EmptyState } from '@/ui/EmptyState';
import { ErrorNote } from '@/ui/ErrorNote';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { DraftRow } from './DraftRow';
import { OwnListScreen } from './OwnListScreen';
import { QUICK_REPLIES_MAX } from './quickReplyRules';
import { RowButton } from './RowButton';
import { useQuickReplies } from './useQuickReplies';

const MAX = formatCount(QUICK_REPLIES_MAX);

export function QuickRepliesScreen() {
  const { list, draft, isOpen, isAtFoot, rowError, ...replies } = useQuickReplies();
  return (
    <OwnListScreen
      title={t('الردود السريعة', 'Quick replies')}
      introduction={t(
        `احفظ ردوداً جاهزة للاستخدام أثناء المحادثات. يمكنك إنشاء حتى ${MAX} ردود.`,
        `Save reusable replies for use during chats. Up to ${MAX} replies.`,
      )}
      list={list}
      head={rowError && <ErrorNote message={rowError} />}
      renderRow={(reply) =>
        reply.id === draft.of ? (
          <DraftRow {...draft} />
        ) : (
          <ReplyRow
            reply={reply}
            busy={list.busy.has(reply.id)}
            disabled={isOpen}
            onEdit={() => replies.startEdit(reply)}
            onDelete={() => replies.confirmDelete(reply)}
          />
        )
      }
      empty={isOpen ? <View /> : <NoReplies />}
      foot={
        isAtFoot ? (
          <DraftRow {...draft} />
        ) : (
          list.rows && (
            <AddWithinLimit
              label={t('+ إضافة ردّ', '+ Add reply')}
              count={list.rows.length}
              max={QUICK_REPLIES_MAX}
              disabled={isOpen}
              onPress={replies.startNew}
            />
          )
        )
      }
    />
  );
}

const NoReplies = () => (
  <EmptyState
    icon="quick-replies"
    compact
    body={t(
      'لا توجد ردود سريعة بعد. أنشئ ردك الأول أدناه.',
      'No quick replies yet. Create your first below.',
    )}
  />
);

type ReplyRowProps = {
  reply: QuickReply;
  busy: boolean;
  disabled: boolean;
  onEdit: () => void;
  onDelete: () => void;
};

function ReplyRow({ reply: { label, body }, busy, disabled, onEdit, onDelete }: ReplyRowProps) {
  const styles = useThemedStyles(makeStyles);
  const name = label || body || '';
  return (
    <View style={styles.card}>
      <Text style={[styles.label, { textAlign: contentAlign(label) }]}>{label}</Text>
      <Text style={[styles.body, { textAlign: contentAlign(body) }]} numberOfLines={2}>
        {body}
      </Text>
      <View style={styles.buttons}>
        <RowButton
          label={t('تعديل', 'Edit')}
          spoken={t(`تعديل ${name}`, `Edit ${name}`)}
          disabled={disabled || busy}
          onPress={onEdit}
        />
        <RowButton
          danger
          label={t('حذف', 'Delete')}
          spoken={t(`حذف ${name}`, `Delete ${name}`)}
          busy={busy}
          disabled={disabled}
          onPress={onDelete}
        />
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), padding: spacing[4] },
  label: text.item(c),
  body: text.body(c),
  buttons: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    gap: spacing[2],
    marginTop: spacing[3],
  },
});
