/** What a contract's two people are told when something happens to it. */
import type { ContractRow } from '../marketplace';
import { notify } from '../notifications';
import type { World } from '../world';
import { type ContractNews, NOTICES } from './notices';
import { tellContract } from './starting';

const PREVIEW_LENGTH = 200;

/** The chat shows the beginning of what was written elsewhere. */
export const preview = (words: string) => words.slice(0, PREVIEW_LENGTH);

/** A row in the list, a live frame and a push, with the way to the contract. */
export const notifyAbout = (
  world: World,
  contract: ContractRow,
  personId: string,
  news: ContractNews,
) => notify(world, personId, { ...NOTICES[news], link_type: 'contract', link_id: contract.id });

/** Something happened: its line in the chat, and a notice for those who did not do it. */
export function announce(
  world: World,
  contract: ContractRow,
  news: ContractNews,
  to: string[],
  params?: Record<string, unknown>,
): void {
  tellContract(world, contract, news, params);
  for (const personId of to) notifyAbout(world, contract, personId, news);
}

export const bothOf = ({ client_id, freelancer_id }: ContractRow) => [client_id, freelancer_id];
