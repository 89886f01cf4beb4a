import { getApiError } from '@/core/api/errors';
import { jobsApi, type MatchingService } from '@/core/api/jobsApi';
import { useServerRead } from '@/core/reads/serverRead';
import { formatCount, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { useSingleRuns } from '@/ui/useSingleRun';

/** Services that do what a project asks for, and the invitation of their sellers to bid. */
export function useMatchingServices(jobId: string) {
  const { value: services = [], write } = useServerRead<MatchingService[]>(
    `job/${jobId}/matching-services`,
    { ask: () => jobsApi.matchingServices(jobId) },
  );
  const [inviting, run] = useSingleRuns();

  const invite = ({ id, seller_id }: MatchingService) =>
    run(seller_id, async () => {
      const isSellers = (service: MatchingService) => service.seller_id === seller_id;
      try {
        const answer = await write(() => jobsApi.inviteSeller(jobId, seller_id, id), {
          show: (held) =>
            held.map((service) => (isSellers(service) ? { ...service, invited: true } : service)),
          isDone: (fresh) => fresh.some((service) => isSellers(service) && service.invited),
        });
        alert({
          title: t('أُرسلت الدعوة', 'Invitation sent'),
          message: invitesLeft(answer),
        });
      } catch (failure) {
        alert({
          title: t('تعذّرت الدعوة', 'Could not send the invitation'),
          message: getApiError(failure),
        });
      }
    });

  return {
    services,
    invite,
    isInviting: (service: MatchingService) => inviting.has(service.seller_id),
  };
}

/** Nothing where the answer was lost. */
function invitesLeft(answer?: { invites_left: number }): string | undefined {
  if (!answer) return undefined;
  const left = formatCount(answer.invites_left);
  return t(`الدعوات المتبقية: ${left}.`, `Invitations left: ${left}.`);
}
