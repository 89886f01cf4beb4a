import { View } from 'react-native';
import { t } from '@/core/words';
import { Button, type ButtonVariant } from '../Button';
import { IconButton } from '../IconButton';
import { TextLink } from '../TextLink';
import { spacing } from '../tokens';
import { Sample, SampleGroup } from './Sample';

const VARIANTS: ButtonVariant[] = [
  'primary',
  'secondary',
  'danger',
  'dangerOutline',
  'outline',
  'ghost',
];

const nothing = () => {};

export function ButtonSamples() {
  const send = t('إرسال العرض', 'Send offer');
  return (
    <SampleGroup title="Button">
      {VARIANTS.map((variant) => (
        <Sample key={variant} note={variant}>
          <View style={{ gap: spacing[2] }}>
            <Button variant={variant} label={send} icon="proposals" />
            <View style={{ flexDirection: 'row', gap: spacing[2] }}>
              <Button variant={variant} size="sm" fullWidth={false} label={t('متابعة', 'Next')} />
              <Button
                variant={variant}
                size="sm"
                fullWidth={false}
                disabled
                label={t('معطّل', 'Disabled')}
              />
              <Button
                variant={variant}
                size="sm"
                fullWidth={false}
                loading
                label={t('جارٍ', 'Busy')}
              />
            </View>
          </View>
        </Sample>
      ))}
      <Sample note={t('نص أطول من الزر', 'caption longer than the button')}>
        <View style={{ width: 220 }}>
          <Button
            label={t(
              'أكمل الدفع وابدأ الطلب الآن مع البائع',
              'Complete payment and start the order',
            )}
            trailingIcon="arrow-forward"
          />
        </View>
      </Sample>
      <Sample note={t('أيقونة فقط', 'only an icon')}>
        <View style={{ flexDirection: 'row' }}>
          <IconButton icon="share" label={t('مشاركة', 'Share')} onPress={nothing} />
          <IconButton icon="close" label={t('إغلاق', 'Close')} onPress={nothing} disabled />
        </View>
      </Sample>
      <Sample note={t('كلمات فقط', 'only words')}>
        <TextLink onPress={nothing}>{t('نسيت كلمة المرور؟', 'Forgot password?')}</TextLink>
      </Sample>
    </SampleGroup>
  );
}
