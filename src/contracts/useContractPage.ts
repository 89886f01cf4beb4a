import { useEffect, useEffectEvent, useRef } from 'react';
import { useUnpaidPoll } from '@/checkout/useUnpaidPoll';
import { listenAppForeground } from '@/core/appForeground';
import type { Contract } from '@/core/records/projects';
import { useAuthStore } from '@/core/session/authStore';
import { safeDisplayName } from '@/ui/people/names';
import { reloadContract, useContract } from './contractRead';
import { type ContractRole, contractRole } from './contractRules';
import { isPaymentOpen, noteFunded } from './milestonePayments';
import { showInLists } from './useContractList';

/** A contract as its page shows it. */
export function useContractPage(id: string) {
  const read = useContract(id, (contract) => {
    showInLists(contract);
    noteFunded(contract);
  });
  const reload = () => reloadContract(id);
  const notePayment = usePaymentReturn(reload);
  useUnpaidPoll(hasOpenPayment(read.value), read.reloadQuietly);
  return { ...read, notePayment };
}

export type ContractPage = ReturnType<typeof useContractPage>;

const hasOpenPayment = (contract: Contract | undefined) =>
  contract?.milestones?.some(isPaymentOpen) === true;

/** Whoever comes back from paying sees what became of it, however soon. */
function usePaymentReturn(reload: () => void): () => void {
  const isPaying = useRef(false);
  const onReturn = useEffectEvent(() => {
    if (isPaying.current) reload();
    isPaying.current = false;
  });
  useEffect(() => listenAppForeground(() => onReturn()), []);
  return () => {
    isPaying.current = true;
    reload();
  };
}

/** Who looks at a contract, and whom they have it with. */
export function useViewer(contract: Contract) {
  const userId = useAuthStore((state) => state.user?.id);
  const role: ContractRole = contractRole(contract, userId);
  const buying = role === 'client';
  const other = buying ? contract.freelancer : contract.client;
  return { role, buying, other, otherName: safeDisplayName(other) };
}

export type Viewer = ReturnType<typeof useViewer>;
