import { useState } from 'react';
import { type GestureResponderEvent, Pressable, Text, View } from 'react-native';
import { t } from '@/core/words';
import { fontScale } from '@/device/fontScale';
import { usePageSize } from '@/device/pageSize';
import { ActionGlyph, type ActionIcon } from './ActionGlyph';
import { BusyLabel } from './BusyLabel';
import { ModalSheet } from './ModalSheet';
import { OneLineText } from './OneLineText';
import { PressSurface } from './Press';
import type { Palette } from './palettes';
import { useControlPlace } from './readingPlace';
import { text } from './text';
import { useColors, useThemedStyles } from './theme';
import { radii, spacing, typeface } from './tokens';

export type CardAction = {
  label: string;
  icon?: ActionIcon;
  onPress: () => void;
  testID?: string;
};

export type MoreCardAction = CardAction & { tone?: 'danger'; hint?: string };

type CardActionBarProps = {
  primary?: CardAction & { filled?: boolean };
  secondary?: CardAction;
  more?: readonly MoreCardAction[];
  /** Whose buttons they are: heads that sheet, and is read after each button, as every card has the same. */
  about: string;
  /** An action of the card runs: all but the primary button wait. */
  busy?: boolean;
  testID?: string;
};

/** Up to three buttons at the foot of a list card; the third opens a sheet of further actions. */
export function CardActionBar({
  primary,
  secondary,
  more = [],
  about,
  busy = false,
  testID = 'card-actions',
}: CardActionBarProps) {
  const styles = useThemedStyles(makeStyles);
  const [moreOpen, setMoreOpen] = useState(false);
  const room = usePageSize().width / fontScale();
  const isNarrow = room < ROOMY_WIDTH;
  if (!primary && !secondary && more.length === 0) return null;
  // Where room is short, whole words matter more than pictures, and "More" is told by its dots.
  const wordsOnly = room < (more.length > 0 ? ROOMY_WIDTH : ROOMY_WIDTH_FOR_TWO);
  const shown = primary && secondary && wordsOnly ? 'words' : 'all';
  return (
    // A touch on a busy button ends here: the card under the bar can often be tapped as well.
    <View style={styles.bar} testID={testID} onStartShouldSetResponder={() => true}>
      {primary && (
        <BarButton
          action={primary}
          look={primary.filled ? 'filled' : 'soft'}
          shows={shown}
          about={about}
        />
      )}
      {secondary && (
        <BarButton
          // A label that shrank beside another button has its full size again without it.
          key={more.length > 0 ? 'narrow' : 'wide'}
          action={secondary}
          look="plain"
          busy={busy}
          shows={shown}
          about={about}
        />
      )}
      {more.length > 0 && (
        <>
          <BarButton
            action={{
              label: t('المزيد', 'More'),
              icon: 'more',
              onPress: () => setMoreOpen(true),
              testID: `${testID}-more`,
            }}
            look="plain"
            busy={busy}
            shows={isNarrow && (primary || secondary) ? 'icon' : 'all'}
            about={about}
          />
          <MoreSheet
            visible={moreOpen}
            onClose={() => setMoreOpen(false)}
            title={about}
            actions={more}
            testID={testID}
          />
        </>
      )}
    </View>
  );
}

/** In points of usual letters: below it three labels with icons don't fit, or two. */
const ROOMY_WIDTH = 380;
const ROOMY_WIDTH_FOR_TWO = 250;

type Look = 'filled' | 'soft' | 'plain';

