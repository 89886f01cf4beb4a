import { create } from 'zustand';
import { servicesApi } from '@/core/api/servicesApi';
import { inThisSession, onSessionEnd } from '@/core/personalMemory';
import { setToFix } from '../toFix';
import { type PrecheckItem, precheckItemsToShow } from './precheckRules';

/** "clear": nothing was found, or the check failed, which must keep nobody from sending. */
export type PrecheckOutcome = 'clear' | 'fix' | 'send';

type Question = {
  items: readonly PrecheckItem[];
  answer: (choice: 'fix' | 'send') => void;
};

/** By listing: a question waits until its seller is back on a screen that can show it. */
const useQuestions = create<Record<string, Question | undefined>>()(() => ({}));
onSessionEnd(() => useQuestions.setState({}, true));

export const usePrecheckQuestion = (serviceId: string | null): Question | undefined =>
  useQuestions((questions) => (serviceId ? questions[serviceId] : undefined));

/** Has the stored listing checked, and asks the seller what becomes of the points found. */
export async function precheckGate(serviceId: string): Promise<PrecheckOutcome> {
  const answer = await inThisSession(servicesApi.precheck(serviceId).catch(() => null));
  if (!answer) return 'clear';
  const items = precheckItemsToShow(answer.items);
  if (items.length === 0) {
    setToFix(serviceId, []);
    return 'clear';
  }
  return new Promise((resolve) => {
    const choose = (choice: 'fix' | 'send') => {
      useQuestions.setState({ [serviceId]: undefined });
      setToFix(serviceId, choice === 'fix' ? items : []);
      resolve(choice);
    };
    useQuestions.setState({ [serviceId]: { items, answer: choose } });
  });
}
