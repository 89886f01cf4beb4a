import { errorAnswer } from '@/core/api/errorBody';
import { type ServiceFields, servicesApi } from '@/core/api/servicesApi';
import { isNoResponseError as gotNoResponse, useConnectivity } from '@/core/connectivity';
import { inThisSession } from '@/core/personalMemory';
import { noteOpenEnd } from '@/core/reads/lateOutcome';
import type { Service } from '@/core/records/services';
import { lastCategoryMoveAt } from '@/ui/moderationWords';
import { foldTitle } from '../titleRules';
import { forgetSentDraft, noteSentDraft, recallSentDraft, type SentDraft } from './sentDraft';

/** A draft that is older than the request cannot be its work; clocks differ by less. */
const LOOK_BACK_MS = 10 * 60 * 1000;
/** A gateway answers so in place of a server that may have done its work. */
const GATEWAY_STATUSES = [502, 504];

/**
 * Makes a draft on the server, and never a second one: as long as an earlier try has had no answer,
 * the draft that it may have made is looked for first, brought up to what is wanted now, and used.
 */
export async function createDraftRetrySafe(body: ServiceFields): Promise<Service> {
  const earlier = await recallSentDraft();
  const known = earlier && (await findRecentOwnDraft(earlier));
  if (known) {
    await noteSentDraft({ ...earlier, id: known.id });
    return answered(servicesApi.updateService(known.id, changesTo(known, body)));
  }

  const { title = '', description = '' } = body;
  const sent = { title, description, sentAt: Date.now() };
  await noteSentDraft(sent);
  const gotOut = !useConnectivity.getState().offline;
  try {
    return await answered(servicesApi.createDraft(body));
  } catch (failure) {
    if (!isNoResponseError(failure)) {
      await forgetSentDraft();
      throw failure;
    }
    const made = await findRecentOwnDraft(sent).catch(() => {
      if (gotOut) noteOpenEnd(failure);
      return null;
    });
    if (!made) throw failure;
    await forgetSentDraft();
    return made;
  }
}

/** An answer after the session's end reaches nobody: its person finds the draft at the next try. */
async function answered(write: Promise<Service>): Promise<Service> {
  const service = await inThisSession(write);
  await forgetSentDraft();
  return service;
}

/** The seller's own draft that a request made whose answer was lost. */
export async function findRecentOwnDraft(sent: SentDraft): Promise<Service | null> {
  const title = foldTitle(sent.title);
  if (!title) return null;
  const drafts = (await servicesApi.listMyServices()).filter(({ status }) => status === 'draft');
  const isTheSame = (service: Service) =>
    foldTitle(service.title) === title &&
    // Servers tidy texts, too.
    foldTitle(service.description) === foldTitle(sent.description) &&
    sent.sentAt - Date.parse(service.created_at ?? '') < LOOK_BACK_MS;
  return drafts.find((one) => (sent.id ? one.id === sent.id : isTheSame(one))) ?? null;
}

/** It may have reached the server all the same. */
export function isNoResponseError(failure: unknown): boolean {
  const status = errorAnswer(failure)?.status;
  return gotNoResponse(failure) || (status !== undefined && GATEWAY_STATUSES.includes(status));
}

function changesTo(known: Service, body: ServiceFields): ServiceFields {
  const removed = known.packages
    .map(({ tier }) => tier)
    .filter((tier) => body.packages?.every((one) => one.tier !== tier));
  return {
    ...body,
    category_move_seen: lastCategoryMoveAt(known.review_history),
    ...(removed.length > 0 && { removed_tiers: removed }),
  };
}
