import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import { View } from 'react-native';
import { isAr } from '@/core/words';
import { useColors } from './theme';

interface BackChevronProps {
  tone?: 'brand' | 'neutral';
  size?: number;
}

/** The glyph of every back button; the pressable around it carries the spoken name. */
export function BackChevron({ tone = 'brand', size = 22 }: BackChevronProps) {
  const colors = useColors();
  return (
    <View testID="back-chevron" aria-hidden style={isAr && { transform: [{ scaleX: -1 }] }}>
      <ChevronLeft
        size={size}
        strokeWidth={2.25}
        color={tone === 'brand' ? colors.brand[600] : colors.neutral[800]}
      />
    </View>
  );
}
