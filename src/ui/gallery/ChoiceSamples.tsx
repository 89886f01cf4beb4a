import { useState } from 'react';
import { View } from 'react-native';
import { formatCount, isAr, t } from '@/core/words';
import { ChoiceChips, TickChips } from '../ChoiceChips';
import { ChoiceGroup, ChoiceRow } from '../ChoiceRow';
import { formatIqd } from '../money';
import { Segments } from '../Segments';
import { Toggle } from '../Toggle';
import { spacing } from '../tokens';
import { Sample, SampleGroup } from './Sample';

export function ChoiceSamples() {
  const [side, setSide] = useState<'buy' | 'sell'>('buy');
  const [on, setOn] = useState(true);
  const segments = {
    label: t('شراء أو بيع', 'Buying or selling'),
    segments: [
      { value: 'buy' as const, label: t('شراء', 'Buying') },
      { value: 'sell' as const, label: t('بيع', 'Selling') },
    ],
    selected: side,
    onSelect: setSide,
  };
  const toggle = { accessibilityLabel: t('البريد اليومي', 'Daily email'), onValueChange: setOn };
  return (
    <SampleGroup title="Segments, Toggle, ChoiceRow, ChoiceChips">
      <Sample note={t('ألسنة', 'tabs')}>
        <Segments kind="tab" {...segments} />
      </Sample>
      <Sample note={t('اختيار مختصر، معطّل', 'compact choice, disabled')}>
        <Segments compact disabled {...segments} />
      </Sample>
      <Sample note={t('مفتاح', 'switch')}>
        <Toggle value={on} {...toggle} />
      </Sample>
      <Sample note={t('جواب ناقص', 'missing answer')}>
        <Toggle value={false} missing {...toggle} />
      </Sample>
      <Sample note={t('معطّل', 'disabled')}>
        <Toggle value disabled {...toggle} />
      </Sample>
      <Sample note={t('صفوف اختيار', 'choice rows')}>
        <PackageChoices />
      </Sample>
      <Sample note={t('اختيارات قصيرة', 'short choices')}>
        <ShortChoices />
      </Sample>
    </SampleGroup>
  );
}

function ShortChoices() {
  const [days, setDays] = useState(3);
  const [format, setFormat] = useState<string | null>('PDF');
  return (
    <View>
      <ChoiceChips
        label={t('كم يوماً', 'How many days')}
        required
        choices={[1, 3, 7].map((value) => ({ value, label: formatCount(value) }))}
        selected={days}
        onSelect={setDays}
      />
      <TickChips
        label={t('صيغ الملفات', 'File formats')}
        choices={['PNG', 'PDF'].map((value) => ({ value, label: value }))}
        ticked={format ? [format] : []}
        onToggle={(value) => setFormat(value === format ? null : value)}
      />
    </View>
  );
}

function PackageChoices() {
  const [chosen, setChosen] = useState('basic');
  const [fast, setFast] = useState(true);
  return (
    <View style={{ gap: spacing[4] }}>
      <ChoiceGroup label={t('الباقات', 'Packages')}>
        <ChoiceRow
          label={t('أساسية', 'Basic')}
          detail={t('٣ أيام · تعديلان', '3 days · 2 revisions')}
          end={formatIqd(25000, isAr)}
          chosen={chosen === 'basic'}
          onPress={() => setChosen('basic')}
        />
        <ChoiceRow
          label={t('مميزة', 'Premium')}
          detail={t('٧ أيام · ٥ تعديلات', '7 days · 5 revisions')}
          end={formatIqd(90000, isAr)}
          chosen={chosen === 'premium'}
          onPress={() => setChosen('premium')}
        />
        <ChoiceRow
          label={t('زين كاش', 'Zain Cash')}
          reason={t('غير متاح حالياً', 'Not available right now')}
          chosen={false}
          onPress={() => {}}
        />
        <ChoiceRow
          danger
          label={t('إلغاء الطلب', 'Cancel the order')}
          chosen={chosen === 'cancel'}
          onPress={() => setChosen('cancel')}
        />
      </ChoiceGroup>
      <ChoiceRow
        kind="checkbox"
        label={t('تسليم خلال ٢٤ ساعة', 'Delivery within 24 hours')}
        end={`+ ${formatIqd(10000, isAr)}`}
        chosen={fast}
        onPress={() => setFast(!fast)}
      />
    </View>
  );
}