function BarButton({
  action,
  look,
  busy = false,
  shows,
  about,
}: {
  action: CardAction;
  look: Look;
  busy?: boolean;
  shows: 'all' | 'words' | 'icon';
  about: string;
}) {
  const ref = useControlPlace();
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const color = { filled: colors.onFill.text, soft: colors.brand[700], plain: colors.neutral[800] }[
    look
  ];
  const press = (event: GestureResponderEvent) => {
    event.stopPropagation();
    action.onPress();
  };
  return (
    <Pressable
      ref={ref}
      testID={action.testID}
      onPress={press}
      disabled={busy}
      role="button"
      aria-label={action.label}
      accessibilityHint={about}
      aria-busy={busy}
      style={({ pressed }) => [
        styles.button,
        shows !== 'icon' && styles.wide,
        styles[look],
        pressed && !busy && styles.buttonPressed,
        busy && styles.buttonBusy,
      ]}
    >
      <BusyLabel busy={busy} color={color}>
        <View style={styles.buttonContent}>
          {action.icon && shows !== 'words' && (
            <ActionGlyph icon={action.icon} size={16} strokeWidth={2.25} color={color} />
          )}
          {shows !== 'icon' && (
            <OneLineText
              style={[styles.buttonLabel, { color }]}
              minScale={shows === 'words' ? 0.7 : 0.8}
              maxFontScale={shows === 'words' ? 1.1 : 1.2}
            >
              {action.label}
            </OneLineText>
          )}
        </View>
      </BusyLabel>
    </Pressable>
  );
}

function MoreSheet({
  visible,
  onClose,
  title,
  actions,
  testID,
}: {
  visible: boolean;
  onClose: () => void;
  title?: string;
  actions: readonly MoreCardAction[];
  testID: string;
}) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  return (
    <ModalSheet
      visible={visible}
      onClose={onClose}
      sheetStyle={styles.sheet}
      label={title || t('المزيد', 'More')}
    >
      {title ? (
        <Text style={styles.sheetTitle} numberOfLines={2}>
          {title}
        </Text>
      ) : null}
      {actions.map(({ label, icon, hint, tone, onPress, testID: rowTestID }) => {
        const color = tone === 'danger' ? colors.danger[700] : colors.neutral[900];
        return (
          <PressSurface
            key={rowTestID ?? label}
            testID={rowTestID}
            onPress={() => {
              onClose();
              onPress();
            }}
            aria-label={hint ? `${label}. ${hint}` : label}
            style={styles.moreRow}
          >
            {icon && <ActionGlyph icon={icon} size={20} strokeWidth={2} color={color} />}
            <View style={styles.moreTexts}>
              <Text style={[styles.moreLabel, { color }]}>{label}</Text>
              {hint ? <Text style={styles.moreHint}>{hint}</Text> : null}
            </View>
          </PressSurface>
        );
      })}
      <PressSurface testID={`${testID}-cancel`} onPress={onClose} style={styles.close}>
        <Text style={styles.closeLabel}>{t('إغلاق', 'Close')}</Text>
      </PressSurface>
    </ModalSheet>
  );
}

const makeStyles = (c: Palette) => ({
  bar: { flexDirection: 'row', gap: spacing[2] },
  button: {
    minWidth: 48,
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: spacing[1],
    borderRadius: radii.md,
    borderWidth: 1,
  },
  wide: { flex: 1 },
  // What the card waits for takes more words than the rest.
  filled: { flex: 1.5, backgroundColor: c.fill.brand, borderColor: c.fill.brand },
  soft: { backgroundColor: c.brand[50], borderColor: c.brand[200] },
  plain: { backgroundColor: c.neutral[0], borderColor: c.neutral[200] },
  buttonPressed: { opacity: 0.7 },
  buttonBusy: { opacity: 0.5 },
  buttonContent: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: spacing[1] },
  buttonLabel: { flexShrink: 1, ...typeface.medium(13) },
  sheet: {
    padding: spacing[4],
    backgroundColor: c.neutral[0],
    borderTopStartRadius: radii.xl,
    borderTopEndRadius: radii.xl,
  },
  sheetTitle: { ...text.item(c), marginBottom: spacing[2] },
  moreRow: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    minHeight: 52,
    paddingVertical: spacing[2],
    borderRadius: radii.md,
  },
  moreTexts: { flex: 1 },
  moreLabel: text.item(c),
  moreHint: text.note(c),
  close: {
    minHeight: 48,
    marginTop: spacing[2],
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: c.neutral[200],
    borderRadius: radii.lg,
  },
  closeLabel: text.item(c),
});
