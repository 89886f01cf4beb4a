import { useState } from 'react';
import { View } from 'react-native';
import { openConversation, useOpenScreen } from '@/core/openScreen';
import type { FreelancerProfile } from '@/core/records/account';
import { whenSignedIn } from '@/core/session/authStore';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { SearchBar } from '../browse/SearchBar';
import { PreOrderDmModal } from '../firstContact/PreOrderDmModal';
import { SellerFilterRow } from './SellerFilterRow';
import { SellerListBody } from './SellerListBody';
import { sellerRowName } from './SellerRow';
import { useSellerSearch } from './useSellerSearch';

/** Everyone who sells, searched by name, title or skill. */
export function FreelancerListScreen() {
  const styles = useThemedStyles(makeStyles);
  const openScreen = useOpenScreen();
  const leave = useBackNavigation();
  const search = useSellerSearch();
  const [writingTo, setWritingTo] = useState<FreelancerProfile | null>(null);

  const open = ({ username }: FreelancerProfile) =>
    openScreen({ kind: 'freelancer_profile', username });
  const message = (seller: FreelancerProfile) => whenSignedIn(() => setWritingTo(seller));

  return (
    <View style={styles.screen}>
      <ScreenHeader title={t('ابحث عن بائعين', 'Find sellers')} onBack={leave} />
      <View style={styles.search}>
        <SearchBar
          value={search.text}
          onChangeText={search.setText}
          placeholder={t('ابحث بالاسم أو العنوان أو المهارة…', 'Search by name, title, or skill…')}
        />
      </View>
      <SellerFilterRow criteria={search.criteria} onChange={search.change} />
      <View style={styles.body}>
        <SellerListBody search={search} onOpen={open} onMessage={message} />
      </View>
      {writingTo && (
        <PreOrderDmModal
          visible
          freelancerId={writingTo.id}
          freelancerName={sellerRowName(writingTo)}
          onClose={() => setWritingTo(null)}
          onSent={(conversationId) => {
            setWritingTo(null);
            openConversation(conversationId);
          }}
        />
      )}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  search: { paddingHorizontal: PAGE_SIDE, paddingTop: spacing[3] },
  body: { flex: 1 },
});
