import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Text, TextInput, type TextInputProps, View } from 'react-native';
import {
  bidiIsolate,
  groupsInOrder,
  inputLeft,
  inputStart,
  isAr,
  spokenList,
  t,
  toAsciiDigits,
  withPlainBlanks,
} from '@/core/words';
import { growingField } from '@/device/growingField';
import { useScreenReader } from '@/device/screenReader';
import { FieldError } from './FieldError';
import { Icon } from './Icon';
import { linesHeight } from './linesHeight';
import { wholeAmounts } from './money';
import { PressLink } from './Press';
import type { Palette } from './palettes';
import { RowStart } from './RowStart';
import { useControlPlace, useNoteWriting } from './readingPlace';
import { text } from './text';
import { useColors, useThemedStyles } from './theme';
import { fonts, radii, spacing } from './tokens';

export interface InputProps extends TextInputProps {
  label?: string;
  /** Marks the label with an asterisk. */
  required?: boolean;
  /** Says in the label that it may stay empty. */
  optional?: boolean;
  /** Shown while there is no error. */
  helperText?: string;
  errorText?: string;
  /** The error stands elsewhere, as it needs more room than the field. */
  errorApart?: boolean;
  /** For addresses, numbers and codes, which read from the physical left in both languages. */
  forceLtr?: boolean;
  /**
   * For longer text: the field is this many lines high, and grows. With 1 it is a usual field that
   * shows a long example or answer whole, and takes no line breaks.
   */
  lines?: number;
  inputRef?: Ref<TextInput>;
}

/** The phone's password manager fills it in, and its keyboard leaves it as it is typed. */
const passwordField = {
  autoCapitalize: 'none',
  autoCorrect: false,
  autoComplete: 'current-password',
} as const;

export function Input({
  label,
  required = false,
  optional = false,
  helperText,
  errorText,
  errorApart = false,
  forceLtr = false,
  lines,
  inputRef,
  onFocus,
  onBlur,
  onChangeText,
  value,
  editable = true,
  secureTextEntry = false,
  style,
  accessibilityLabel = label,
  placeholder,
  ...field
}: InputProps) {
  const place = useRef<TextInput>(null);
  useImperativeHandle(inputRef, () => place.current!, []);
  const enter = useControlPlace();
  const noteWriting = useNoteWriting();
  const isWrong = Boolean(errorText);
  useEffect(() => enter?.(place.current, isWrong), [enter, isWrong]);
  const colors = useColors();
  const styles = useThemedStyles(makeStyles);
  const [focused, setFocused] = useState(false);
  const [revealed, setRevealed] = useState(false);
  // A screen reader takes an example for what is typed.
  const isExampleSaid = useScreenReader() && Boolean(accessibilityLabel);
  const shownExample = isExampleSaid ? undefined : placeholder;
  // Android reads what stands there in place of the name; not of a hidden password.
  const nameIsRead = (secureTextEntry && !revealed) || !(value || shownExample);
  const spokenHint = spokenList([
    !nameIsRead && accessibilityLabel,
    errorText,
    isExampleSaid && !value && placeholder !== accessibilityLabel && placeholder,
  ]);

  return (
    // Else all labels of a page are read first, and then its fields.
    <View style={styles.block} collapsable={false}>
      {label ? (
        <RowStart>
          <Text style={styles.label}>
            {label}
            {required && <Text style={styles.required}> *</Text>}
            {optional && <Text style={styles.optional}>{t(' (اختياري)', ' (optional)')}</Text>}
          </Text>
        </RowStart>
      ) : null}
      <View>
        <TextInput
          // A field that only shows is grey.
          placeholderTextColor={colors.neutral[editable ? 500 : 600]}
          {...(lines !== undefined && { multiline: true, numberOfLines: lines })}
          {...(lines === 1 && { blurOnSubmit: true })}
          {...(secureTextEntry && passwordField)}
          {...field}
          // An Arabic word before a number is read from the right here, too.
          placeholder={forceLtr && shownExample ? bidiIsolate(shownExample) : shownExample}
          ref={place}
          value={forceLtr && value ? groupsInOrder(value) : value}
          onChangeText={(typed) => {
            noteWriting?.();
            const line = lines === 1 ? typed.replaceAll('\n', ' ') : typed;
            const plain = forceLtr ? withPlainBlanks(line) : line;
            // Between dashes, too, Arabic digits would run from right to left: the last group first.
            onChangeText?.(field.keyboardType === 'phone-pad' ? toAsciiDigits(plain) : plain);
          }}
          accessibilityLabel={accessibilityLabel}
          accessibilityHint={spokenHint || undefined}
          editable={editable}
          secureTextEntry={secureTextEntry && !revealed}
          onFocus={(event) => {
            setFocused(true);
            onFocus?.(event);
          }}
          onBlur={(event) => {
            setFocused(false);
            onBlur?.(event);
          }}
          style={[
            styles.field,
            secureTextEntry && styles.toggleReserve,
            focused && styles.focused,
            errorText ? styles.withError : null,
            !editable && styles.readOnly,
            forceLtr && styles.leftToRight,
            lines !== undefined && [
              growingField,
              styles.long,
              { minHeight: linesHeight(styles.long, lines) + 2 * spacing[3] },
            ],
            style,
          ]}
        />
        {secureTextEntry && (
          <PressLink
            accessibilityLabel={
              revealed
                ? t('إخفاء كلمة المرور', 'Hide password')
                : t('إظهار كلمة المرور', 'Show password')
            }
            accessibilityHint={accessibilityLabel}
            hitSlop={8}
            onPress={() => setRevealed(!revealed)}
            style={styles.toggle}
          >
            <Icon name={revealed ? 'eye-off' : 'eye'} size={20} tone="subtle" />
          </PressLink>
        )}
      </View>
      {errorText && !errorApart ? (
        <RowStart>
          <FieldError message={errorText} inField={focused} style={styles.error} />
        </RowStart>
      ) : helperText ? (
        <RowStart>
          <Text style={styles.hint}>{wholeAmounts(helperText)}</Text>
        </RowStart>
      ) : null}
    </View>
  );
}

