import { requireOptionalNativeModule } from 'expo';
import { VideoView as PlayerView, useVideoPlayer } from 'expo-video';
import { useEffect, useState } from 'react';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

export type VideoViewProps = {
  address: string;
  /** Picture shown until the video has its first frame. */
  poster?: string;
  onEnded?: () => void;
  onFailed?: () => void;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
};

export function videoAvailable(): boolean {
  return requireOptionalNativeModule('ExpoVideo') != null;
}

/** Plays at once, whole picture, with the player's own controls. */
export function VideoView({
  address,
  poster,
  onEnded,
  onFailed,
  style,
  accessibilityLabel,
}: VideoViewProps) {
  const [started, setStarted] = useState(false);
  const player = useVideoPlayer(address, (fresh) => fresh.play());

  useEffect(() => {
    const ended = player.addListener('playToEnd', () => onEnded?.());
    const status = player.addListener('statusChange', (change) => {
      if (change.status === 'error') onFailed?.();
    });
    return () => {
      ended.remove();
      status.remove();
    };
  }, [player, onEnded, onFailed]);

  return (
    <View style={[styles.frame, style]} accessibilityLabel={accessibilityLabel}>
      <PlayerView
        player={player}
        style={StyleSheet.absoluteFill}
        contentFit="contain"
        nativeControls
        onFirstFrameRender={() => setStarted(true)}
      />
      {poster && !started ? (
        <Image
          source={{ uri: poster }}
          style={StyleSheet.absoluteFill}
          resizeMode="contain"
          accessible={false}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({ frame: { backgroundColor: '#000', overflow: 'hidden' } });
