import { ActivityIndicator, View } from 'react-native';
import type { User } from '@/core/records/account';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { PersonAvatar } from '@/ui/people/PersonAvatar';
import { useColors, useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { useProfilePhoto } from './useProfilePhoto';

type ProfilePhotoProps = { user: User | null; say: (message: string | null) => void };

export function ProfilePhoto({ user, say }: ProfilePhotoProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const { path, busy, ask } = useProfilePhoto(say);
  const name = user?.display_name?.trim() || user?.first_name || user?.username || '';
  return (
    <View style={styles.block}>
      <PressLink
        accessibilityLabel={t('تغيير الصورة الشخصية', 'Change profile photo')}
        aria-busy={busy}
        disabled={busy}
        onPress={ask}
      >
        <PersonAvatar path={path} name={name} diameter={DIAMETER} />
        {busy && (
          <View style={styles.veil}>
            <ActivityIndicator color={colors.onFill.text} />
          </View>
        )}
        <View style={styles.badge} aria-hidden>
          <Icon name="camera" size={16} tone="inverse" />
        </View>
      </PressLink>
      <Button
        label={t('تغيير الصورة', 'Change photo')}
        variant="ghost"
        disabled={busy}
        onPress={ask}
      />
    </View>
  );
}

const DIAMETER = 96;

const makeStyles = (c: Palette) => ({
  block: { alignItems: 'center', gap: spacing[1] },
  veil: {
    position: 'absolute',
    top: 0,
    start: 0,
    width: DIAMETER,
    height: DIAMETER,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.full,
    backgroundColor: c.overlay.scrim,
  },
  badge: {
    position: 'absolute',
    end: 0,
    bottom: 0,
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: c.neutral[0],
    borderRadius: radii.full,
    backgroundColor: c.fill.brand,
  },
});
