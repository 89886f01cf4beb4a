import { Text } from 'react-native';
import type { ExtensionState } from '@/core/api/servicesApi';
import {
  EXTENSION_REASON_MAX,
  extensionDays,
  formatDueDate,
  proposedDueDate,
} from '@/core/orders/extensionRules';
import { isAr, t } from '@/core/words';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { ActionSheet } from '@/ui/ActionSheet';
import { ChoiceChips } from '@/ui/ChoiceChips';
import { LongTextField } from '@/ui/LongTextField';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { useToldAction } from '@/ui/useToldAction';
import { type Extension, extensionChoice } from './extensionRead';

type ExtensionRequestSheetProps = {
  orderId: string;
  state: ExtensionState;
  extension: Extension;
  onClose: () => void;
};

export function ExtensionRequestSheet(props: ExtensionRequestSheetProps) {
  const { orderId, state, extension, onClose } = props;
  const styles = useThemedStyles(makeStyles);
  const { options, first } = extensionChoice(state);
  const { form, change } = useKeptForm(`extension:${orderId}`, { days: first, reason: '' });
  const { busy, run } = useToldAction(t('تعذّر طلب الوقت الإضافي', 'Could not send the request'));
  const days = options.includes(form.days) ? form.days : first;
  const reason = form.reason.trim();
  const newDate = state.due_date && proposedDueDate(state.due_date, days);

  const send = async () => {
    if (!(await run(() => extension.request(days, reason)))) return;
    change({ reason: '' });
    onClose();
  };

  return (
    <ActionSheet
      title={t('طلب وقت إضافي', 'Request more time')}
      intro={t(
        'يصل طلبك إلى المشتري ليوافق عليه أو يرفضه. لا يتغير موعد التسليم إلا بموافقته، وتنتهي مهلة الرد بعد ٧٢ ساعة.',
        "The buyer can accept or decline your request. The due date changes only if they accept; the request expires if they don't answer within 72 hours.",
      )}
      onClose={onClose}
      busy={busy}
      secondary={{ label: t('تراجع', 'Cancel'), onPress: onClose }}
      primary={{
        label: t('إرسال', 'Send request'),
        disabled: reason === '',
        onPress: () => void send(),
      }}
    >
      <ChoiceChips
        label={t('عدد الأيام الإضافية', 'Extra days')}
        choices={options.map((count) => ({ value: count, label: extensionDays(count, isAr) }))}
        selected={days}
        disabled={busy}
        onSelect={(count) => change({ days: count })}
      />
      {newDate && (
        <Text style={styles.body}>
          {t('موعد التسليم الجديد إن وافق المشتري: ', 'New due date if the buyer accepts: ') +
            formatDueDate(newDate, isAr)}
        </Text>
      )}
      <LongTextField
        accessibilityLabel={t('سبب طلب الوقت الإضافي', 'Why you need more time')}
        placeholder={t(
          'اشرح للمشتري لماذا تحتاج إلى وقت إضافي',
          'Tell the buyer why you need more time',
        )}
        value={form.reason}
        onChange={(typed) => change({ reason: typed })}
        max={EXTENSION_REASON_MAX}
        lines={3}
        editable={!busy}
      />
      <Text style={styles.note}>
        {t(
          'لا تكتب أرقام هواتف أو وسائل تواصل خارج نوفيل.',
          "Don't include phone numbers or contacts outside Nuvel.",
        )}
      </Text>
    </ActionSheet>
  );
}

const makeStyles = (c: Palette) => ({
  body: text.body(c),
  note: text.note(c),
});
