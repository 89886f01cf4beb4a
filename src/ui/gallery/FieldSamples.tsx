import { useState } from 'react';
import { View } from 'react-native';
import { t } from '@/core/words';
import { Input } from '../Input';
import { LongTextField } from '../LongTextField';
import { SampleGroup } from './Sample';

export function FieldSamples() {
  const [name, setName] = useState('');
  const [phone, setPhone] = useState('0770 123 4567');
  const [about, setAbout] = useState(
    t(
      'أحتاج تصميم شعار لمقهى في البصرة، بألوان هادئة وخط عربي واضح.',
      'I need a logo for a café in Basra, with calm colours and clear lettering.',
    ),
  );
  const [password, setPassword] = useState('Baghdad-2027');
  return (
    <SampleGroup title="Input">
      <View>
        <Input
          label={t('الاسم الكامل', 'Full name')}
          required
          value={name}
          onChangeText={setName}
          placeholder={t('مثال: زينب كريم', 'For example: Zainab Karim')}
          helperText={t('كما يظهر للآخرين', 'As others see it')}
        />
        <Input
          label={t('رقم الهاتف', 'Phone number')}
          forceLtr
          keyboardType="phone-pad"
          value={phone}
          onChangeText={setPhone}
          errorText={t('هذا الرقم مسجّل من قبل', 'This number is already registered')}
        />
        <Input
          label={t('كلمة المرور', 'Password')}
          secureTextEntry
          value={password}
          onChangeText={setPassword}
        />
        <Input
          label={t('البريد الإلكتروني', 'E-mail')}
          forceLtr
          editable={false}
          value="zainab@example.com"
        />
        <LongTextField
          label={t('وصف المشروع', 'Project description')}
          optional
          lines={4}
          min={80}
          max={1000}
          value={about}
          onChange={setAbout}
        />
      </View>
    </SampleGroup>
  );
}
