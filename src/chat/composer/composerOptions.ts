import { t } from '@/core/words';
import type { OptionRow } from '@/ui/OptionsSheet';

/** What can be added to a message; an option without an action is not offered. */
export type ComposerOptionActions = {
  onAttachPress?: () => void;
  onSendOfferPress?: () => void;
  onQuickRepliesPress?: () => void;
};

export function composerOptions({
  onAttachPress,
  onSendOfferPress,
  onQuickRepliesPress,
}: ComposerOptionActions): OptionRow[] {
  const rows: (OptionRow | false | undefined)[] = [
    onAttachPress && {
      key: 'attach',
      icon: 'attach',
      label: t('إرفاق ملف', 'Attach a file'),
      accessibilityLabel: t('إرفاق صورة أو ملف', 'Attach a photo or file'),
      onPress: onAttachPress,
    },
    onSendOfferPress && {
      key: 'offer',
      icon: 'cash',
      label: t('عرض مخصّص', 'Custom offer'),
      accessibilityLabel: t('إرسال عرض مخصّص', 'Send custom offer'),
      onPress: onSendOfferPress,
    },
    onQuickRepliesPress && {
      key: 'quick-replies',
      icon: 'quick-replies',
      label: t('ردود جاهزة', 'Quick replies'),
      accessibilityLabel: t('الردود السريعة', 'Quick replies'),
      onPress: onQuickRepliesPress,
    },
  ];
  return rows.filter((row) => !!row);
}
