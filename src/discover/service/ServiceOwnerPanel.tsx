import { Text, View } from 'react-native';
import { useOpenScreen } from '@/core/openScreen';
import type { PendingEdit, Service } from '@/core/records/services';
import { useNow } from '@/core/useNow';
import { bidiIsolate, contentAlign, t } from '@/core/words';
import { Button } from '@/ui/Button';
import {
  activePendingEdit,
  createNewLabel,
  pendingEditOwnerBanner,
  pendingEditOwnerNeedsChanges,
  rejectedFinalSentence,
  roundLabel,
  withoutLastSentence,
} from '@/ui/moderationWords';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, fonts, spacing } from '@/ui/tokens';
import { PendingEditBadge } from './PendingEditBadge';
import { ReviewStatusBadge } from './ReviewStatusBadge';
import { isRejectedForGood, reviewerRequest } from './serviceDetailRules';

/** Where the seller's own service stands, in the place of the ordering controls. */
export function ServiceOwnerPanel({ service }: { service: Service }) {
  const styles = useThemedStyles(makeStyles);
  const openScreen = useOpenScreen();
  const pendingEdit = activePendingEdit(service);
  const request = reviewerRequest(service, useNow());
  const closed = isRejectedForGood(service);
  return (
    <View style={styles.panel}>
      <View style={styles.badges}>
        <ReviewStatusBadge service={service} />
        {pendingEdit && <PendingEditBadge state={pendingEdit.state} />}
      </View>
      {pendingEdit && <PendingEditNote edit={pendingEdit} isPaused={service.status === 'paused'} />}
      {request && (
        <>
          <Text style={styles.heading}>{request.heading}</Text>
          <Note text={request.note} />
          {request.deadline && <Text style={styles.deadline}>{request.deadline}</Text>}
        </>
      )}
      {closed && (
        <>
          {service.rejection_reason ? (
            <Text style={styles.text}>
              {t('سبب الرفض: ', 'Reason: ') + bidiIsolate(service.rejection_reason)}
            </Text>
          ) : null}
          <Text style={styles.final}>{rejectedFinalSentence()}</Text>
        </>
      )}
      <View style={styles.action}>
        <Button
          variant="outline"
          size="sm"
          label={closed ? createNewLabel() : t('تعديل الخدمة', 'Edit service')}
          onPress={() =>
            openScreen(
              closed ? { kind: 'create_service' } : { kind: 'edit_service', id: service.id },
            )
          }
        />
      </View>
    </View>
  );
}

function PendingEditNote({ edit, isPaused }: { edit: PendingEdit; isPaused: boolean }) {
  const styles = useThemedStyles(makeStyles);
  const inReview = pendingEditOwnerBanner();
  return (
    <>
      <Text style={styles.text}>{isPaused ? withoutLastSentence(inReview) : inReview}</Text>
      {edit.state === 'needs_edits' && (
        <>
          <Text style={styles.heading}>
            {roundLabel(edit.round) ?? pendingEditOwnerNeedsChanges()}
          </Text>
          {edit.note ? <Note text={edit.note} /> : null}
        </>
      )}
    </>
  );
}

function Note({ text }: { text: string }) {
  const styles = useThemedStyles(makeStyles);
  return <Text style={[styles.text, { textAlign: contentAlign(text) }]}>{text}</Text>;
}

const makeStyles = (c: Palette) => {
  const body = text.body(c);
  return {
    panel: { ...cardFace(c), gap: spacing[2], padding: spacing[4] },
    badges: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2] },
    heading: {
      ...body,
      marginTop: spacing[1],
      fontFamily: fonts.arabicMobileSemiBold,
      color: c.neutral[900],
    },
    text: { ...body, color: c.neutral[700] },
    deadline: { ...body, fontFamily: fonts.arabicMobileMedium, color: c.warning[700] },
    final: { ...body, fontFamily: fonts.arabicMobileMedium, color: c.danger[700] },
    action: { marginTop: spacing[2] },
  };
};
