import { createElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { deviceSwitch } from './sandboxBuild';
import type { VideoViewProps } from './VideoView';

export function videoAvailable(): boolean {
  return !deviceSwitch().noVideo;
}

export function VideoView({
  address,
  poster,
  onEnded,
  onFailed,
  style,
  accessibilityLabel,
}: VideoViewProps) {
  return (
    <View style={[styles.frame, style]}>
      {createElement('video', {
        src: address,
        poster,
        autoPlay: true,
        controls: true,
        playsInline: true,
        'aria-label': accessibilityLabel,
        onEnded,
        onError: onFailed,
        style: { width: '100%', height: '100%', objectFit: 'contain' },
      })}
    </View>
  );
}

const styles = StyleSheet.create({ frame: { backgroundColor: '#000', overflow: 'hidden' } });
