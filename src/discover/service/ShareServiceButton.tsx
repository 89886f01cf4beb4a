import { t } from '@/core/words';
import { share } from '@/device/share';
import { Icon } from '@/ui/Icon';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { radii } from '@/ui/tokens';
import { serviceShareText, serviceShareUrl } from './serviceShare';

type ShareServiceButtonProps = { title: string; slug: string; serviceId: string };

export function ShareServiceButton({ title, slug, serviceId }: ShareServiceButtonProps) {
  const styles = useThemedStyles(makeStyles);
  const openShareSheet = () => {
    const message = `${serviceShareText(title)}\n${serviceShareUrl(slug, serviceId)}`;
    share({ message, title }).catch(() => {});
  };
  return (
    <PressLink
      accessibilityLabel={t('مشاركة الخدمة', 'Share service')}
      onPress={openShareSheet}
      hitSlop={6}
      style={styles.button}
    >
      <Icon name="share" size={20} tone="strong" />
    </PressLink>
  );
}

const makeStyles = (c: Palette) => ({
  button: {
    width: 44,
    height: 44,
    borderRadius: radii.full,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.neutral[0],
  },
});
