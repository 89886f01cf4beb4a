import { type TabId, useNavStore } from '@/core/navigation';
import type { PushedScreen } from '@/core/pushedScreens';
import { startScreenSpan } from '@/device/crashClient';

export function visibleScreenName(
  activeTab: TabId,
  stacks: Partial<Record<TabId, PushedScreen[]>>,
): string {
  const top = stacks[activeTab]?.at(-1);
  return top ? `${activeTab}/${top.kind}` : activeTab;
}

let installed = false;
let lastName: string | undefined;
let openSpan: { end(): void } | undefined;

function trace(name: string): void {
  lastName = name;
  try {
    openSpan?.end();
    openSpan = startScreenSpan(name);
  } catch {
    openSpan = undefined;
  }
}

export function installScreenTracing(): void {
  if (installed) return;
  installed = true;
  const nameNow = () => {
    const { activeTab, stacks } = useNavStore.getState();
    return visibleScreenName(activeTab, stacks);
  };
  trace(nameNow());
  useNavStore.subscribe(() => {
    const name = nameNow();
    if (name !== lastName) trace(name);
  });
}
