import { useState } from 'react';
import { Text, View } from 'react-native';
import { isAr, say } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, radii, spacing } from '@/ui/tokens';
import type { WalletContext } from './useWalletCheck';
import { saveForLaterNote, WALLET_COPY, WALLET_GUIDE } from './walletCheckTexts';

type WalletCheckStepProps = {
  context: WalletContext;
  /** The pay sheet's own; its close button closes it here, too. */
  title: string;
  onClose: () => void;
  /** How long a saved order is held. */
  holdMinutes: number;
  /** The sheet's payment is being started. */
  busy?: boolean;
  onAnswer: (hasWallet: boolean) => void;
  /** On to the payment. */
  onContinue: () => void;
  /** An order can be saved unpaid, a hire can't. */
  onSaveForLater?: () => void;
  onLater?: () => void;
  onBack: () => void;
};

/** A pay sheet while it asks for a way to pay, and helps those who have none. */
export function WalletCheckStep(props: WalletCheckStepProps) {
  const { context, title, onClose, holdMinutes, busy, onAnswer, onBack } = props;
  const [guided, setGuided] = useState(false);
  const answerYes = () => {
    onAnswer(true);
    props.onContinue();
  };
  const answerNo = () => {
    onAnswer(false);
    setGuided(true);
  };
  const sheet = { title, busy, onClose };
  if (guided) {
    return (
      <ActionSheet
        {...sheet}
        footNote={<PutOffButton {...props} onLater={props.onLater ?? onBack} />}
      >
        <Guide context={context} holdMinutes={holdMinutes} />
        <Button
          label={say(WALLET_COPY.continueToPay)}
          variant="outline"
          disabled={busy}
          onPress={props.onContinue}
        />
        <BackButton busy={busy} onPress={() => setGuided(false)} />
      </ActionSheet>
    );
  }
  return (
    <ActionSheet
      {...sheet}
      footNote={
        <View style={buttonStack}>
          <Button label={say(WALLET_COPY.yes)} disabled={busy} onPress={answerYes} />
          <Button
            label={say(WALLET_COPY.no)}
            variant="outline"
            disabled={busy}
            onPress={answerNo}
          />
          <BackButton busy={busy} onPress={onBack} />
        </View>
      }
    >
      <Question />
    </ActionSheet>
  );
}

function Question() {
  const styles = useThemedStyles(makeStyles);
  return (
    <>
      <Text style={styles.heading} role="heading" aria-level={2}>
        {say(WALLET_COPY.heading)}
      </Text>
      <Text style={styles.question}>{say(WALLET_COPY.question)}</Text>
      <Text style={styles.why}>{say(WALLET_COPY.why)}</Text>
    </>
  );
}

function Guide({ context, holdMinutes }: Pick<WalletCheckStepProps, 'context' | 'holdMinutes'>) {
  const styles = useThemedStyles(makeStyles);
  return (
    <>
      <Text style={styles.heading} role="heading" aria-level={2}>
        {say(WALLET_COPY.guideHeading)}
      </Text>
      {WALLET_GUIDE.map(({ key, title, body }) => (
        <View key={key} style={styles.card}>
          <Text style={styles.cardTitle}>{say(title)}</Text>
          <Text style={styles.cardBody}>{say(body)}</Text>
        </View>
      ))}
      <View style={styles.note}>
        <Text style={styles.noteWords}>
          {context === 'hire'
            ? say(WALLET_COPY.hireLaterNote)
            : saveForLaterNote(holdMinutes, isAr)}
        </Text>
      </View>
    </>
  );
}

/** Whoever has no wallet yet gets one first. */
function PutOffButton({ context, busy, onSaveForLater, onLater }: WalletCheckStepProps) {
  return context === 'service_order' && onSaveForLater ? (
    <Button label={say(WALLET_COPY.saveForLater)} loading={busy} onPress={onSaveForLater} />
  ) : (
    <Button label={say(WALLET_COPY.hireLater)} disabled={busy} onPress={onLater} />
  );
}

function BackButton({ busy, onPress }: { busy?: boolean; onPress: () => void }) {
  return (
    <Button
      label={say(WALLET_COPY.back)}
      variant="ghost"
      fullWidth
      disabled={busy}
      onPress={onPress}
    />
  );
}

const buttonStack = { gap: spacing[2] };

const makeStyles = (c: Palette) => ({
  heading: text.heading(c),
  question: text.item(c),
  why: text.note(c),
  card: { ...cardFace(c), gap: spacing[1], padding: spacing[3] },
  cardTitle: text.label(c),
  cardBody: text.note(c),
  note: { padding: spacing[3], borderRadius: radii.lg, backgroundColor: c.brand[50] },
  noteWords: { ...text.note(c), color: c.neutral[700] },
});
