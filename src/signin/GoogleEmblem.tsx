import { View } from 'react-native';
import { Path, Svg } from 'react-native-svg';

// Arcs of one ring around (12, 12), and the bar that reaches into it.
const STROKES = [
  { color: '#ea4335', path: 'M18.01 5.99 A8.5 8.5 0 0 0 4.64 7.75' },
  { color: '#fbbc05', path: 'M4.64 7.75 A8.5 8.5 0 0 0 4.64 16.25' },
  { color: '#34a853', path: 'M4.64 16.25 A8.5 8.5 0 0 0 17.46 18.51' },
  { color: '#4285f4', path: 'M17.46 18.51 A8.5 8.5 0 0 0 20.5 12 H12' },
];

export function GoogleEmblem({ size = 18 }: { size?: number }) {
  return (
    <View aria-hidden>
      <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
        {STROKES.map(({ color, path }) => (
          <Path key={color} d={path} stroke={color} strokeWidth={4} strokeLinejoin="miter" />
        ))}
      </Svg>
    </View>
  );
}
