import { useEffect, useRef, useState } from 'react';
import { Animated, Text, View } from 'react-native';
import { t } from '@/core/words';
import { announced } from '@/device/announced';
import { useInsets } from '@/device/insets';
import { timeToReach } from '@/device/screenReader';
import { setTopNotice, TopNoticePlace } from '@/device/topNotice';
import { Icon } from '@/ui/Icon';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, elevation, radii, spacing } from '@/ui/tokens';
import { type ForegroundBannerPayload, isOpenThread, onForegroundBanner } from './bannerSlot';
import { notificationIconName } from './notificationIcons';

const SLIDE_IN_MS = 220;
const SHOWN_MS = 5000;
const FADE_OUT_MS = 180;
const SLIDE_DISTANCE = 120;

function useBanner() {
  const [banner, setBanner] = useState<ForegroundBannerPayload | null>(null);
  const [progress] = useState(() => new Animated.Value(0));
  const hideTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const latest = useRef<ForegroundBannerPayload>(null);

  useEffect(() => {
    const run = (toValue: number, duration: number) =>
      Animated.timing(progress, { toValue, duration, useNativeDriver: true });
    const hide = () =>
      run(0, FADE_OUT_MS).start(({ finished }) => {
        if (finished) setBanner(null);
      });
    const stop = onForegroundBanner(async (payload) => {
      if (isOpenThread(payload.data)) return;
      clearTimeout(hideTimer.current);
      latest.current = payload;
      setBanner(payload);
      // This also ends the fade-out of the banner before, which then removes nothing.
      progress.setValue(0);
      run(1, SLIDE_IN_MS).start();
      const shownFor = await timeToReach(SHOWN_MS);
      if (latest.current === payload) hideTimer.current = setTimeout(hide, shownFor);
    });
    return () => {
      stop();
      latest.current = null;
      clearTimeout(hideTimer.current);
    };
  }, [progress]);

  const open = () => {
    latest.current = null;
    clearTimeout(hideTimer.current);
    setBanner(null);
    banner?.open();
  };
  return { banner, progress, open };
}

/** Shows a push that arrives while the app is open: the phone itself keeps quiet then. */
export function ForegroundBanner() {
  const { banner, progress, open } = useBanner();
  useEffect(() => {
    setTopNotice(banner && <BannerCard banner={banner} progress={progress} onPress={open} />);
  }, [banner, progress, open]);
  useEffect(() => () => setTopNotice(null), []);
  return <TopNoticePlace />;
}

type BannerCardProps = {
  banner: ForegroundBannerPayload;
  progress: Animated.Value;
  onPress: () => void;
};

function BannerCard({ banner, progress, onPress }: BannerCardProps) {
  const styles = useThemedStyles(makeStyles);
  const { top } = useInsets();
  const translateY = progress.interpolate({
    inputRange: [0, 1],
    outputRange: [-SLIDE_DISTANCE, 0],
  });
  return (
    <Animated.View
      style={[
        styles.place,
        { top: top + spacing[2], opacity: progress, transform: [{ translateY }] },
      ]}
    >
      <PressSurface
        {...announced}
        role="button"
        accessibilityHint={t('اضغط للفتح', 'Tap to open')}
        testID="foreground-banner"
        onPress={onPress}
        style={styles.card}
      >
        <View style={styles.tile} aria-hidden>
          <Icon name={notificationIconName(banner.data.type ?? '')} size={20} tone="brand" />
        </View>
        <View style={styles.texts}>
          <Text style={styles.title} numberOfLines={1}>
            {banner.title}
          </Text>
          {banner.body !== '' && (
            <Text style={styles.body} numberOfLines={2}>
              {banner.body}
            </Text>
          )}
        </View>
      </PressSurface>
    </Animated.View>
  );
}

const ABOVE_ALL = 1000;

const makeStyles = (c: Palette) => ({
  place: {
    position: 'absolute',
    start: spacing[3],
    end: spacing[3],
    zIndex: ABOVE_ALL,
  },
  card: {
    ...cardFace(c),
    ...elevation.lg,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    minHeight: 64,
    paddingVertical: spacing[3],
    paddingHorizontal: spacing[4],
    borderRadius: radii['2xl'],
  },
  tile: {
    width: 40,
    height: 40,
    borderRadius: radii.xl,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: c.brand[50],
  },
  texts: { flex: 1 },
  title: text.label(c),
  body: { ...text.body(c), color: c.neutral[600] },
});
