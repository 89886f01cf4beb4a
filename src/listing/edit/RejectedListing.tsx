import { View } from 'react-native';
import { useOpenScreen } from '@/core/openScreen';
import type { Service } from '@/core/records/services';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { ReviewStatusBadge } from '@/discover/service/ReviewStatusBadge';
import { Button } from '@/ui/Button';
import { createNewLabel, rejectedFinalSentence } from '@/ui/moderationWords';
import { TextLink } from '@/ui/TextLink';
import { spacing } from '@/ui/tokens';
import { ListingPage } from '../ListingPage';
import { BoxText, ReviewBox } from './ReviewBox';

/** A listing that the reviewers refused for good: only the reason is left to read. */
export function RejectedListing({ service }: { service: Service }) {
  const openScreen = useOpenScreen();
  const { title, rejection_reason: reason } = service;
  return (
    <ListingPage title={t('الخدمة', 'Service')} onBack={useBackNavigation()}>
      <View style={parts}>
        <ReviewStatusBadge service={service} size="md" />
        <ReviewBox tone="danger">
          <BoxText kind="words">{title}</BoxText>
          {reason ? (
            <View>
              <BoxText kind="note">{t('سبب الرفض', 'Rejection reason')}</BoxText>
              <BoxText kind="words">{reason}</BoxText>
            </View>
          ) : null}
          <BoxText kind="final">{rejectedFinalSentence()}</BoxText>
          <View style={wayOn}>
            <Button
              label={createNewLabel()}
              onPress={() => openScreen({ kind: 'create_service' })}
            />
          </View>
        </ReviewBox>
        <TextLink
          accessibilityLabel={t('تواصل مع الدعم', 'Contact support')}
          accessibilityHint={ASK_WHY}
          onPress={() => openScreen({ kind: 'contact_support' })}
        >
          {ASK_WHY}
        </TextLink>
      </View>
    </ListingPage>
  );
}

const ASK_WHY = t(
  'سؤال عن قرار المراجعة؟ تواصل مع الدعم',
  'A question about the decision? Contact support',
);

const parts = { gap: spacing[4] };
const wayOn = { marginTop: spacing[1] };
