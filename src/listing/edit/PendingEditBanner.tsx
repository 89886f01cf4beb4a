import { View } from 'react-native';
import type { PendingEdit } from '@/core/records/services';
import { useNow } from '@/core/useNow';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { formatRelativeDate } from '@/ui/lists/relativeDate';
import {
  deadlineSentence,
  discardPendingEditLabel,
  finalRequestWarning,
  pendingEditInReviewBanner,
  pendingEditNeedsChangesBanner,
  withoutLastSentence,
} from '@/ui/moderationWords';
import { spacing } from '@/ui/tokens';
import { BoxText, ReviewBox } from './ReviewBox';
import { requestTitle } from './RevisionRequest';

type PendingEditBannerProps = {
  pendingEdit: PendingEdit;
  /** Buyers see the published version; not so while the listing is paused. */
  listingActive: boolean;
  onDiscard: () => void;
  discarding: boolean;
  /** Something else is being written. */
  busy: boolean;
};

/** An edit of a published listing that waits for the reviewers, or for its seller. */
export function PendingEditBanner({
  pendingEdit,
  listingActive,
  onDiscard,
  discarding,
  busy,
}: PendingEditBannerProps) {
  const now = useNow();
  const { state, note, round, due_at, submitted_at } = pendingEdit;
  const discard = (
    <View style={start}>
      <Button
        label={discardPendingEditLabel()}
        variant="outline"
        size="sm"
        fullWidth={false}
        loading={discarding}
        disabled={busy}
        onPress={onDiscard}
      />
    </View>
  );
  if (state !== 'needs_edits') {
    const inReview = pendingEditInReviewBanner();
    return (
      <ReviewBox tone="info">
        <BoxText>{listingActive ? inReview : withoutLastSentence(inReview)}</BoxText>
        {submitted_at && <BoxText kind="note">{sentAt(submitted_at, now)}</BoxText>}
        {discard}
      </ReviewBox>
    );
  }
  const asked = pendingEditNeedsChangesBanner();
  const final = finalRequestWarning(round);
  const deadline = listingActive && deadlineSentence(due_at, { now, withWithdrawTail: true });
  return (
    <ReviewBox tone="warning" title={requestTitle(round)}>
      <BoxText>{listingActive ? asked : withoutLastSentence(asked)}</BoxText>
      {note ? <BoxText kind="words">{note}</BoxText> : null}
      {final && <BoxText kind="final">{final}</BoxText>}
      {deadline && <BoxText kind="deadline">{deadline}</BoxText>}
      {discard}
    </ReviewBox>
  );
}

export const sentAt = (time: string, now: number) =>
  t('أُرسلت ', 'Sent ') + formatRelativeDate(time, now);

const start = { alignItems: 'flex-start', marginTop: spacing[1] } as const;
