import { useState } from 'react';
import { Text } from 'react-native';
import { t } from '@/core/words';
import { ActionSheet } from '../ActionSheet';
import { Button } from '../Button';
import { CardActionBar } from '../CardActionBar';
import { ChoiceGroup, ChoiceRow } from '../ChoiceRow';
import { Input } from '../Input';
import { OptionsSheet } from '../OptionsSheet';
import type { Palette } from '../palettes';
import { text } from '../text';
import { useThemedStyles } from '../theme';
import { useAction } from '../useAction';
import { Sample, SampleGroup } from './Sample';

const nothing = () => {};

export function SheetSamples() {
  return (
    <SampleGroup title="Sheets">
      <ActionSheetSample />
      <OptionsSheetSample />
    </SampleGroup>
  );
}

/** Its action runs for a moment, in which nothing closes it, and fails the first time. */
function ActionSheetSample() {
  const [open, setOpen] = useState(false);
  return (
    <Sample note={t('نافذة فيها حقل وإجراء', 'a sheet with a field and an action')}>
      <Button
        variant="secondary"
        label={t('افتح النموذج', 'Open the form')}
        onPress={() => setOpen(true)}
      />
      {open && <RevisionSheet onClose={() => setOpen(false)} />}
    </Sample>
  );
}

function RevisionSheet({ onClose }: { onClose: () => void }) {
  const ACTION_MS = 2000;
  const [text, setText] = useState('');
  const [reason, setReason] = useState('colours');
  const { busy, error, run } = useAction();
  const send = async () => {
    const sent = await run(async () => {
      await new Promise((resolve) => setTimeout(resolve, ACTION_MS));
      if (error === null) throw new Error();
    });
    if (sent) onClose();
  };
  return (
    <ActionSheet
      title={t('طلب تعديل', 'Request a revision')}
      subtitle={t('تصميم شعار احترافي لمقهى في البصرة', 'A professional logo for a café in Basra')}
      onClose={onClose}
      busy={busy}
      error={error}
      secondary={{ label: t('إلغاء', 'Cancel'), onPress: onClose }}
      primary={{ label: t('إرسال', 'Send'), disabled: !text.trim(), onPress: () => void send() }}
    >
      <ChoiceGroup label={t('ما الذي يحتاج تعديلاً؟', 'What needs a change?')}>
        <ChoiceRow
          label={t('الألوان', 'Colours')}
          chosen={reason === 'colours'}
          disabled={busy}
          onPress={() => setReason('colours')}
        />
        <ChoiceRow
          label={t('الخط', 'Lettering')}
          detail={t('حجمه أو شكله', 'Its size or its form')}
          chosen={reason === 'letters'}
          disabled={busy}
          onPress={() => setReason('letters')}
        />
      </ChoiceGroup>
      <Input
        label={t('رسالتك', 'Your message')}
        value={text}
        onChangeText={setText}
        editable={!busy}
        multiline
        numberOfLines={4}
      />
    </ActionSheet>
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
        <CardActionBar primary={edit} secondary={pause} more={more} about={title} />
      </Sample>
      <Sample note={t('إجراء قيد التنفيذ', 'an action runs')}>
        <CardActionBar primary={edit} secondary={pause} more={more} about={title} busy />
      </Sample>
      <Sample note={t('زر رئيسي وحيد', 'a filled button alone')}>
        <CardActionBar
          about={title}
          primary={{ label: t('عدّل الآن', 'Edit now'), filled: true, onPress: nothing }}
        />
      </Sample>
    </SampleGroup>
  );
}

const makeStyles = (c: Palette) => ({
  chosen: text.body(c),
});
