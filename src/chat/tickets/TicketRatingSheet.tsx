import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { announced } from '@/device/announced';
import { ActionSheet } from '@/ui/ActionSheet';
import { Icon } from '@/ui/Icon';
import { Input } from '@/ui/Input';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { Spinner } from '@/ui/Spinner';
import { StateAction } from '@/ui/StateAction';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { type RatingState, useTicketRating } from './useTicketRating';

const RATING_NOTE_MAX = 1000;

type TicketRatingSheetProps = {
  /** Null while no ticket is being rated. */
  ticketId: string | null;
  onClose: () => void;
};

/** Asks a customer how the support team did. */
export function TicketRatingSheet({ ticketId, onClose }: TicketRatingSheetProps) {
  return ticketId && <RatingSheet key={ticketId} ticketId={ticketId} onClose={onClose} />;
}

function RatingSheet({ ticketId, onClose }: { ticketId: string; onClose: () => void }) {
  const rating = useTicketRating(ticketId);
  const { state } = rating;
  const hasForm = state === 'form';
  return (
    <ActionSheet
      title={t('قيّم الدعم', 'Rate support')}
      onClose={onClose}
      busy={rating.sending}
      error={hasForm ? rating.error : null}
      primary={
        hasForm && rating.saved !== null
          ? { label: t('إرسال', 'Send'), onPress: rating.sendNote }
          : undefined
      }
    >
      {state === 'loading' ? (
        <Spinner />
      ) : hasForm ? (
        <RatingForm rating={rating} />
      ) : (
        <Outcome state={state} onRetry={rating.reload} />
      )}
    </ActionSheet>
  );
}

type Rating = ReturnType<typeof useTicketRating>;
type OutcomeState = Exclude<RatingState, 'loading' | 'form'>;

const outcomeWords = (): Record<OutcomeState, [title: string, line?: string]> => ({
  failed: [
    t('تعذّر تحميل التقييم', "Couldn't load your rating"),
    t('تحقّق من اتصالك ثم حاول مرة أخرى.', 'Check your connection and try again.'),
  ],
  otherAccount: [
    t('هذا التقييم لصاحب التذكرة', 'This rating is for the ticket owner'),
    t(
      'يمكن فقط للحساب الذي فتح التذكرة تقييمها.',
      'Only the account that opened this ticket can rate it.',
    ),
  ],
  invalid: [t('هذا الرابط لم يعد صالحاً', 'This link is no longer valid')],
  closed: [
    t('انتهت مدة التقييم', 'This rating has closed'),
    t(
      'يمكن التقييم خلال ١٤ يوماً. إن احتجت مساعدة، راسل الدعم من جديد.',
      'Ratings stay open for 14 days. If you still need help, message support again.',
    ),
  ],
  thanked: [
    t('شكراً لك 🙏', 'Thank you 🙏'),
    t(
      'يقرأ فريق الدعم كل تقييم، ونستخدمه لتحسين ردودنا.',
      'The support team reads every rating and uses it to improve our replies.',
    ),
  ],
});

function Outcome({ state, onRetry }: { state: OutcomeState; onRetry: () => void }) {
  const styles = useThemedStyles(makeStyles);
  const [title, line] = outcomeWords()[state];
  return (
    <View style={styles.outcome} {...announced}>
      <Text style={[styles.title, styles.centred]}>{title}</Text>
      {line && <Text style={[styles.line, styles.centred]}>{line}</Text>}
      {state === 'failed' && (
        <StateAction label={t('حاول مرة أخرى', 'Try again')} onPress={onRetry} />
      )}
    </View>
  );
}

function RatingForm({ rating }: { rating: Rating }) {
  const styles = useThemedStyles(makeStyles);
  const { saved, note, setNote, sending } = rating;
  return (
    <>
      <View>
        <Text style={styles.title}>
          {t('كيف كانت تجربتك مع فريق الدعم؟', 'How did our support team do?')}
        </Text>
        <Text style={styles.line}>
          {saved === null
            ? t('نقرة واحدة تكفي.', 'One tap is enough.')
            : t('يمكنك تغيير تقييمك.', 'You can change your rating.')}
        </Text>
      </View>
      <View style={styles.answers} role="radiogroup">
        <Answer rating={rating} value={true} />
        <Answer rating={rating} value={false} />
      </View>
      {saved !== null && (
        <View>
          <Text style={styles.line} {...announced}>
            {t(
              'سُجّل تقييمك. يمكنك إضافة ملاحظة إن أردت:',
              'Your rating is saved. Add a note if you like:',
            )}
          </Text>
          <Input
            value={note}
            onChangeText={setNote}
            lines={3}
            maxLength={RATING_NOTE_MAX}
            editable={!sending}
            placeholder={
              saved
                ? t('ما الذي أعجبك؟ (اختياري)', 'What went well? (optional)')
                : t(
                    'ما الذي كان يجب أن نفعله بشكل أفضل؟ (اختياري)',
                    'What should we have done better? (optional)',
                  )
            }
          />
        </View>
      )}
    </>
  );
}

function Answer({ rating, value }: { rating: Rating; value: boolean }) {
  const styles = useThemedStyles(makeStyles);
  const chosen = rating.choice === value;
  return (
    <PressSurface
      role="radio"
      aria-checked={chosen}
      aria-disabled={rating.sending}
      disabled={rating.sending}
      onPress={() => rating.choose(value)}
      style={[styles.answer, chosen && styles.chosen]}
    >
      <Icon
        name={value ? 'thumbs-up' : 'thumbs-down'}
        size={30}
        tone={chosen ? 'brand-dark' : 'muted'}
      />
      <Text style={styles.answerText}>
        {value ? t('راضٍ', 'Satisfied') : t('غير راضٍ', 'Not satisfied')}
      </Text>
    </PressSurface>
  );
}

const makeStyles = (c: Palette) => ({
  outcome: { alignItems: 'center', paddingVertical: spacing[6] },
  title: text.heading(c),
  line: text.body(c),
  centred: { textAlign: 'center' },
  answers: { flexDirection: 'row', gap: spacing[3] },
  answer: {
    flex: 1,
    alignItems: 'center',
    gap: spacing[1],
    paddingVertical: spacing[4],
    paddingHorizontal: spacing[2],
    borderWidth: 1.5,
    borderColor: c.neutral[200],
    borderRadius: radii.xl,
  },
  chosen: { borderColor: c.brand[500], backgroundColor: c.brand[50] },
  answerText: { ...text.item(c), textAlign: 'center' },
});
