import { create } from 'zustand';
import { servicesApi } from '@/core/api/servicesApi';
import { onOwnerGone, sessionNumber } from '@/core/personalMemory';
import { type PrecheckItem, precheckItemsToShow } from './precheck/precheckRules';

const NOTHING: readonly PrecheckItem[] = [];

/** By service: what the seller chose to mend before sending it; kept while the app runs. */
const useToFixLists = create<Record<string, readonly PrecheckItem[]>>()(() => ({}));
onOwnerGone(() => useToFixLists.setState({}, true));

export const setToFix = (serviceId: string, items: readonly PrecheckItem[]): void =>
  useToFixLists.setState({ [serviceId]: items });

export const useToFix = (serviceId: string): readonly PrecheckItem[] =>
  useToFixLists((lists) => lists[serviceId] ?? NOTHING);

/** After a save: what was mended goes, as long as the server can be asked. */
export async function refreshToFix(serviceId: string): Promise<void> {
  if (!useToFixLists.getState()[serviceId]?.length) return;
  const session = sessionNumber();
  const answer = await servicesApi.precheck(serviceId).catch(() => null);
  if (answer && session === sessionNumber()) setToFix(serviceId, precheckItemsToShow(answer.items));
}
