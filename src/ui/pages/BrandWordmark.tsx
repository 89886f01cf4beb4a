import { Image, type ImageStyle, type StyleProp } from 'react-native';
import { t } from '@/core/words';
import { useTheme } from '../theme';

/** Height for each unit of width. */
export const WORDMARK_RATIO = 182 / 654;

const PICTURES = t(
  {
    light: require('../../../assets/logo-wordmark-ar.png'),
    dark: require('../../../assets/logo-wordmark-ar-dark.png'),
  },
  {
    light: require('../../../assets/logo-wordmark.png'),
    dark: require('../../../assets/logo-wordmark-dark.png'),
  },
);

export function BrandWordmark({ width, style }: { width: number; style?: StyleProp<ImageStyle> }) {
  const { scheme } = useTheme();
  return (
    <Image
      source={PICTURES[scheme]}
      resizeMode="contain"
      role="img"
      accessibilityLabel={t('نوفيل', 'Nuvel')}
      accessibilityIgnoresInvertColors
      style={[{ width, height: Math.round(width * WORDMARK_RATIO) }, style]}
    />
  );
}
