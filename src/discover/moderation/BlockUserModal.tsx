import { useState } from 'react';
import { ScrollView } from 'react-native';
import { usersApi } from '@/core/api/usersApi';
import { bidiIsolate, isAr, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { Input } from '@/ui/Input';
import { PanelSheet } from '@/ui/PanelSheet';
import { SheetActions } from '@/ui/SheetActions';
import { SheetHeading } from '@/ui/SheetHeading';
import { spacing } from '@/ui/tokens';
import { useSheetAction } from '@/ui/useSheetAction';
import { dropSellerFromLists } from './blockedSellers';

const MAX_REASON_LENGTH = 200;

type BlockUserModalProps = {
  visible: boolean;
  userId: string;
  userName?: string;
  /** The conversation about an order or a project goes on all the same. */
  threadStaysOpen?: boolean;
  onClose: () => void;
  onBlocked?: () => void;
};

export function BlockUserModal({ visible, onClose, ...block }: BlockUserModalProps) {
  const [busy, setBusy] = useState(false);
  const name = block.userName?.trim() || t('هذا المستخدم', 'this user');
  const shownName = isAr ? bidiIsolate(name) : name;
  const title = t(`حظر ${shownName}؟`, `Block ${shownName}?`);
  return (
    <PanelSheet visible={visible} onClose={onClose} dismissible={!busy} label={title}>
      {visible && (
        <BlockForm
          key={block.userId}
          {...block}
          title={title}
          shownName={shownName}
          onClose={onClose}
          busy={busy}
          setBusy={setBusy}
        />
      )}
    </PanelSheet>
  );
}

type BlockFormProps = Omit<BlockUserModalProps, 'visible' | 'userName'> & {
  title: string;
  shownName: string;
  busy: boolean;
  setBusy: (busy: boolean) => void;
};

function BlockForm(props: BlockFormProps) {
  const { userId, title, shownName, threadStaysOpen, onClose, onBlocked, busy, setBusy } = props;
  const [reason, setReason] = useState('');
  const { error, run } = useSheetAction(setBusy);

  const block = async () => {
    if (!(await run(() => usersApi.blockUser(userId, reason.trim() || undefined)))) return;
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
    <>
      <ScrollView style={scroll} contentContainerStyle={body} keyboardShouldPersistTaps="handled">
        <SheetHeading title={title} text={consequences(threadStaysOpen)} />
        <Input
          label={t('السبب (اختياري)', 'Reason (optional)')}
          placeholder={t('مثال: سلوك غير لائق', 'e.g. Inappropriate behavior')}
          value={reason}
          onChangeText={setReason}
          maxLength={MAX_REASON_LENGTH}
          editable={!busy}
        />
      </ScrollView>
      <SheetActions
        label={t('تأكيد الحظر', 'Confirm block')}
        onConfirm={() => void block()}
        onCancel={onClose}
        busy={busy}
        error={error}
      />
    </>
  );
}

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

const scroll = { flexGrow: 0, flexShrink: 1 };
const body = { gap: spacing[2], paddingHorizontal: spacing[5] };
