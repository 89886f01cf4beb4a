import { Text, View } from 'react-native';
import { ProviderPicker } from '@/checkout/ProviderPicker';
import type { CustomOffer } from '@/core/records/messages';
import { bidiIsolate, contentAlign, t } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import { ChoiceRow } from '@/ui/ChoiceRow';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { OfferFacts } from './OfferFacts';
import { type AcceptOfferProps, useAcceptOffer } from './useAcceptOffer';

/** The offer once more, how to pay, and the buyer's word that it is what they need. */
export function AcceptOfferModal(props: AcceptOfferProps) {
  const styles = useThemedStyles(makeStyles);
  const { payload, senderName, onClose } = props;
  const { pay, confirmed, expired, busy, ...sheet } = useAcceptOffer(props);
  const hint = t('ضع علامة على الإقرار أعلاه لإتمام الدفع', 'Tick the confirmation above to pay');
  const isHinted = !confirmed && !expired;
  return (
    <ActionSheet
      title={t('قبول العرض', 'Accept offer')}
      intro={t(
        `أنت على وشك قبول العرض المرسل من ${bidiIsolate(senderName)}.`,
        `You're about to accept the offer sent by ${senderName}.`,
      )}
      busy={busy}
      error={sheet.error}
      // The ways to pay arrive later: nothing may move away from under a finger.
      minHeight="92%"
      onClose={onClose}
      footNote={
        <View style={styles.foot}>
          <ChoiceRow
            kind="checkbox"
            label={t(
              'قرأتُ تفاصيل العرض ووصفه وسعره ومدة تسليمه، وهذه هي الخدمة التي أحتاجها.',
              "I've read the offer's description, price and delivery time, and this is the service I need.",
            )}
            chosen={confirmed}
            disabled={busy}
            onPress={sheet.toggleConfirmed}
          />
          {isHinted && <Text style={styles.hint}>{hint}</Text>}
        </View>
      }
      primary={{
        label: expired
          ? t('انتهت صلاحية العرض', 'This offer has expired')
          : pay.buttonLabel(payload.price_iqd),
        disabled: !sheet.canAccept,
        hint: isHinted ? hint : undefined,
        onPress: sheet.accept,
      }}
    >
      <OfferBox offer={payload} />
      <ProviderPicker {...pay.picker} />
    </ActionSheet>
  );
}

function OfferBox({ offer }: { offer: CustomOffer }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.offer}>
      <Text style={[styles.description, { textAlign: contentAlign(offer.description) }]}>
        {offer.description}
      </Text>
      <OfferFacts offer={offer} />
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  offer: {
    gap: spacing[3],
    padding: spacing[3],
    borderWidth: 1,
    borderColor: c.warning[500],
    borderRadius: radii.xl,
    backgroundColor: c.warning[50],
  },
  description: { ...text.body(c), color: c.neutral[900] },
  foot: { gap: spacing[2] },
  hint: { ...text.caption(c), textAlign: 'center' as const },
});
