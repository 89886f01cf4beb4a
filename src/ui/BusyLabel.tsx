import type { ReactNode } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { spacing } from './tokens';

type BusyLabelProps = { busy: boolean; color: string; children: ReactNode };

/** Shows a small spinner before a label while its action runs. */
export function BusyLabel({ busy, color, children }: BusyLabelProps) {
  return (
    <View style={row}>
      {busy && (
        <View aria-hidden>
          <ActivityIndicator size="small" color={color} />
        </View>
      )}
      {children}
    </View>
  );
}

const row = {
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'center',
  gap: spacing[2],
} as const;
