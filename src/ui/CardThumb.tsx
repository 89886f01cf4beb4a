import { type ReactNode, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { pictureShape } from '@/device/pictureShape';
import { Picture } from './Picture';
import { useColors } from './theme';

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
  /** Stands in the middle of the box when there is no picture, or none that loads. */
  placeholder?: ReactNode;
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
  placeholder,
  onError,
  testID,
}: CardThumbProps) {
  const measured = useRef<{ box?: number | null; picture?: number | null; url?: string }>({});
  const [urlWithMargins, setUrlWithMargins] = useState<string>();

  // A blur is dear to draw, and most pictures have the shape of their box.
  const compare = () => {
    const { box = boxShape, picture, url } = measured.current;
    if (box && picture && Math.abs(picture / box - 1) > NARROW_MARGIN) setUrlWithMargins(url);
  };

  return (
    <View
      style={[style, frame]}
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
      {urlWithMargins && sources.includes(urlWithMargins) && (
        <Backdrop
          sources={backdropSources?.length ? backdropSources : sources}
          testID={testID && `${testID}-backdrop`}
        />
      )}
      <Picture
        sources={sources}
        placeholder={placeholder}
        style={StyleSheet.absoluteFill}
        resizeMode="contain"
        onLoad={(event, url) => {
          Object.assign(measured.current, { picture: pictureShape(event, url), url });
          compare();
        }}
        onError={onError}
      />
    </View>
  );
}

function Backdrop({ sources, testID }: { sources: readonly string[]; testID?: string }) {
  const colors = useColors();
  return (
    <>
      <Picture
        testID={testID}
        sources={sources}
        style={StyleSheet.absoluteFill}
        resizeMode="cover"
        blurRadius={BACKDROP_BLUR}
        aria-hidden
      />
      <View
        style={[
          StyleSheet.absoluteFill,
          { backgroundColor: colors.overlay.scrim, opacity: VEIL_OPACITY, pointerEvents: 'none' },
        ]}
      />
    </>
  );
}

const frame = { overflow: 'hidden', alignItems: 'center', justifyContent: 'center' } as const;