const TOGGLE_ROOM = 48;
const FONT_SIZE = 16;

const makeStyles = (c: Palette) => ({
  block: { marginTop: spacing[4] },
  label: {
    flex: 1,
    ...text.label(c),
    marginBottom: spacing[2],
  },
  required: { color: c.danger[600] },
  // A text has one line height, that of its last part.
  optional: { ...text.note(c), lineHeight: text.label(c).lineHeight },
  field: {
    fontFamily: fonts.arabicMobileRegular,
    fontSize: FONT_SIZE,
    color: c.neutral[900],
    backgroundColor: c.neutral[0],
    borderWidth: 1.5,
    borderColor: c.neutral[300],
    borderRadius: radii.lg,
    paddingStart: spacing[4],
    paddingEnd: spacing[4],
    paddingVertical: 6,
    minHeight: 50,
    textAlign: inputStart,
  },
  long: {
    fontSize: FONT_SIZE,
    lineHeight: 26,
    paddingVertical: spacing[3],
    textAlignVertical: 'top',
  },
  // The toggle lies at the physical right in both languages.
  toggleReserve: isAr ? { paddingStart: TOGGLE_ROOM } : { paddingEnd: TOGGLE_ROOM },
  toggle: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    ...(isAr ? { start: 0 } : { end: 0 }),
    minHeight: 44,
    paddingHorizontal: spacing[3],
    justifyContent: 'center',
  },
  focused: { borderColor: c.brand[500] },
  withError: { borderColor: c.danger[500] },
  readOnly: { backgroundColor: c.neutral[100], color: c.neutral[600] },
  leftToRight: { writingDirection: 'ltr', textAlign: inputLeft },
  hint: {
    flex: 1,
    ...text.note(c),
    marginTop: spacing[2],
  },
  error: { flex: 1 },
});
