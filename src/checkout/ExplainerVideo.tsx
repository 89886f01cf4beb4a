import { useRef, useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { openUrl } from '@/core/openUrl';
import { useTabVisible } from '@/core/tabPlace';
import { formatCount, isAr, t } from '@/core/words';
import { announcedAlert } from '@/device/announced';
import { VideoView, videoAvailable } from '@/device/VideoView';
import { Icon } from '@/ui/Icon';
import { PressLink, PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { revealPart } from '@/ui/revealFocusedField';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { cardFace, radii, spacing } from '@/ui/tokens';
import { clipUrls, clock, type ExplainerClip } from './explainerClips';

interface ExplainerVideoProps {
  clip: ExplainerClip;
  /** Begins as one line, which loads nothing. */
  folded?: boolean;
}

/** A short film where people hesitate; its data is spent only when they ask for it. */
export function ExplainerVideo({ clip, folded = false }: ExplainerVideoProps) {
  const [open, setOpen] = useState(!folded);
  const card = useRef<View>(null);
  const unfold = () => {
    setOpen(true);
    revealPart(card);
  };
  return open ? (
    <View ref={card}>
      <ClipCard clip={clip} />
    </View>
  ) : (
    <FoldedClip clip={clip} onOpen={unfold} />
  );
}

const titleOf = (clip: ExplainerClip) => t(clip.titleAr, clip.titleEn);

function detailsOf({ durationSeconds, sizeMb }: ExplainerClip): string {
  const length = clock(durationSeconds);
  return isAr
    ? `${length} · ${formatCount(sizeMb)} ميغابايت · بالعربية`
    : `${length} · ${sizeMb} MB · Arabic`;
}

function FoldedClip({ clip, onOpen }: { clip: ExplainerClip; onOpen: () => void }) {
  const styles = useThemedStyles(makeStyles);
  const label = t(`شاهد: ${titleOf(clip)}`, `Watch: ${titleOf(clip)}`);
  return (
    <PressSurface
      accessibilityLabel={label}
      accessibilityHint={detailsOf(clip)}
      onPress={onOpen}
      style={styles.folded}
    >
      <View aria-hidden>
        <Icon name="play" size={18} tone="brand" filled />
      </View>
      <View style={styles.foldedTexts}>
        <Text style={styles.foldedTitle}>{label}</Text>
        <Text style={styles.details}>{detailsOf(clip)}</Text>
      </View>
    </PressSurface>
  );
}

function ClipCard({ clip }: { clip: ExplainerClip }) {
  const styles = useThemedStyles(makeStyles);
  const visible = useTabVisible();
  const [playing, setPlaying] = useState(false);
  const [failed, setFailed] = useState(false);
  // Its sound would go on over whatever the person looks at now.
  if (playing && !visible) setPlaying(false);
  const { video, poster } = clipUrls(clip.id);

  const start = () => {
    if (videoAvailable()) {
      setFailed(false);
      setPlaying(true);
    } else void openUrl(video);
  };
  const stopWithError = () => {
    setPlaying(false);
    setFailed(true);
  };

  return (
    <View style={styles.card}>
      {playing ? (
        <VideoView
          address={video}
          poster={poster}
          onEnded={() => setPlaying(false)}
          onFailed={stopWithError}
          style={styles.frame}
          accessibilityLabel={titleOf(clip)}
        />
      ) : (
        <Poster address={poster} title={titleOf(clip)} onPlay={start} />
      )}
      <View style={styles.caption}>
        <Text style={styles.title}>{titleOf(clip)}</Text>
        <Text style={styles.details}>{detailsOf(clip)}</Text>
        {failed && (
          <Text style={styles.error} {...announcedAlert}>
            {t(
              'تعذّر تشغيل الفيديو. تحقّق من الاتصال وحاول مرة أخرى.',
              "Couldn't play the video. Check your connection and try again.",
            )}
          </Text>
        )}
      </View>
    </View>
  );
}

type PosterProps = { address: string; title: string; onPlay: () => void };

function Poster({ address, title, onPlay }: PosterProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  return (
    <PressLink
      accessibilityLabel={t(`تشغيل الفيديو: ${title}`, `Play video: ${title}`)}
      onPress={onPlay}
      style={styles.frame}
    >
      <Image
        source={{ uri: address }}
        style={StyleSheet.absoluteFill}
        resizeMode="cover"
        accessible={false}
      />
      <View style={styles.badge}>
        <Icon name="play" size={24} color={colors.onFill.text} filled />
      </View>
    </PressLink>
  );
}

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), overflow: 'hidden' },
  frame: {
    width: '100%',
    aspectRatio: 16 / 9,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#14171c',
  },
  badge: {
    width: 56,
    height: 56,
    // The triangle's weight lies to the left of its box.
    paddingStart: isAr ? 0 : 4,
    paddingEnd: isAr ? 4 : 0,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.full,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  caption: { paddingVertical: spacing[3], paddingHorizontal: spacing[4], gap: 2 },
  title: text.heading(c),
  details: text.note(c),
  error: { ...text.note(c), marginTop: spacing[1], color: c.danger[700] },
  folded: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    paddingVertical: spacing[2],
    paddingHorizontal: spacing[3],
    borderRadius: radii.lg,
    backgroundColor: c.brand[50],
  },
  foldedTexts: { flex: 1 },
  foldedTitle: { ...text.label(c), color: c.brand[700] },
});
