import { useState } from 'react';
import type { OrderSide } from '@/core/orders/orderStatus';
import type { ServiceOrder } from '@/core/records/orders';
import { BuyerLateCancel } from '@/order-actions/BuyerLateCancel';
import { BuyerSelfCancel } from '@/order-actions/BuyerSelfCancel';
import { CancelRequestModal } from '@/order-actions/CancelRequestModal';
import { DisputeModal } from '@/order-actions/DisputeModal';
import { LeaveReviewModal } from '@/order-actions/LeaveReviewModal';
import { RevisionRequestModal } from '@/order-actions/RevisionRequestModal';
import { SubmitDeliveryModal } from '@/order-actions/SubmitDeliveryModal';
import { TipModal } from '@/order-actions/TipModal';
import { SubmitRequirementsModal } from './SubmitRequirementsModal';
import type { OrderActions } from './useOrderActions';
import type { OrderPage } from './useOrderPage';

type OrderSheetsProps = {
  order: ServiceOrder;
  side: OrderSide;
  page: OrderPage;
  actions: OrderActions;
  counterpartyName: string;
};

/** What is being filled in over the page. */
export function OrderSheets(props: OrderSheetsProps) {
  const { order, side, page, actions, counterpartyName } = props;
  return (
    <>
      <OpenSheet {...props} />
      {side === 'buying' && (page.main === 'tip' || actions.sheet === 'tip') && (
        <TipModal
          order={order}
          sellerName={counterpartyName}
          visible={actions.sheet === 'tip'}
          onClose={actions.closeSheet}
          onInitiated={page.noteTip}
        />
      )}
    </>
  );
}

function OpenSheet({ order, side, actions, counterpartyName }: OrderSheetsProps) {
  const { sheet } = actions;
  const common = { order, onClose: actions.closeSheet };
  const [asked, setAsked] = useState({ about: order.delivered_at, note: '' });
  switch (sheet) {
    case 'requirements':
      return <SubmitRequirementsModal {...common} />;
    case 'delivery':
      return <SubmitDeliveryModal {...common} />;
    case 'revision':
      return (
        <RevisionRequestModal
          {...common}
          sentNote={asked.about === order.delivered_at ? asked.note : ''}
          onSent={(note) => setAsked({ about: order.delivered_at, note })}
        />
      );
    case 'late_cancel':
      return <BuyerLateCancel {...common} />;
    case 'self_cancel':
      return <BuyerSelfCancel {...common} />;
    case 'request_cancel':
      return (
        <CancelRequestModal
          {...common}
          side={side}
          otherPartyName={counterpartyName}
          onAnswerRequirements={() => actions.openSheet('requirements')}
        />
      );
    case 'dispute':
      return (
        <DisputeModal
          orderId={order.id}
          otherPartyName={counterpartyName}
          onClose={actions.closeSheet}
        />
      );
    case 'review':
      return (
        <LeaveReviewModal
          orderId={order.id}
          side={side}
          revieweeName={counterpartyName}
          onClose={actions.endReview}
          onSubmitted={actions.noteReview}
        />
      );
    default:
      return null;
  }
}
