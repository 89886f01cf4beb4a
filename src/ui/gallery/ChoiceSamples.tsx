import { useState } from 'react';
import { t } from '@/core/words';
import { Segments } from '../Segments';
import { Toggle } from '../Toggle';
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
    <SampleGroup title="Segments, Toggle">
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
    </SampleGroup>
  );
}
