import type { ReactElement, ReactNode } from 'react';
import { type RefreshControlProps, ScrollView, Text, View } from 'react-native';
import { announced, announcedAlert } from '@/device/announced';
import { Button } from './Button';
import { Icon, type IconName } from './Icon';
import type { Palette } from './palettes';
import { text } from './text';
import { useColors, useThemedStyles } from './theme';
import { radii, spacing } from './tokens';

type StateAction = { label: string; onPress: () => void; testID?: string };

type EmptyStateProps = {
  icon: IconName;
  title?: string;
  body?: string;
  action?: StateAction;
  secondaryAction?: StateAction;
  tone?: 'neutral' | 'error';
  /** Takes only its own height, for use inside a page. */
  compact?: boolean;
  refreshControl?: ReactElement<RefreshControlProps>;
  footer?: ReactNode;
  testID?: string;
};

/** The centred message of an empty list or a screen that could not load. */
export function EmptyState({ refreshControl, ...message }: EmptyStateProps) {
  const styles = useThemedStyles(makeStyles);
  if (message.compact && !refreshControl) return <Message {...message} />;
  return (
    <ScrollView
      style={styles.scroll}
      contentContainerStyle={styles.scrollContent}
      refreshControl={refreshControl}
      keyboardShouldPersistTaps="handled"
    >
      <Message {...message} />
    </ScrollView>
  );
}

function Message({
  icon,
  title,
  body,
  action,
  secondaryAction,
  tone = 'neutral',
  compact = false,
  footer,
  testID = 'empty-state',
}: Omit<EmptyStateProps, 'refreshControl'>) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const isError = tone === 'error';
  const ramp = isError ? colors.danger : colors.brand;
  return (
    <View
      testID={testID}
      style={[styles.block, compact && styles.blockCompact]}
      {...(isError && announcedAlert)}
    >
      <View
        style={[styles.tile, compact && styles.tileCompact, { backgroundColor: ramp[50] }]}
        aria-hidden
      >
        <Icon name={icon} size={compact ? 24 : 32} strokeWidth={1.75} color={ramp[600]} />
      </View>
      {title ? (
        <Text style={styles.title} {...(!isError && announced)} role="heading">
          {title}
        </Text>
      ) : null}
      {body ? <Text style={styles.body}>{body}</Text> : null}
      {(action || secondaryAction) && (
        <View style={styles.actions}>
          {action && (
            <Button
              label={action.label}
              onPress={action.onPress}
              variant={isError ? 'secondary' : 'primary'}
              size={isError ? 'sm' : 'md'}
              fullWidth={false}
              testID={action.testID ?? `${testID}-action`}
            />
          )}
          {secondaryAction && (
            <Button
              label={secondaryAction.label}
              onPress={secondaryAction.onPress}
              variant="ghost"
              testID={secondaryAction.testID ?? `${testID}-secondary`}
            />
          )}
        </View>
      )}
      {footer ? <View style={styles.footer}>{footer}</View> : null}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  scroll: { flex: 1 },
  scrollContent: { flexGrow: 1, justifyContent: 'center' },
  block: { alignItems: 'center', paddingHorizontal: spacing[6], paddingVertical: spacing[8] },
  blockCompact: { paddingVertical: spacing[5] },
  tile: {
    width: 72,
    height: 72,
    borderRadius: radii.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  tileCompact: { width: 52, height: 52 },
  title: {
    ...text.title(c),
    marginTop: spacing[4],
    textAlign: 'center',
  },
  body: {
    ...text.body(c),
    marginTop: spacing[2],
    maxWidth: 320,
    textAlign: 'center',
  },
  actions: { marginTop: spacing[5], alignItems: 'center', gap: spacing[2] },
  footer: { alignSelf: 'stretch', marginTop: spacing[4] },
});
