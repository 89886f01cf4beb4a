import { useState } from 'react';
import { errorAnswer } from '@/core/api/errorBody';
import { getApiError } from '@/core/api/errors';
import { supportApi, type TicketRating } from '@/core/api/supportApi';
import { changeRead, useServerRead } from '@/core/reads/serverRead';
import { t } from '@/core/words';
import { useSingleRun } from '@/ui/useSingleRun';
import { ratingLoadFailure } from './ticketRatingRules';

type Loaded = TicketRating | { refused: 'otherAccount' | 'invalid' };

/** What the sheet is about. */
export type RatingState =
  'loading' | 'failed' | 'otherAccount' | 'invalid' | 'closed' | 'thanked' | 'form';

function ratingState(value: Loaded | undefined, failed: boolean, thanked: boolean): RatingState {
  if (!value) return failed ? 'failed' : 'loading';
  if ('refused' in value) return value.refused;
  if (value.status === 'expired') return 'closed';
  return thanked ? 'thanked' : 'form';
}

async function loadRating(ticketId: string): Promise<Loaded> {
  try {
    return await supportApi.getTicketRating(ticketId);
  } catch (failure) {
    const outcome = ratingLoadFailure(errorAnswer(failure)?.status, true);
    if (outcome === 'otherAccount' || outcome === 'invalid') return { refused: outcome };
    throw failure;
  }
}

/** What the customer said of a solved ticket, and the ways to say it. */
export function useTicketRating(ticketId: string) {
  const key = `ticket-rating:${ticketId}`;
  const read = useServerRead<Loaded>(key, { ask: () => loadRating(ticketId) });
  const [sending, run] = useSingleRun();
  const [pending, setPending] = useState<boolean | null>(null);
  const [note, setNote] = useState('');
  const [error, setError] = useState<string | null>(null);
  const [thanked, setThanked] = useState(false);

  const rating = read.value && !('refused' in read.value) ? read.value : null;
  const saved = rating?.satisfied ?? null;

  const send = (satisfied: boolean, comment?: string) =>
    run(async () => {
      setPending(satisfied);
      setError(null);
      const body = comment?.trim() ? { satisfied, comment: comment.trim() } : { satisfied };
      try {
        await read.write(() => supportApi.submitTicketRating(ticketId, body), {
          show: (held, answer) => ({ ...held, satisfied, ...answer }) as Loaded,
          // Of a note nothing comes back.
          isDone: (fresh) =>
            comment === undefined && 'satisfied' in fresh && fresh.satisfied === satisfied,
        });
        if (comment !== undefined) setThanked(true);
      } catch (failure) {
        if (errorAnswer(failure)?.status === 400) {
          changeRead<Loaded>(key, (held) => ({ ...held, status: 'expired' }) as Loaded);
        } else {
          const fallback = t(
            'تعذّر حفظ تقييمك. حاول مرة أخرى.',
            "Couldn't save your rating. Please try again.",
          );
          setError(getApiError(failure, fallback));
        }
      }
      setPending(null);
    });

  return {
    state: ratingState(read.value, read.error !== null, thanked),
    reload: read.reload,
    saved,
    /** The answer as it shows: the one on its way first. */
    choice: pending ?? saved,
    choose: (satisfied: boolean) => send(satisfied),
    note,
    setNote,
    sendNote: () => saved !== null && send(saved, note),
    sending,
    error,
  };
}
