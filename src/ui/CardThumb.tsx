import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useColors } from './theme';
import { useImageFallback } from './useImageFallback';

const BACKDROP_BLUR = 18;
const VEIL_OPACITY = 0.25;

type CardThumbProps = {
  /** Addresses to try, best first. */
  sources: readonly string[];
  backdropSources?: readonly string[];
  style?: StyleProp<ViewStyle>;
  /** None of the sources could be shown. */
  onError?: () => void;
  testID?: string;
};

/** A whole picture in a box of any shape; a blurred copy of it fills the margins. */
export function CardThumb({ sources, backdropSources, style, onError, testID }: CardThumbProps) {
  const colors = useColors();
  const picture = useImageFallback(sources);
  const backdrop = useImageFallback(backdropSources?.length ? backdropSources : sources);
  return (
    <View style={[style, clipped]} testID={testID}>
      {backdrop.url && (
        <Image
          testID={testID && `${testID}-backdrop`}
          source={{ uri: backdrop.url }}
          style={backdropPlace}
          resizeMode="cover"
          resizeMethod="resize"
          blurRadius={BACKDROP_BLUR}
          fadeDuration={0}
          onError={backdrop.advance}
          aria-hidden
        />
      )}
      <View
        style={[
          StyleSheet.absoluteFill,
          { backgroundColor: colors.overlay.scrim, opacity: VEIL_OPACITY, pointerEvents: 'none' },
        ]}
      />
      {picture.url && (
        <Image
          source={{ uri: picture.url }}
          style={StyleSheet.absoluteFill}
          resizeMode="contain"
          resizeMethod="resize"
          fadeDuration={0}
          onError={() => {
            if (!picture.advance()) onError?.();
          }}
        />
      )}
    </View>
  );
}

// The edges of a blurred picture fade out; they stay outside the box.
const OUTSIDE = -2 * BACKDROP_BLUR;
const backdropPlace = {
  position: 'absolute',
  top: OUTSIDE,
  bottom: OUTSIDE,
  start: OUTSIDE,
  end: OUTSIDE,
} as const;
const clipped = { overflow: 'hidden' } as const;
