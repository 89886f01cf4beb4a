import { View } from 'react-native';
import { Button } from './Button';
import { spacing } from './tokens';

type StateActionProps = { label: string; onPress: () => void; testID?: string };

/** The single button under a state message. */
export function StateAction({ label, onPress, testID }: StateActionProps) {
  return (
    <View style={place}>
      <Button
        label={label}
        onPress={onPress}
        variant="secondary"
        size="sm"
        fullWidth={false}
        testID={testID}
      />
    </View>
  );
}

const place = { alignItems: 'center', marginTop: spacing[4] } as const;
