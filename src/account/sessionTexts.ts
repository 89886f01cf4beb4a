import { APP_AGENT } from '@/core/api/appHeaders';
import type { AuthSession } from '@/core/api/authApi';
import { t } from '@/core/words';

const LONGEST_AGENT = 40;
const isOwnApp = (agent: string) => agent.startsWith(APP_AGENT) || /nuvel.*mobile/i.test(agent);

// The earlier row wins: many agents also name the systems and browsers that they descend from.
const SYSTEMS = [
  ['windows', 'Windows'],
  ['android', 'Android'],
  ['iphone', 'iOS'],
  ['ipad', 'iOS'],
  ['ipod', 'iOS'],
  ['ios', 'iOS'],
  ['mac os', 'macOS'],
  ['macintosh', 'macOS'],
  ['linux', 'Linux'],
] as const;
const BROWSERS = [
  ['samsungbrowser', 'Samsung Internet'],
  ['opr/', 'Opera'],
  ['opera', 'Opera'],
  ['edgios', 'Edge'],
  ['edga/', 'Edge'],
  ['edg/', 'Edge'],
  ['crios', 'Chrome'],
  ['chrome', 'Chrome'],
  ['fxios', 'Firefox'],
  ['firefox', 'Firefox'],
  ['safari', 'Safari'],
] as const;

export function describeDevice(agent: string | null | undefined): string {
  if (!agent) return t('جهاز غير معروف', 'Unknown device');
  if (isOwnApp(agent)) return t('تطبيق نوفيل (موبايل)', 'Nuvel mobile app');
  const folded = agent.toLowerCase();
  const nameIn = (table: readonly (readonly [string, string])[]) =>
    table.find(([part]) => folded.includes(part))?.[1];
  const system = nameIn(SYSTEMS);
  const browser = nameIn(BROWSERS);
  if (system && browser) return t(`${browser} على ${system}`, `${browser} on ${system}`);
  if (system || browser) return system ?? browser ?? '';
  return agent.length > LONGEST_AGENT ? `${agent.slice(0, LONGEST_AGENT)}…` : agent;
}

export const lastUse = ({ last_used_at, created_at }: AuthSession) => last_used_at ?? created_at;

/** The latest use first; equal ones as the server has them. */
export function byLastUse(sessions: readonly AuthSession[]): AuthSession[] {
  return [...sessions].sort((a, b) => {
    const [one, other] = [lastUse(a), lastUse(b)];
    return one === other ? 0 : one < other ? 1 : -1;
  });
}
