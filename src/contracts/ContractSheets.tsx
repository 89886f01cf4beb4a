import { useState } from 'react';
import type { Contract } from '@/core/records/projects';
import { useAuthStore } from '@/core/session/authStore';
import { useClosedUnseen } from '@/core/tabPlace';
import { bidiIsolate } from '@/core/words';
import { DisputeModal } from '@/order-actions/DisputeModal';
import { LeaveReviewModal } from '@/order-actions/LeaveReviewModal';
import { isConfirmed } from '@/ui/isConfirmed';
import { AddMilestoneModal } from './AddMilestoneModal';
import { CancelContractModal } from './CancelContractModal';
import { milestoneIn, noteReview, reloadContract, roundOf } from './contractRead';
import { type ContractRole, contractActions, inOrder, milestoneActions } from './contractRules';
import { FundMilestoneModal } from './FundMilestoneModal';
import { nothingToSplitQuestion } from './milestoneQuestions';
import { canSplit } from './milestoneSplit';
import { ReviewMilestoneModal } from './ReviewMilestoneModal';
import { ScopeFormSheet } from './ScopeFormSheet';
import { SubmitMilestoneModal } from './SubmitMilestoneModal';
import type { Viewer } from './useContractPage';
import type { SheetAction } from './useMilestoneActions';

type SheetKind = SheetAction | 'add' | 'extra' | 'cancel' | 'rate';
/** `round`: that of the work which it was opened for; the next one has a sheet of its own. */
type Sheet = { kind: SheetKind; milestoneId: string; isOpen: boolean; round?: string };

/**
 * One sheet at a time. A closed one stays until another opens, with what went wrong in it, and its
 * action that is still under way.
 */
export function useContractSheets(contract: Contract, role: ContractRole) {
  const [sheet, setSheet] = useState<Sheet | null>(null);
  useClosedUnseen(sheet?.isOpen === true && !isWanted(sheet, contract, role), () => setSheet(null));
  const open = (kind: SheetKind) => setSheet({ kind, milestoneId: '', isOpen: true });
  return {
    sheet,
    open,
    /** A new milestone: out of the total, or on top of it where nothing of it is left. */
    async add() {
      if (canSplit(contract)) open('add');
      else if (await isConfirmed(nothingToSplitQuestion)) open('extra');
    },
    openFor(kind: SheetAction, milestoneId: string) {
      const milestone = milestoneIn(contract, milestoneId);
      setSheet({ kind, milestoneId, isOpen: true, round: milestone && roundOf(milestone) });
    },
    close: () => setSheet((held) => held && { ...held, isOpen: false }),
    /** Its work is done. */
    end: () => setSheet(null),
  };
}

/** Whether there is still something to fill in: the contract may have gone on since. */
function isWanted({ kind, milestoneId }: Sheet, contract: Contract, role: ContractRole): boolean {
  if (kind === 'rate') return contract.status === 'completed';
  if (kind === 'extra') return contract.status === 'active';
  if (kind === 'add') return contractActions(role, contract).includes('add_milestones');
  if (kind === 'cancel') return contractActions(role, contract).includes('cancel');
  const milestone = milestoneIn(contract, milestoneId);
  return !!milestone && milestoneActions(role, contract.status, milestone).includes(kind);
}

type ContractSheetsProps = {
  contract: Contract;
  viewer: Viewer;
  sheets: ReturnType<typeof useContractSheets>;
  /** Leads to where the outcome shows: the milestone's card, or else the top of the page. */
  onDone: (milestoneId: string) => void;
  onPaymentBegun: () => void;
};

/** What is being filled in over the page. */
export function ContractSheets(props: ContractSheetsProps) {
  const { contract, viewer, sheets, onPaymentBegun } = props;
  const { sheet, close } = sheets;
  const funded = sheet?.kind === 'fund' ? milestoneIn(contract, sheet.milestoneId) : undefined;
  const place = inOrder(contract.milestones ?? []).findIndex(({ id }) => id === funded?.id);
  return (
    <>
      <OtherSheet {...props} />
      {viewer.buying && (
        <FundMilestoneModal
          visible={sheet?.isOpen === true && funded !== undefined}
          milestone={funded}
          contract={contract}
          contractTitle={bidiIsolate(contract.title)}
          milestoneNumber={place + 1}
          milestoneCount={contract.milestones?.length}
          sellerName={viewer.otherName}
          onClose={close}
          onBegun={onPaymentBegun}
        />
      )}
    </>
  );
}

function OtherSheet({ contract, viewer, sheets, onDone }: ContractSheetsProps) {
  const user = useAuthStore((state) => state.user);
  const { sheet, close, end } = sheets;
  if (!sheet) return null;
  const milestone = milestoneIn(contract, sheet.milestoneId);
  const common = {
    contract,
    visible: sheet.isOpen,
    onClose: close,
    onDone: () => {
      end();
      onDone(sheet.milestoneId);
    },
  };
  switch (sheet.kind) {
    case 'add':
      return <AddMilestoneModal {...common} onDone={end} />;
    case 'extra':
      return sheet.isOpen ? (
        <ScopeFormSheet contract={contract} buying={viewer.buying} onClose={end} />
      ) : null;
    case 'cancel':
      return <CancelContractModal {...common} />;
    case 'submit':
      return (
        milestone && <SubmitMilestoneModal key={sheet.round} {...common} milestone={milestone} />
      );
    case 'review':
      return (
        milestone && <ReviewMilestoneModal key={sheet.round} {...common} milestone={milestone} />
      );
    case 'dispute':
      return sheet.isOpen && milestone ? (
        <DisputeModal
          milestoneId={milestone.id}
          milestoneTitle={milestone.title}
          myRole={viewer.role}
          otherPartyName={viewer.otherName}
          onClose={end}
          onSubmitted={() => reloadContract(contract.id)}
        />
      ) : null;
    case 'rate':
      return sheet.isOpen ? (
        <LeaveReviewModal
          contractId={contract.id}
          side={viewer.buying ? 'buying' : 'selling'}
          revieweeName={viewer.otherName}
          onClose={end}
          onSubmitted={(review) => user && noteReview(contract.id, user, review)}
        />
      ) : null;
    default:
      return null;
  }
}
