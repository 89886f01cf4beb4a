import { useState } from 'react';
import { Text } from 'react-native';
import { t } from '@/core/words';
import { Button } from '../Button';
import { CardActionBar } from '../CardActionBar';
import { Input } from '../Input';
import { ModalSheet } from '../ModalSheet';
import { OptionsSheet } from '../OptionsSheet';
import type { Palette } from '../palettes';
import { useThemedStyles } from '../theme';
import { radii, spacing, typeface } from '../tokens';
import { Sample, SampleGroup } from './Sample';

const nothing = () => {};

export function SheetSamples() {
  return (
    <SampleGroup title="Sheets">
      <FormSheetSample />
      <OptionsSheetSample />
    </SampleGroup>
  );
}

/** Its action runs for a moment; until it ends nothing closes the sheet. */
function FormSheetSample() {
  const ACTION_MS = 2000;
  const styles = useThemedStyles(makeStyles);
  const [open, setOpen] = useState(false);
  const [busy, setBusy] = useState(false);
  const send = () => {
    setBusy(true);
    setTimeout(() => {
      setBusy(false);
      setOpen(false);
    }, ACTION_MS);
  };
  return (
    <Sample note={t('نافذة فيها حقل وإجراء', 'a sheet with a field and an action')}>
      <Button
        variant="secondary"
        label={t('افتح النموذج', 'Open the form')}
        onPress={() => setOpen(true)}
      />
      <ModalSheet
        visible={open}
        onClose={() => setOpen(false)}
        dismissible={!busy}
        sheetStyle={styles.sheet}
      >
        <Input label={t('رسالتك', 'Your message')} multiline />
        <Button label={t('إرسال', 'Send')} loading={busy} onPress={send} />
      </ModalSheet>
    </Sample>
  );
}

function OptionsSheetSample() {
  const styles = useThemedStyles(makeStyles);
  const [open, setOpen] = useState(false);
  const [chosen, setChosen] = useState('');
  return (
    <Sample note={t('قائمة خيارات', 'a list of options')}>
      <Button
        variant="secondary"
        label={t('افتح الخيارات', 'Open the options')}
        onPress={() => setOpen(true)}
      />
      {chosen ? <Text style={styles.chosen}>{chosen}</Text> : null}
      <OptionsSheet
        visible={open}
        onClose={() => setOpen(false)}
        title={t('خيارات أخرى', 'More options')}
        testID="gallery-options"
        rows={[
          {
            key: 'message',
            icon: 'message',
            label: t('مراسلة البائع', 'Message the seller'),
            detail: t('يرد عادةً خلال ساعة.', 'Usually replies within an hour.'),
            onPress: () => setChosen(t('اخترت المراسلة', 'You chose the message')),
          },
          {
            key: 'extend',
            icon: 'timer',
            label: t('طلب تمديد الموعد', 'Ask for more time'),
            reason: t('يوجد طلب تمديد قيد الانتظار.', 'A request is already waiting.'),
            disabled: true,
            onPress: nothing,
          },
          {
            key: 'receipt',
            icon: 'terms',
            label: t('جارٍ تجهيز الإيصال', 'Preparing the receipt'),
            busy: true,
            onPress: nothing,
          },
          {
            key: 'cancel',
            icon: 'close',
            label: t('إلغاء الطلب', 'Cancel the order'),
            danger: true,
            onPress: nothing,
          },
        ]}
      />
    </Sample>
  );
}

export function CardActionSamples() {
  const edit = { label: t('تعديل', 'Edit'), icon: 'edit', onPress: nothing } as const;
  const pause = { label: t('إيقاف مؤقت', 'Pause'), icon: 'hourglass', onPress: nothing } as const;
  const more = [
    { ...pause, testID: 'gallery-more-pause' },
    {
      label: t('حذف', 'Delete'),
      icon: 'close',
      tone: 'danger',
      hint: t('لا يمكن التراجع عن الحذف.', 'This cannot be undone.'),
      onPress: nothing,
    },
  ] as const;
  const title = t('تصميم شعار احترافي مع ثلاثة مقترحات', 'Professional logo with three concepts');
  return (
    <SampleGroup title="CardActionBar">
      <Sample note={t('ثلاثة أزرار', 'three buttons')}>
        <CardActionBar primary={edit} secondary={pause} more={more} sheetTitle={title} />
      </Sample>
      <Sample note={t('إجراء قيد التنفيذ', 'an action runs')}>
        <CardActionBar primary={edit} secondary={pause} more={more} busy />
      </Sample>
      <Sample note={t('زر رئيسي وحيد', 'a filled button alone')}>
        <CardActionBar
          primary={{ label: t('عدّل الآن', 'Edit now'), filled: true, onPress: nothing }}
        />
      </Sample>
    </SampleGroup>
  );
}

const makeStyles = (c: Palette) => ({
  sheet: {
    padding: spacing[4],
    gap: spacing[4],
    backgroundColor: c.neutral[0],
    borderTopStartRadius: radii.xl,
    borderTopEndRadius: radii.xl,
  },
  chosen: { ...typeface.regular(14), color: c.neutral[700] },
});
