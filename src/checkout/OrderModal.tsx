import { useDeferredValue, useState } from 'react';
import { View } from 'react-native';
import { t } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import { BelowFold } from '@/ui/BelowFold';
import { ChoiceRow } from '@/ui/ChoiceRow';
import { spacing } from '@/ui/tokens';
import { ExplainerVideo } from './ExplainerVideo';
import { QI_CARD_CLIP } from './explainerClips';
import { AddonChoices, OrderRecap, PackageChoices, PackageContents } from './OrderChoices';
import { OrderTotal } from './OrderTotal';
import { ProviderPicker } from './ProviderPicker';
import { type OrderSheetProps, useOrderSheet } from './useOrderSheet';
import { usePaySheet } from './usePaySheet';
import { useWalletCheck } from './useWalletCheck';
import { WalletCheckStep } from './WalletCheckStep';

type OrderModalProps = Pick<
  OrderSheetProps,
  'service' | 'initialPackageId' | 'readNow' | 'onClose'
> & { visible: boolean };

/** From a service to its payment, in one sheet. Extras and the way to pay outlast an opening. */
export function OrderModal({ visible, ...order }: OrderModalProps) {
  // The server is asked once the sheet stands: sending costs a slow phone a frame.
  const stands = useDeferredValue(visible);
  const pay = usePaySheet(stands, 'order');
  const wallet = useWalletCheck('service_order', stands);
  const [addonIds, setAddonIds] = useState<ReadonlySet<string>>(new Set());
  const toggleAddon = (id: string) => {
    const rest = [...addonIds].filter((other) => other !== id);
    setAddonIds(new Set(addonIds.has(id) ? rest : [...rest, id]));
  };
  return (
    visible && (
      <OrderSheet
        {...order}
        pay={pay}
        wallet={wallet}
        addonIds={addonIds}
        onToggleAddon={toggleAddon}
      />
    )
  );
}

type SheetProps = OrderSheetProps & { onToggleAddon: (id: string) => void };

function OrderSheet({ onToggleAddon, ...props }: SheetProps) {
  const { service, pay, wallet, onClose } = props;
  const sheet = useOrderSheet(props);
  const { quote, confirmed, busy } = sheet;
  const title = t('تقديم طلب', 'Place an order');

  if (sheet.asksForWallet) {
    return (
      <WalletCheckStep
        context="service_order"
        title={title}
        holdMinutes={wallet.holdMinutes}
        busy={busy}
        onClose={onClose}
        onAnswer={wallet.answer}
        onContinue={() => sheet.order()}
        onSaveForLater={() => sheet.order(true)}
        onBack={sheet.leaveWalletStep}
      />
    );
  }
  return (
    <ActionSheet
      title={title}
      busy={busy}
      error={sheet.notice}
      onClose={onClose}
      minHeight="92%"
      footNote={
        <ChoiceRow
          kind="checkbox"
          label={t('هذه هي الخدمة التي أحتاجها', 'This is the service I need')}
          chosen={confirmed}
          disabled={busy}
          onPress={sheet.toggleConfirmed}
        />
      }
      primary={{
        label: pay.buttonLabel(quote.total),
        disabled: !sheet.canOrder,
        hint: confirmed
          ? undefined
          : t('ضع علامة على الإقرار أعلاه لإتمام الدفع', 'Tick the confirmation above to pay'),
        onPress: () => sheet.order(),
      }}
    >
      <View style={sections}>
        <OrderRecap service={service} />
        <PackageChoices quote={quote} onChoose={sheet.choosePackage} />
        <BelowFold>
          <ProviderPicker {...pay.picker} />
          {quote.chosen && <PackageContents pkg={quote.chosen} />}
          <AddonChoices quote={quote} onToggle={onToggleAddon} />
          <OrderTotal quote={quote} />
          {pay.method === 'qi_card' && <ExplainerVideo clip={QI_CARD_CLIP} folded />}
        </BelowFold>
      </View>
    </ActionSheet>
  );
}

const sections = { gap: spacing[5] };
