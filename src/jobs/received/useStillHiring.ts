import { jobsApi, type StillHiring } from '@/core/api/jobsApi';
import { changeRead, reloadReads, useServerRead } from '@/core/reads/serverRead';
import { t } from '@/core/words';
import { useToldAction } from '@/ui/useToldAction';

const stillHiringKey = (jobId: string) => `still-hiring/${jobId}`;

/** Whether the server wants to know if the buyer still looks for somebody. */
export function useStillHiring(jobId: string) {
  const { value, error, write } = useServerRead<StillHiring>(stillHiringKey(jobId), {
    ask: () => jobsApi.stillHiring(jobId),
  });
  const { busy, run } = useToldAction(t('تعذّر حفظ اختيارك', 'Could not save your choice'));
  const keepOpen = () =>
    run(() =>
      write(() => jobsApi.keepOpen(jobId), {
        show: (held, answer) => answer ?? { ...held, prompted: false },
        isDone: ({ prompted }) => !prompted,
      }),
    );
  return {
    settled: value !== undefined || error !== null,
    asked: value?.prompted === true,
    closesAt: value?.auto_close_at ?? null,
    keeping: busy,
    keepOpen,
    hide: () =>
      changeRead<StillHiring>(stillHiringKey(jobId), (held) => ({ ...held, prompted: false })),
  };
}

/** An answer to a proposal tells the server that the buyer is still looking. */
export const noteAnswered = (jobId: string) => reloadReads(stillHiringKey(jobId));
