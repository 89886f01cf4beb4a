import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { say, t } from '@/core/words';
import { announced } from '@/device/announced';
import { deviceValue } from '@/device/deviceValue';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, radii, spacing } from '@/ui/tokens';
import { sendCheckoutEvent } from './checkoutEvents';
import { EXIT_REASON_COPY, EXIT_REASONS, type ExitReason, exitReasonKey } from './exitReason';

type ExitReasonPromptProps = {
  /** Names what wasn't paid: the payment's reference, or the order's id. */
  reference: string;
  surface: 'result' | 'cancelled_order';
};

const keptAnswer = (reference: string) => deviceValue(exitReasonKey(reference), String);

/** Asks once, with one tap, why a payment did not finish. */
export function ExitReasonPrompt(props: ExitReasonPromptProps) {
  return <Question key={props.reference} {...props} />;
}

function Question({ reference, surface }: ExitReasonPromptProps) {
  const styles = useThemedStyles(makeStyles);
  const [progress, setProgress] = useState<'loading' | 'ask' | 'done' | 'thanks'>('loading');

  useEffect(() => {
    let awaited = true;
    keptAnswer(reference)
      .read()
      .then((answer) => awaited && setProgress(answer === null ? 'ask' : 'done'));
    return () => {
      awaited = false;
    };
  }, [reference]);

  const answer = (outcome: ExitReason) => {
    sendCheckoutEvent({ step: 'exit_reason', outcome, orderRef: reference, sheet: surface });
    void keptAnswer(reference).write(outcome);
    setProgress('thanks');
  };

  if (progress === 'thanks') {
    return (
      <Text style={styles.thanks} {...announced}>
        {say(EXIT_REASON_COPY.thanks)}
      </Text>
    );
  }
  if (progress !== 'ask') return null;
  return (
    <View style={styles.box}>
      <Text style={styles.title} role="heading" aria-level={2}>
        {say(EXIT_REASON_COPY.title)}
      </Text>
      <Text style={styles.hint}>{say(EXIT_REASON_COPY.hint)}</Text>
      <View style={styles.reasons}>
        {EXIT_REASONS.map(({ code, ar, en }) => (
          <PressSurface key={code} onPress={() => answer(code)} style={styles.reason}>
            <Text style={styles.words}>{t(ar, en)}</Text>
          </PressSurface>
        ))}
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  box: { ...cardFace(c), padding: spacing[4] },
  title: text.heading(c),
  hint: text.note(c),
  reasons: { marginTop: spacing[3], gap: spacing[2] },
  reason: {
    minHeight: 48,
    justifyContent: 'center',
    paddingVertical: spacing[2],
    paddingHorizontal: spacing[3],
    borderWidth: 1,
    borderColor: c.neutral[300],
    borderRadius: radii.lg,
  },
  words: text.item(c),
  thanks: { ...text.body(c), textAlign: 'center' },
});
