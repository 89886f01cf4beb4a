import { useState } from 'react';
import { usersApi } from '@/core/api/usersApi';
import { makeOnce } from '@/core/reads/sendOnce';
import { bidiIsolate, isAr, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { ActionSheet } from '@/ui/ActionSheet';
import { Input } from '@/ui/Input';
import { useSilentAction } from '@/ui/useAction';
import { dropSellerFromLists } from './blockedSellers';

const MAX_REASON_LENGTH = 200;
/** So many are asked about at once, as on the list of those who are blocked. */
const MOST_BLOCKS = 100;

type BlockUserModalProps = {
  visible: boolean;
  userId: string;
  userName?: string;
  /** The conversation about an order or a project goes on all the same. */
  threadStaysOpen?: boolean;
  onClose: () => void;
  onBlocked?: () => void;
};

export function BlockUserModal({ visible, ...block }: BlockUserModalProps) {
  // Opened anew it begins anew.
  return visible ? <BlockSheet key={block.userId} {...block} /> : null;
}

function BlockSheet(props: Omit<BlockUserModalProps, 'visible'>) {
  const { userId, userName, threadStaysOpen, onClose, onBlocked } = props;
  const [reason, setReason] = useState('');
  const { busy, error, run } = useSilentAction();
  const name = userName?.trim() || t('هذا المستخدم', 'this user');
  const shownName = isAr ? bidiIsolate(name) : name;

  const block = async () => {
    if (!(await run(() => blockOnce(userId, reason.trim())))) return;
    dropSellerFromLists(userId);
    onClose();
    alert({
      title: t(`تم حظر ${shownName}`, `Blocked ${shownName}`),
      message: t(
        'يمكنك إلغاء الحظر لاحقاً من الملف الشخصي ← المستخدمون المحظورون.',
        'You can unblock later from Profile → Blocked users.',
      ),
    });
    onBlocked?.();
  };

  return (
    <ActionSheet
      title={t(`حظر ${shownName}؟`, `Block ${shownName}?`)}
      intro={consequences(threadStaysOpen)}
      onClose={onClose}
      busy={busy}
      error={error}
      secondary={{ label: t('إلغاء', 'Cancel'), onPress: onClose }}
      primary={{
        label: t('تأكيد الحظر', 'Confirm block'),
        danger: true,
        onPress: () => void block(),
      }}
    >
      <Input
        label={t('السبب (اختياري)', 'Reason (optional)')}
        placeholder={t('مثال: سلوك غير لائق', 'e.g. Inappropriate behavior')}
        value={reason}
        onChangeText={setReason}
        maxLength={MAX_REASON_LENGTH}
        editable={!busy}
      />
    </ActionSheet>
  );
}

/** Where the answer is lost, the list of those who are blocked tells. */
const blockOnce = (userId: string, reason: string) =>
  makeOnce(
    `block:${userId}`,
    async () => {
      const { blocks } = await usersApi.listMyBlocks({ page: 1, page_size: MOST_BLOCKS });
      return blocks.find(({ blocked }) => blocked.id === userId);
    },
    async () => {
      await usersApi.blockUser(userId, reason || undefined);
      return { blocked: true };
    },
  );

function consequences(threadStaysOpen: boolean | undefined): string {
  return threadStaysOpen
    ? t(
        'تبقى هذه المحادثة مفتوحة كي لا يتأثر الطلب أو المشروع أو أي نزاع، لكن لن تتمكنا من بدء محادثات جديدة ولن تظهر خدماته في نتائج بحثك. يمكنك إلغاء الحظر لاحقاً من الملف الشخصي ← المستخدمون المحظورون.',
        'This conversation stays open so the order, project or any dispute is not affected, but you will not be able to start new chats and their services will not appear in your search results. You can unblock later from Profile → Blocked users.',
      )
    : t(
        'لن تتمكنا من مراسلة بعضكما، ولن تظهر خدماته في نتائج بحثك. يمكنك إلغاء الحظر لاحقاً من الملف الشخصي ← المستخدمون المحظورون.',
        'Neither of you will be able to message the other, and their services will not appear in your search results. You can unblock later from Profile → Blocked users.',
      );
}
