import { type ReactElement, type ReactNode, useEffect, useRef, useState } from 'react';
import { type DimensionValue, type LayoutChangeEvent, ScrollView, Text, View } from 'react-native';
import { t } from '@/core/words';
import { Button, type ButtonProps } from './Button';
import { ButtonRow } from './ButtonRow';
import { ErrorNote } from './ErrorNote';
import { IconButton } from './IconButton';
import { PanelSheet } from './PanelSheet';
import { Pill } from './Pill';
import type { Palette } from './palettes';
import { revealPart, useRevealFocusedField } from './revealFocusedField';
import type { GivingWay } from './ScreenWindow';
import { text } from './text';
import { useThemedStyles } from './theme';
import { PAGE_SIDE, spacing } from './tokens';

export type SheetButton = {
  label: string;
  /** What a screen reader says where that is less than the label. */
  spoken?: string;
  onPress: () => void;
  disabled?: boolean;
  /** Its spinner turns. The main one's does while the sheet is busy, unless told otherwise. */
  loading?: boolean;
  /** Why it rests, for a screen reader. */
  hint?: string;
  /** For what can't be undone. */
  danger?: boolean;
  testID?: string;
};

type ActionSheetProps = GivingWay & {
  /** One line. */
  title: string;
  /** A word in a pill beside the title. */
  mark?: string;
  /** Whom or what it is about, in one line. */
  subtitle?: string;
  /** What it means, at the head of the body. */
  intro?: string;
  visible?: boolean;
  onClose: () => void;
  /** The sheet's action runs: nothing closes it, and nothing in it takes a press. */
  busy?: boolean;
  /**
   * Given while files upload: then only the close button closes the sheet, after it has called
   * this to stop them.
   */
  stopUploads?: () => void;
  /** Why the action failed; it ends the body, and a new one is scrolled into sight. */
  error?: string | null;
  /** Stands above the buttons, such as a total or the reason why the main one rests. */
  footNote?: ReactNode;
  /** Without it the sheet has no foot. */
  primary?: SheetButton;
  secondary?: SheetButton;
  /** Shares of the screen. */
  maxHeight?: DimensionValue;
  minHeight?: DimensionValue;
  children: ReactNode;
};

/**
 * A sheet in which a person does one thing: a head, a body that scrolls above the keyboard, a foot
 * with the button that does it.
 *
 *     function TipSheet({ order, onClose }: TipSheetProps) {
 *       const [amount, setAmount] = useState(0);
 *       const { busy, error, run } = useAction();
 *       const send = async () => {
 *         if (await run(() => tipsApi.send(order.id, amount))) onClose();
 *       };
 *       return (
 *         <ActionSheet title={...} busy={busy} error={error} onClose={onClose}
 *           primary={{ label: ..., disabled: amount === 0, onPress: send }}>
 *           ...
 *         </ActionSheet>
 *       );
 *     }
 *
 * Drawn as `{open && <TipSheet … />}` it begins anew at each opening. Its state stands above
 * `ActionSheet`, never inside the body, which is drawn anew when the person was on another tab.
 */
export function ActionSheet({
  title,
  mark,
  subtitle,
  intro,
  visible = true,
  onClose,
  onGiveWay,
  busy = false,
  stopUploads,
  error,
  footNote,
  primary,
  secondary,
  children,
  ...size
}: ActionSheetProps) {
  const styles = useThemedStyles(makeStyles);
  const close = () => {
    stopUploads?.();
    onClose();
  };
  return (
    <PanelSheet
      visible={visible}
      onClose={onClose}
      onGiveWay={onGiveWay}
      dismissible={!busy && !stopUploads}
      label={title}
      {...size}
    >
      <View style={styles.head}>
        <View style={styles.headTexts}>
          <View style={styles.titleLine}>
            <Text style={styles.title} role="heading" numberOfLines={2}>
              {title}
            </Text>
            {mark && <Pill label={mark} tone="brand" />}
          </View>
          {subtitle ? (
            <Text style={styles.subtitle} numberOfLines={1}>
              {subtitle}
            </Text>
          ) : null}
        </View>
        <IconButton icon="close" label={t('إغلاق', 'Close')} disabled={busy} onPress={close} />
      </View>
      <SheetBody
        fills={size.minHeight !== undefined}
        busy={busy}
        error={error}
        foot={
          footNote || primary ? (
            <>
              {footNote}
              {primary && <FootButtons primary={primary} secondary={secondary} busy={busy} />}
            </>
          ) : null
        }
      >
        {intro ? <Text style={styles.subtitle}>{intro}</Text> : null}
        {children}
      </SheetBody>
    </PanelSheet>
  );
}

/** A field with its label in large letters. */
const LEAST_BODY_HEIGHT = 120;

