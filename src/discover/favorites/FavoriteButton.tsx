import type { FavoriteTarget } from '@/core/records/services';
import { useAuthStore, whenSignedIn } from '@/core/session/authStore';
import { t } from '@/core/words';
import { noteScreenChange } from '@/device/doubleTap';
import { Icon } from '@/ui/Icon';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { doAndTell } from '@/ui/tellDone';
import { useThemedStyles } from '@/ui/theme';
import { toggleFavorite, useFavoriteId, useHeartAtWork } from './favoritesStore';

type FavoriteButtonProps = {
  targetType: FavoriteTarget;
  targetId: string;
  /** The seller or the project's client: nobody keeps what is their own. */
  ownerUserId?: string;
  /** What it keeps, for a screen reader: in a list each card has such a heart. */
  name?: string;
};

/** The heart that keeps a service, a seller or a project. */
export function FavoriteButton({ targetType, targetId, ownerUserId, name }: FavoriteButtonProps) {
  const styles = useThemedStyles(makeStyles);
  const userId = useAuthStore((state) => state.user?.id);
  const selected = useFavoriteId(targetType, targetId) !== null;
  const busy = useHeartAtWork(targetType, targetId);
  if (ownerUserId && ownerUserId === userId) return null;

  const toggle = () => {
    // The second half of a double tap would take it back.
    noteScreenChange();
    const failed = selected
      ? t('تعذّرت الإزالة من المفضلة', 'Could not remove from favorites')
      : t('تعذّرت الإضافة إلى المفضلة', 'Could not add to favorites');
    return doAndTell(failed, () => toggleFavorite(targetType, targetId));
  };

  return (
    <PressLink
      accessibilityLabel={
        selected
          ? t('إزالة من المفضّلة', 'Remove from favorites')
          : t('أضف إلى المفضّلة', 'Add to favorites')
      }
      accessibilityHint={name}
      aria-disabled={busy}
      disabled={busy}
      hitSlop={EXTRA_TOUCH}
      onPress={() => whenSignedIn(toggle)}
      style={[styles.button, selected && styles.selected, busy && styles.dimmed]}
    >
      <Icon name="favorites" size={18} tone={selected ? 'danger' : 'subtle'} filled={selected} />
    </PressLink>
  );
}

const EXTRA_TOUCH = 6;
const BUTTON_SIZE = 36;

const makeStyles = (c: Palette) => ({
  button: {
    width: BUTTON_SIZE,
    height: BUTTON_SIZE,
    borderRadius: BUTTON_SIZE / 2,
    borderWidth: 1,
    borderColor: c.neutral[200],
    backgroundColor: c.overlay.chip,
    alignItems: 'center',
    justifyContent: 'center',
  },
  selected: { backgroundColor: c.danger[50], borderColor: c.danger[200] },
  dimmed: { opacity: 0.6 },
});
