import { View } from 'react-native';
import { t } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useThemedStyles } from '@/ui/theme';
import { ConversationListScreen } from './inbox/ConversationListScreen';

export function InboxScreen() {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.screen}>
      <ScreenHeader title={t('الرسائل', 'Messages')} />
      <ConversationListScreen />
    </View>
  );
}

const makeStyles = (c: Palette) => ({ screen: { flex: 1, backgroundColor: c.neutral[0] } });
