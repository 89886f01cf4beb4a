import { View } from 'react-native';
import { Icon } from '@/ui/Icon';

type FavoriteButtonProps = {
  targetType: 'service' | 'freelancer' | 'job';
  targetId: string;
  ownerUserId?: string;
  variant?: 'card';
};

export function FavoriteButton(_props: FavoriteButtonProps) {
  return (
    <View>
      <Icon name="favorites" size={20} />
    </View>
  );
}
