import { create } from 'zustand';
import { addCrashBreadcrumb, captureCrashError } from '@/core/crashReports';
import type { DeepLink } from '@/core/deepLinks';
import { TAB_IDS, type TabId, useNavStore } from '@/core/navigation';
import { isPushedScreen } from '@/core/pushedScreens';
import type { AppLocale } from '@/core/records/account';
import { useAuthStore } from '@/core/session/authStore';
import { restartBetweenRefreshes } from '@/core/session/tokenRefresh';
import { isAr } from '@/core/words';
import { deviceValue } from '@/device/deviceValue';
import { setNextDirection } from '@/device/direction';
import { whenIdle } from '@/device/idle';
import { restartApp } from '@/device/restart';
import { pushLocaleToServer, saveLocaleChoiceLocally } from './accountLocale';
import { giveBackForms, storeTypedEmail, takeForms, takeTypedEmail } from './resumedInput';

const resume = deviceValue('nuvel.locale_resume', String);
const reloadAt = deviceValue('nuvel.locale_reload_at', Number);

/** The switch overlay gives up waiting for the restart after this long. */
export const SWITCH_STALL_MS = 8000;
const BOOT_RELOAD_SETTLE_MS = 1500;
const SLOW_RESTART_MS = 15_000;
const RESUME_MAX_AGE_MS = 120_000;
const REPAIR_RELOAD_MIN_GAP_MS = 30_000;
const OVERLAY_PAINT_MAX_WAIT_MS = 80;

interface LocaleSwitchState {
  /** The language being switched to, while the overlay shows. */
  target: AppLocale | null;
  /** The restart did not happen: the user must restart the app by hand. */
  stalled: boolean;
  show: (target: AppLocale) => void;
  hide: () => void;
  stall: () => void;
  dismissStall: () => void;
}

export const useLocaleSwitchStore = create<LocaleSwitchState>()((set) => ({
  target: null,
  stalled: false,
  show: (target) => set({ target, stalled: false }),
  hide: () => set({ target: null }),
  stall: () => set({ target: null, stalled: true }),
  dismissStall: () => set({ stalled: false }),
}));

/** In the language being switched to, which is not the running one. */
export function switchingCopy(locale: AppLocale): string {
  return locale === 'ar' ? 'جارٍ تغيير اللغة…' : 'Switching language…';
}

export function localeSwitchNeedsReload(locale: AppLocale): boolean {
  return isAr !== (locale === 'ar');
}

/**
 * Stores the choice and restarts the app in the other language. False when the restart can't be
 * started; throws when the choice can't be stored.
 */
export async function switchLocale(locale: AppLocale): Promise<boolean> {
  const userId = useAuthStore.getState().user?.id;
  if (!localeSwitchNeedsReload(locale)) {
    await saveLocaleChoiceLocally(locale);
    void pushLocaleToServer(locale, userId);
    return true;
  }
  const overlay = useLocaleSwitchStore.getState();
  overlay.show(locale);
  try {
    // It races the restart; when the restart wins, the next sync sends the choice.
    void pushLocaleToServer(locale, userId);
    await Promise.all([saveLocaleChoiceLocally(locale), saveResumeSnapshot().catch(() => {})]);
    setNextDirection(locale === 'ar');
    await overlayPainted();
    const started = await reload('locale');
    if (!started) overlay.stall();
    return started;
  } catch (error) {
    overlay.hide();
    throw error;
  }
}

function overlayPainted(): Promise<void> {
  return new Promise((resolve) => {
    setTimeout(resolve, OVERLAY_PAINT_MAX_WAIT_MS);
    requestAnimationFrame(() => requestAnimationFrame(() => resolve()));
  });
}

async function reload(reason: 'locale' | 'locale-repair'): Promise<boolean> {
  try {
    // Unnoted, a repair would go round in circles.
    if (!(await reloadAt.write(Date.now()))) throw new Error('restart_not_noted');
    await restartBetweenRefreshes(() => restartApp(noteFallback));
    return true;
  } catch (error) {
    console.warn('[locale-reload] reload failed', error);
    captureCrashError(error, { where: 'locale-reload', reason });
    return false;
  }
}

function noteFallback(error: unknown): void {
  addCrashBreadcrumb('locale', 'update client reload failed, using the app restart facility', {
    message: error instanceof Error ? error.message : String(error),
  });
}

