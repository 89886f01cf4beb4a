import { useOpenScreen } from '@/core/openScreen';

type Written = { title: string; description: string };

/** Takes what was written as a project over into a service of one's own. */
export function usePublishAsService(): (project: Written) => void {
  const openScreen = useOpenScreen();
  return ({ title, description }) =>
    openScreen({
      kind: 'create_service',
      prefillTitle: title.trim(),
      prefillDescription: description.trim(),
    });
}
