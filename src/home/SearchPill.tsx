import { View } from 'react-native';
import { openBrowse } from '@/core/openScreen';
import { t } from '@/core/words';
import { Icon } from '@/ui/Icon';
import { OneLineText } from '@/ui/OneLineText';
import { PressSurface } from '@/ui/Press';
import { useThemedStyles } from '@/ui/theme';
import { makeHomeStyles } from './homeStyles';

/** Looks like the search field that it leads to. */
export function SearchPill() {
  const home = useThemedStyles(makeHomeStyles);
  return (
    <PressSurface
      accessibilityLabel={t('ابحث عن خدمة على نوفيل', 'Search for a service on Nuvel')}
      testID="home-search"
      onPress={() => openBrowse()}
      style={home.searchPill}
    >
      <View aria-hidden>
        <Icon name="browse" size={20} tone="brand" />
      </View>
      <OneLineText style={home.searchText} minScale={0.8} maxFontScale={1.5}>
        {t('ابحث عن خدمة…', 'Search for a service…')}
      </OneLineText>
    </PressSurface>
  );
}