/** 0 when there was none. */
const lastReloadAt = async () => (await reloadAt.read()) || 0;

// ---- Back to the same screens ----

interface ResumeSnapshot {
  at: number;
  tab: TabId;
  /** The tab's screens, of the version that wrote them. */
  stack: unknown[];
  /** The sign-in form was open. */
  signIn: boolean;
  /** Links that wait for the sign-in, or for its form to close. */
  links?: DeepLink[];
  /** What was typed and not sent, on these screens and others. */
  forms?: unknown;
}

async function saveResumeSnapshot(): Promise<void> {
  const { activeTab, stacks } = useNavStore.getState();
  const { authPromptVisible, isAuthenticated, deferredDeepLink, pendingDeepLink } =
    useAuthStore.getState();
  const snapshot: ResumeSnapshot = {
    at: Date.now(),
    tab: activeTab,
    stack: stacks[activeTab],
    signIn: authPromptVisible && !isAuthenticated,
    links: [deferredDeepLink, pendingDeepLink].filter((link) => link !== null),
    forms: takeForms(),
  };
  await resume.write(JSON.stringify(snapshot));
  if (snapshot.signIn) await storeTypedEmail();
}

function isResumeSnapshot(value: unknown): value is ResumeSnapshot {
  if (typeof value !== 'object' || value === null) return false;
  const { at, tab, stack, signIn, links = [] } = value as Record<string, unknown>;
  return (
    typeof at === 'number' &&
    TAB_IDS.some((id) => id === tab) &&
    Array.isArray(stack) &&
    stack.every((entry) => typeof entry?.kind === 'string') &&
    typeof signIn === 'boolean' &&
    Array.isArray(links) &&
    links.every((link) => typeof link?.kind === 'string')
  );
}

/** Parses what was stored; nothing when it is malformed or too old. */
export function parseResumeSnapshot(stored: string, now: number): ResumeSnapshot | undefined {
  try {
    const value: unknown = JSON.parse(stored);
    return isResumeSnapshot(value) && now - value.at <= RESUME_MAX_AGE_MS ? value : undefined;
  } catch {
    return undefined;
  }
}

/** Brings the user back to the screens from before a language switch, once. */
export async function restoreAfterLocaleReload(): Promise<boolean> {
  const stored = await resume.read();
  // What can't be forgotten would come back at each start.
  if (stored === null || !(await resume.forget())) return false;
  const snapshot = parseResumeSnapshot(stored, Date.now());
  await takeTypedEmail(snapshot?.signIn === true);
  if (!snapshot) return false;
  giveBackForms(snapshot.forms);
  await reportRestartTime();

  const { setActiveTab, resetStack, pushScreen } = useNavStore.getState();
  setActiveTab(snapshot.tab);
  resetStack(snapshot.tab);
  for (const entry of snapshot.stack.filter(isPushedScreen)) pushScreen(snapshot.tab, entry);
  const { requestSignIn, setPendingDeepLink } = useAuthStore.getState();
  if (snapshot.signIn) requestSignIn();
  for (const link of snapshot.links ?? []) setPendingDeepLink(link);
  return true;
}

async function reportRestartTime(): Promise<void> {
  const startedAt = await lastReloadAt();
  if (startedAt === 0) return;
  const elapsedMs = Date.now() - startedAt;
  addCrashBreadcrumb('locale', 'language-switch restart finished', { elapsedMs });
  if (elapsedMs > SLOW_RESTART_MS) {
    captureCrashError(new Error('Slow language-switch restart'), {
      area: 'locale-reload',
      elapsedMs,
    });
  }
}

// ---- Repair at start ----

async function startSettled(): Promise<void> {
  await whenIdle();
  await new Promise((resolve) => setTimeout(resolve, BOOT_RELOAD_SETTLE_MS));
}

/**
 * Restarts an app whose layout direction was not that of its saved language. False when the last
 * restart was moments ago (it would go round in circles) or can't be started.
 */
export async function reloadForSavedLocale(
  wait: () => Promise<void> = startSettled,
): Promise<boolean> {
  if (Date.now() - (await lastReloadAt()) < REPAIR_RELOAD_MIN_GAP_MS) return false;
  await wait();
  return reload('locale-repair');
}