type SheetBodyProps = {
  /** Keeps the foot at the bottom of a sheet that is higher than what it shows. */
  fills: boolean;
  busy: boolean;
  error?: string | null;
  foot: ReactElement | null;
  children: ReactNode;
};

/**
 * Drawn inside the window, so that it measures anew each time the sheet shows. The foot stays in
 * sight; where keyboard and large letters would leave no room above it, it scrolls with the rest. An
 * error takes no room from it, so that the button stays where it was pressed.
 */
function SheetBody({ fills, busy, error, foot, children }: SheetBodyProps) {
  const styles = useThemedStyles(makeStyles);
  const scroller = useRef<ScrollView>(null);
  const { onLayout, ...reveal } = useRevealFocusedField(scroller);
  const [shownHeight, setShownHeight] = useState(0);
  const [contentHeight, setContentHeight] = useState(0);
  const [bodyHeight, setBodyHeight] = useState(0);
  const [footHeight, setFootHeight] = useState(0);
  const [footScrolls, setFootScrolls] = useState(false);

  const room = footScrolls ? shownHeight - footHeight : shownHeight;
  // Heights are measured to a part of a point.
  const isCramped = shownHeight > 0 && room + 1 < Math.min(bodyHeight, LEAST_BODY_HEIGHT);
  if (isCramped !== footScrolls) setFootScrolls(isCramped);

  const measure = (event: LayoutChangeEvent) => {
    onLayout(event);
    setShownHeight(event.nativeEvent.layout.height);
  };
  const footView = foot && (
    <View style={styles.foot} onLayout={heightTo(setFootHeight)}>
      {foot}
    </View>
  );
  return (
    <>
      <ScrollView
        ref={scroller}
        {...reveal}
        onLayout={measure}
        style={[
          styles.scroll,
          fills && styles.filling,
          foot && contentHeight > shownHeight && !footScrolls && styles.passing,
        ]}
        onContentSizeChange={(_width, height) => setContentHeight(height)}
        keyboardShouldPersistTaps="handled"
      >
        <View style={[styles.body, busy && styles.sent]} onLayout={heightTo(setBodyHeight)}>
          {children}
        </View>
        {error ? <SheetError message={error} /> : null}
        {footScrolls && footView}
      </ScrollView>
      {!footScrolls && footView}
    </>
  );
}

function SheetError({ message }: { message: string }) {
  const styles = useThemedStyles(makeStyles);
  const place = useRef<View>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another message is a new error
  useEffect(() => revealPart(place), [message]);
  return (
    <View ref={place} style={styles.error}>
      <ErrorNote message={message} />
    </View>
  );
}

const heightTo = (set: (height: number) => void) => (event: LayoutChangeEvent) =>
  set(event.nativeEvent.layout.height);

type FootButtonsProps = { primary: SheetButton; secondary?: SheetButton; busy: boolean };

function FootButtons({ primary, secondary, busy }: FootButtonsProps) {
  const { spoken, hint, danger, ...main } = primary;
  const button: ButtonProps = {
    loading: busy,
    ...main,
    disabled: busy || main.disabled,
    variant: danger ? 'danger' : 'primary',
    accessibilityLabel: spoken,
    accessibilityHint: hint,
  };
  if (!secondary) return <Button {...button} />;
  const other: ButtonProps = {
    label: secondary.label,
    variant: secondary.danger ? 'dangerOutline' : 'secondary',
    disabled: busy || secondary.disabled,
    loading: secondary.loading,
    accessibilityHint: secondary.hint,
    onPress: secondary.onPress,
    testID: secondary.testID,
  };
  return <ButtonRow buttons={[other, button]} />;
}

const makeStyles = (c: Palette) => ({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[2],
    paddingStart: PAGE_SIDE,
    paddingEnd: spacing[2],
    paddingBottom: spacing[1],
  },
  headTexts: { flex: 1 },
  titleLine: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing[2],
  },
  title: { ...text.title(c), flexShrink: 1 },
  // Also the introduction's.
  subtitle: text.body(c),
  scroll: {
    flexGrow: 0,
    flexShrink: 1,
    borderBottomWidth: 1,
    borderBottomColor: 'transparent',
  },
  // There is more of it below the foot.
  passing: { borderBottomColor: c.neutral[200] },
  filling: { flexGrow: 1 },
  body: { gap: spacing[3], paddingHorizontal: PAGE_SIDE, paddingVertical: spacing[2] },
  // Another choice would show what isn't on its way, such as another price.
  sent: { pointerEvents: 'none' as const },
  error: { paddingVertical: spacing[1], paddingHorizontal: PAGE_SIDE },
  foot: { gap: spacing[3], paddingTop: spacing[3], paddingHorizontal: PAGE_SIDE },
});
