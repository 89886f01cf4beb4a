import { type ComponentType, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { isAr, t } from '@/core/words';
import { AlertHost } from '@/device/alerts';
import { setNextDirection } from '@/device/direction';
import { InsetsProvider } from '@/device/insets';
import { PhoneFrame } from '@/device/PhoneFrame';
import { restartApp } from '@/device/restart';
import { DEVICE_SWITCH_KEY, deviceSwitch } from '@/device/sandboxBuild';
import { Button } from '../Button';
import type { Palette } from '../palettes';
import { ScreenHeader } from '../ScreenHeader';
import { FixedScheme, type Scheme, ThemeProvider, useTheme, useThemedStyles } from '../theme';
import { spacing } from '../tokens';
import { ButtonSamples } from './ButtonSamples';
import { ChoiceSamples } from './ChoiceSamples';
import { DeviceSamples } from './DeviceSamples';
import { FieldSamples } from './FieldSamples';
import { IconSamples } from './IconSamples';
import { LanguageSamples } from './LanguageSamples';
import { NativeSamples } from './NativeSamples';
import { PictureSamples } from './PictureSamples';
import { PlaceholderSamples } from './PlaceholderSamples';
import { RoleSamples } from './RoleSamples';
import { CardActionSamples, SheetSamples } from './SheetSamples';
import { TextSamples } from './TextSamples';
import { WordSamples } from './WordSamples';

/** Every file of samples, in the order of the page. */
const SAMPLES: ComponentType[] = [
  RoleSamples,
  DeviceSamples,
  NativeSamples,
  WordSamples,
  ButtonSamples,
  IconSamples,
  FieldSamples,
  ChoiceSamples,
  LanguageSamples,
  SheetSamples,
  CardActionSamples,
  PlaceholderSamples,
  PictureSamples,
  TextSamples,
];

export function GalleryPage() {
  return (
    <InsetsProvider>
      <PhoneFrame>
        <ThemeProvider>
          <Gallery />
          <AlertHost />
        </ThemeProvider>
      </PhoneFrame>
    </InsetsProvider>
  );
}

function Gallery() {
  const { hydrated, scheme } = useTheme();
  return hydrated ? <SwitchableGallery initialScheme={scheme} /> : null;
}

function SwitchableGallery({ initialScheme }: { initialScheme: Scheme }) {
  const [scheme, setScheme] = useState(initialScheme);
  return (
    <FixedScheme scheme={scheme}>
      <GalleryBody onScheme={() => setScheme(scheme === 'dark' ? 'light' : 'dark')} />
    </FixedScheme>
  );
}

const LARGE_FONT_SCALE = 1.3;

function restartWithFontScale(fontScale: number): void {
  localStorage.setItem(DEVICE_SWITCH_KEY, JSON.stringify({ ...deviceSwitch(), fontScale }));
  void restartApp();
}

function restartInOtherLanguage(): void {
  setNextDirection(!isAr);
  void restartApp();
}

function GalleryBody({ onScheme }: { onScheme: () => void }) {
  const { scheme } = useTheme();
  const styles = useThemedStyles(makeStyles);
  const large = (deviceSwitch().fontScale ?? 1) > 1;
  return (
    <View style={styles.page}>
      <ScreenHeader title={t('معرض العناصر', 'Gallery')} />
      <View style={styles.controls}>
        <Button
          size="sm"
          variant="outline"
          fullWidth={false}
          label={isAr ? 'English' : 'العربية'}
          onPress={restartInOtherLanguage}
        />
        <Button
          size="sm"
          variant="outline"
          fullWidth={false}
          label={scheme === 'dark' ? t('فاتح', 'Light') : t('داكن', 'Dark')}
          onPress={onScheme}
        />
        <Button
          size="sm"
          variant="outline"
          fullWidth={false}
          label={large ? t('خط عادي', 'Normal text') : t('خط كبير', 'Large text')}
          onPress={() => restartWithFontScale(large ? 1 : LARGE_FONT_SCALE)}
        />
      </View>
      <ScrollView contentContainerStyle={styles.samples}>
        {SAMPLES.map((Samples, index) => (
          <Samples key={index} />
        ))}
      </ScrollView>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  page: { flex: 1, backgroundColor: c.neutral[50] },
  controls: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: spacing[2],
    padding: spacing[2],
  },
  samples: { gap: spacing[4], padding: spacing[4], paddingBottom: spacing[16] },
});
