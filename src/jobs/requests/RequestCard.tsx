import { Text, View } from 'react-native';
import type { BuyerRequest } from '@/core/records/projects';
import { AR_UNITS, arabicCount, isAr, spokenList, t } from '@/core/words';
import { FactsRow } from '@/ui/FactsRow';
import { Icon } from '@/ui/Icon';
import { OneLineText } from '@/ui/OneLineText';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { TitleWithStatus } from '@/ui/TitleWithStatus';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { TakeBackLink } from '../TakeBackLink';
import { countedDays, formatBudgetRange, REQUEST_STATUS_META, statusMark } from './requestRules';

type RequestCardProps = {
  request: BuyerRequest;
  cancelling: boolean;
  onOpen: () => void;
  onCancel: () => void;
};

/** A request for offers in the buyer's list. */
export function RequestCard({ request, cancelling, onOpen, onCancel }: RequestCardProps) {
  const styles = useThemedStyles(makeStyles);
  const { title, budget_min, budget_max, offer_count: offers } = request;
  const mark = statusMark(REQUEST_STATUS_META, request.status, 'muted');
  const terms = [
    formatBudgetRange(budget_min, budget_max, isAr),
    countedDays(request.delivery_days),
  ];
  const offersLine = offers > 0 ? offersToView(offers) : t('لا توجد عروض بعد', 'No offers yet');
  return (
    <View>
      <PressSurface
        accessibilityLabel={title}
        accessibilityHint={spokenList([mark.label, ...terms, offersLine])}
        onPress={onOpen}
        style={styles.card}
      >
        <TitleWithStatus title={title} status={mark} style={styles.title} numberOfLines={2} />
        <FactsRow facts={terms} style={styles.terms} />
        <View style={styles.foot}>
          {offers > 0 ? (
            <View style={styles.offersLine}>
              <OneLineText style={styles.offers} minScale={0.8} maxFontScale={1.2}>
                {offersLine}
              </OneLineText>
              <Icon name="chevron-forward" size={16} tone="brand" />
            </View>
          ) : (
            <Text style={styles.noOffers}>{offersLine}</Text>
          )}
        </View>
      </PressSurface>
      {request.status === 'open' && (
        <View style={styles.cancel}>
          <TakeBackLink
            spoken={t('إلغاء الطلب', 'Cancel request')}
            label={t('إلغاء', 'Cancel')}
            busy={cancelling}
            onPress={onCancel}
          />
        </View>
      )}
    </View>
  );
}

const offersToView = (count: number) =>
  t(
    `${arabicCount(count, AR_UNITS.offer)}، عرض التفاصيل`,
    `${count} ${count === 1 ? 'offer' : 'offers'}, view`,
  );

/** For the way to cancel, which lies over the card's corner. */
const CANCEL_ROOM = 72;

const makeStyles = (c: Palette) => ({
  card: {
    ...cardFace(c),
    gap: spacing[1],
    paddingTop: spacing[4],
    paddingHorizontal: spacing[4],
    paddingBottom: spacing[1],
  },
  title: text.item(c),
  terms: text.note(c),
  foot: { justifyContent: 'center', minHeight: 44, marginEnd: CANCEL_ROOM },
  offersLine: { flexDirection: 'row', alignItems: 'center', gap: spacing[1] },
  offers: { ...text.label(c), flexShrink: 1, color: c.brand[600] },
  noOffers: text.note(c),
  cancel: { position: 'absolute', bottom: spacing[1], end: spacing[4] },
});
