import { Text, View } from 'react-native';
import { ORDER_REVIEW } from '@/core/orders/reviewTime';
import type { ServiceOrder } from '@/core/records/orders';
import { bidiIsolate, formatCount, t } from '@/core/words';
import { announced } from '@/device/announced';
import { attachFilesHint } from '@/files/AttachFilesButton';
import { ComposerAttachments } from '@/files/ComposerAttachments';
import { RequirementFileList } from '@/files/RequirementFileList';
import { ActionSheet } from '@/ui/ActionSheet';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { Input } from '@/ui/Input';
import { LongTextField } from '@/ui/LongTextField';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { insetBox, monoFont, spacing } from '@/ui/tokens';
import { DeliveryPhotoPicker } from './DeliveryPhotoPicker';
import { DELIVERY_MESSAGE_MAX_CHARS } from './deliveryRules';
import { type DeliveryForm, useDeliveryForm } from './useDeliveryForm';

type SubmitDeliveryModalProps = { order: ServiceOrder; onClose: () => void };

/** The seller hands over the work, or what was changed after a revision. */
export function SubmitDeliveryModal({ order, onClose }: SubmitDeliveryModalProps) {
  const styles = useThemedStyles(makeStyles);
  const form = useDeliveryForm(order, onClose);
  const isRevision = order.status === 'revision_requested';
  const title = isRevision
    ? t('تسليم التعديل', 'Deliver revision')
    : t('تسليم الطلب', 'Submit delivery');
  return (
    <ActionSheet
      title={title}
      intro={isRevision ? REVISION_INTRO : FIRST_INTRO}
      onClose={onClose}
      busy={form.sending}
      stopUploads={form.uploading ? form.stopUploads : undefined}
      error={form.error}
      primary={{ label: title, disabled: form.uploading, onPress: () => void form.send() }}
    >
      <LongTextField
        label={t('رسالة التسليم', 'Delivery message')}
        required
        placeholder={t(
          'مثال: تم تسليم تصميم الشعار بصيغتي PNG و SVG. الملفّات مرفقة أدناه.',
          'Example: Logo design delivered in both PNG and SVG formats. Files attached below.',
        )}
        value={form.message}
        onChange={(message) => form.write({ message })}
        max={DELIVERY_MESSAGE_MAX_CHARS}
        editable={!form.sending}
      />
      <Attachments form={form} />
      <Links form={form} />
      {form.ready > 0 && (
        <Text style={styles.ready} {...announced}>
          {t(
            `الملفّات الجاهزة للتسليم: ${formatCount(form.ready)}`,
            `${form.ready} file${form.ready === 1 ? '' : 's'} ready to deliver`,
          )}
        </Text>
      )}
      <Text style={styles.note}>
        {t(
          `بعد التسليم، يحصل المشتري على ${ORDER_REVIEW.ar} لقبول الطلب أو طلب تعديل. إذا لم يردّ، يتمّ إكمال الطلب تلقائيّاً.`,
          `After delivery, the buyer has ${ORDER_REVIEW.en} to accept the order or request a revision. If they don’t respond, the order auto-completes.`,
        )}
      </Text>
    </ActionSheet>
  );
}

const FIRST_INTRO = t(
  'صف ما قمت بتسليمه، وأرفق الصور أو روابط الملفّات. يصل المشتري داخل الطلب بعد أن يدفع، ولا ترسل الملف خارج نوفيل.',
  'Describe what you delivered, and attach photos or file links. The buyer gets it inside the order after paying. Never send it outside Nuvel.',
);
const REVISION_INTRO = t(
  'صف ما تمّ تعديله بناءً على طلب التعديل، وأرفق الملفّات الجديدة.',
  'Describe what you changed based on the revision request, and attach the updated files.',
);

function OptionalLabel({ children }: { children: string }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <Text style={styles.label}>
      {children}
      <Text style={styles.optional}>{t(' (اختياري)', ' (optional)')}</Text>
    </Text>
  );
}

function Attachments({ form }: { form: DeliveryForm }) {
  const styles = useThemedStyles(makeStyles);
  const { sending, photoUploads, fileUploads } = form;
  return (
    <View style={styles.block}>
      <OptionalLabel>{t('صور العمل وملفّاته', 'Photos and files')}</OptionalLabel>
      <Button
        label={t('إضافة ملفات', 'Add files')}
        icon="attach"
        variant="outline"
        size="sm"
        disabled={sending || photoUploads.busy}
        onPress={form.add}
      />
      <DeliveryPhotoPicker
        headless
        uploads={photoUploads}
        photos={form.photos}
        onRemove={form.remove}
        disabled={sending}
      />
      <RequirementFileList
        files={form.files}
        onRemove={form.remove}
        disabled={sending || form.uploading}
      />
      <ComposerAttachments
        uploads={fileUploads.items}
        onCancel={fileUploads.cancel}
        onRetry={fileUploads.retry}
      />
      <Text style={styles.hint}>{attachFilesHint('delivery')}</Text>
    </View>
  );
}

function Links({ form }: { form: DeliveryForm }) {
  const styles = useThemedStyles(makeStyles);
  const hasText = form.links !== '';
  const open = form.linksOpen || hasText;
  const label = t('روابط الملفّات', 'File URLs');
  return (
    <View>
      <PressSurface
        aria-expanded={open}
        disabled={hasText}
        onPress={form.toggleLinks}
        style={styles.toggle}
      >
        <OptionalLabel>{label}</OptionalLabel>
        <Icon name={open ? 'chevron-up' : 'chevron-down'} size={18} tone="muted" />
      </PressSurface>
      {open && (
        <>
          <Text style={styles.hint}>
            {t(
              `رابط واحد في كل سطر. يجب أن يبدأ بـ ${bidiIsolate('https://')}`,
              'One URL per line. Must start with https://',
            )}
          </Text>
          <Input
            accessibilityLabel={label}
            placeholder={'https://drive.google.com/…\nhttps://www.dropbox.com/…'}
            value={form.links}
            onChangeText={(links) => form.write({ links })}
            lines={4}
            forceLtr
            autoCapitalize="none"
            autoCorrect={false}
            editable={!form.sending}
            style={styles.code}
          />
        </>
      )}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  block: { gap: spacing[2], marginTop: spacing[3] },
  label: text.label(c),
  // The whole line is as high as its last part.
  optional: { ...text.note(c), lineHeight: text.label(c).lineHeight },
  hint: text.note(c),
  toggle: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 44,
  },
  code: { fontFamily: monoFont, fontSize: 14 },
  ready: { ...text.label(c), color: c.success[700] },
  note: {
    ...text.note(c),
    ...insetBox(c),
  },
});
