import { useRef, useState } from 'react';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { pictureShape } from '@/device/pictureShape';
import { useColors } from './theme';
import { useImageFallback } from './useImageFallback';

const BACKDROP_BLUR = 18;
const VEIL_OPACITY = 0.25;
/** Margins narrower than this share of the box are not worth a backdrop. */
const NARROW_MARGIN = 0.02;

type CardThumbProps = {
  /** Addresses to try, best first. */
  sources: readonly string[];
  backdropSources?: readonly string[];
  /** Width by height of the box, from callers that know it: measuring costs lists their frames. */
  boxShape?: number;
  style?: StyleProp<ViewStyle>;
  /** None of the sources could be shown. */
  onError?: () => void;
  testID?: string;
};

/** A whole picture in a box of any shape; a blurred copy of it fills the margins, if there are any. */
export function CardThumb({
  sources,
  backdropSources,
  boxShape,
  style,
  onError,
  testID,
}: CardThumbProps) {
  const picture = useImageFallback(sources);
  const measured = useRef<{ box?: number | null; picture?: number | null }>({});
  const [urlWithMargins, setUrlWithMargins] = useState<string | null>(null);

  // A blur is dear to draw, and most pictures have the shape of their box.
  const compare = () => {
    const { box = boxShape, picture: own } = measured.current;
    if (!box || !own || !picture.url) return;
    if (Math.abs(own / box - 1) > NARROW_MARGIN) setUrlWithMargins(picture.url);
  };

  return (
    <View
      style={[style, clipped]}
      testID={testID}
      onLayout={
        boxShape === undefined
          ? ({ nativeEvent: { layout } }) => {
              measured.current.box = layout.height > 0 ? layout.width / layout.height : null;
              compare();
            }
          : undefined
      }
    >
      {picture.url && urlWithMargins === picture.url && (
        <Backdrop
          sources={backdropSources?.length ? backdropSources : sources}
          testID={testID && `${testID}-backdrop`}
        />
      )}
      {picture.url && (
        <Image
          source={{ uri: picture.url }}
          style={StyleSheet.absoluteFill}
          resizeMode="contain"
          resizeMethod="resize"
          fadeDuration={0}
          onLoad={(event) => {
            measured.current.picture = pictureShape(event, picture.url!);
            compare();
          }}
          onError={() => {
            if (!picture.advance()) onError?.();
          }}
        />
      )}
    </View>
  );
}

function Backdrop({ sources, testID }: { sources: readonly string[]; testID?: string }) {
  const colors = useColors();
  const { url, advance } = useImageFallback(sources);
  return (
    <>
      {url && (
        <Image
          testID={testID}
          source={{ uri: url }}
          style={StyleSheet.absoluteFill}
          resizeMode="cover"
          resizeMethod="resize"
          blurRadius={BACKDROP_BLUR}
          fadeDuration={0}
          onError={advance}
          aria-hidden
        />
      )}
      <View
        style={[
          StyleSheet.absoluteFill,
          { backgroundColor: colors.overlay.scrim, opacity: VEIL_OPACITY, pointerEvents: 'none' },
        ]}
      />
    </>
  );
}

const clipped = { overflow: 'hidden' } as const;
