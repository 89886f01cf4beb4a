import { Text, View } from 'react-native';
import { bidiIsolate, t } from '@/core/words';
import { useThemedStyles } from '@/ui/theme';
import { makeHomeStyles } from './homeStyles';
import type { HomeViewer } from './homeViewer';

export const GUEST_GREETING = t('أهلاً بك في نوفيل', 'Welcome to Nuvel');
export const GUEST_SUBTITLE = t(
  'اطلب خدمات من بائعين عراقيين، بالدينار العراقي.',
  'Order services from Iraqi sellers, priced in IQD.',
);

export function HomeGreeting({ viewer }: { viewer: HomeViewer }) {
  const home = useThemedStyles(makeHomeStyles);
  const name = bidiIsolate(viewer.firstName);
  const subtitle = subtitleFor(viewer);
  return (
    <View style={home.greeting}>
      <Text style={home.greetingTitle} role="heading" aria-level={1} maxFontSizeMultiplier={1.3}>
        {viewer.signedIn ? t(`أهلاً، ${name}`, `Hi, ${name}`) : GUEST_GREETING}
      </Text>
      {subtitle && (
        <Text style={home.greetingSubtitle} maxFontSizeMultiplier={1.5}>
          {subtitle}
        </Text>
      )}
    </View>
  );
}

function subtitleFor({ signedIn, staff, sellerHome }: HomeViewer): string | null {
  if (staff) return null;
  if (sellerHome) {
    return t(
      'ما ينتظرك اليوم: طلباتك وتعديلاتك وأرباحك.',
      'What needs you today: orders, edits and earnings.',
    );
  }
  if (!signedIn) return GUEST_SUBTITLE;
  return t('ابحث عن بائعين عراقيين لما تحتاجه.', 'Find Iraqi sellers for what you need.');
}
