import { Text, View } from 'react-native';
import type { Proposal } from '@/core/records/projects';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { isUnderConsideration } from '../bidding/proposalCardRules';

type ReviewButtonsProps = {
  proposal: Proposal;
  rejecting: boolean;
  asking: boolean;
  onMessage: () => void;
  onAskForUpdate: () => void;
  onReject: () => void;
};

/** What else can be done with a proposal as it stands, besides hiring its seller. */
export function ReviewButtons({ proposal, rejecting, asking, ...on }: ReviewButtonsProps) {
  const styles = useThemedStyles(makeStyles);
  const busy = rejecting || asking;
  const isOpen = isUnderConsideration(proposal);
  const isAsked = Boolean(proposal.update_requested_at);
  return (
    <View style={styles.stack}>
      {!isOpen && (
        <Text style={styles.handled}>
          {t('تمت معالجة عرض السعر هذا بالفعل.', 'This proposal has already been handled.')}
        </Text>
      )}
      <View style={styles.pair}>
        {proposal.status !== 'withdrawn' && (
          <View style={styles.beside}>
            <Button
              size="sm"
              variant="secondary"
              label={t('مراسلة البائع', 'Message seller')}
              disabled={busy}
              onPress={on.onMessage}
            />
          </View>
        )}
        {isOpen && (
          <View style={styles.beside}>
            <Button
              size="sm"
              variant="secondary"
              label={
                isAsked
                  ? t('طُلب التحديث', 'Update requested')
                  : t('اطلب عرضاً محدّثاً', 'Ask for an updated offer')
              }
              disabled={busy || isAsked}
              loading={asking}
              onPress={on.onAskForUpdate}
            />
          </View>
        )}
      </View>
      {isOpen && (
        <Button
          variant="ghost"
          fullWidth
          label={t('رفض', 'Reject')}
          disabled={busy}
          loading={rejecting}
          onPress={on.onReject}
        />
      )}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  stack: { gap: spacing[2] },
  pair: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2] },
  // Where the words are too long for two of these side by side, they stand one above the other.
  beside: { flexGrow: 1 },
  handled: { ...text.note(c), textAlign: 'center' },
});
