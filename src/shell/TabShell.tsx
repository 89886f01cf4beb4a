import { useEffect, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { onReconnect } from '@/core/connectivity';
import { prepareDates } from '@/core/dates';
import { type TabId, useNavStore } from '@/core/navigation';
import { onSessionEnd, sessionNumber } from '@/core/personalMemory';
import { useAuthStore } from '@/core/session/authStore';
import { ScreenTabContext, StackEntryContext } from '@/core/tabPlace';
import { onBack } from '@/device/back';
import { whenIdle } from '@/device/idle';
import { useFavoritesStore } from '@/discover/favorites/favoritesStore';
import { routeColdStartTap } from '@/notifications/pushTaps';
import { BottomTabBar } from './BottomTabBar';
import { CoveredScreen } from './CoveredScreen';
import { useDrawnScreens } from './drawnScreens';
import { useMountedTabs } from './mountedTabs';
import { PlacedScreen } from './PlacedScreen';
import { StackedScreen } from './StackedScreen';
import { renderPushedScreen, renderTabRoot, screenKey } from './screens';
import { afterHomeDrawn } from './state/homeDrawn';
import { useUnreadStore } from './state/unreadBadges';
import { ModeNoticeBanner, OfflineBanner, SessionRestoreBanner } from './statusBanners';
import { UpdateBanner } from './update/UpdateBanner';
import { useBadgePolling } from './useBadgePolling';
import { usePlacedLinks } from './usePlacedLinks';

/** Dates are seldom on the first page: it fills before they are made ready. */
const DATES_DELAY_MS = 1000;

function useShellStart(): void {
  useEffect(() => {
    routeColdStartTap().catch(() => {});
    void afterHomeDrawn(DATES_DELAY_MS).then(whenIdle).then(prepareDates);
    return onBack('tabs', () => useNavStore.getState().hardwareBack());
  }, []);
}

/** What could not be loaded is asked for again once the line is back, or another tab is opened. */
function useHearts(isAuthenticated: boolean, activeTab: TabId): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: each tab is another occasion
  useEffect(() => {
    if (!isAuthenticated) return;
    const { loadIndex } = useFavoritesStore.getState();
    const load = async () => {
      await afterHomeDrawn(0);
      await loadIndex('service');
      await loadIndex('freelancer');
      await loadIndex('job');
    };
    void load();
    return onReconnect(load);
  }, [isAuthenticated, activeTab]);
}

/** Staff have no orders tab: an order shown there for them gives way to home once it is closed. */
function useStaffOrdersDetour(staff: boolean): void {
  const strayed = useNavStore((s) => s.activeTab === 'orders' && s.stacks.orders.length === 0);
  useEffect(() => {
    if (staff && strayed) useNavStore.getState().setActiveTab('home');
  }, [staff, strayed]);
}

/** `covered`: another screen fills the app. Then no link is put into its place, and nothing polls. */
export function TabShell({ covered }: { covered: boolean }) {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const userId = useAuthStore((state) => state.user?.id ?? '');
  const staff = useAuthStore((state) => !!(state.user?.is_superuser || state.user?.is_support));
  const session = useSyncExternalStore(onSessionEnd, sessionNumber);
  const activeTab = useNavStore((state) => state.activeTab);
  const tabs = useMountedTabs(activeTab, `${isAuthenticated}:${staff}:${userId}`);

  useShellStart();
  useHearts(isAuthenticated, activeTab);
  useStaffOrdersDetour(staff);
  usePlacedLinks(!covered);
  useBadgePolling(isAuthenticated, staff, !covered);

  return (
    <CoveredScreen covered={covered}>
      <View style={styles.panes}>
        {tabs.map((tab) => (
          <TabPane
            key={`${tab}:${session}`}
            tab={tab}
            visible={tab === activeTab}
            covered={covered}
            staff={staff}
            signedIn={isAuthenticated}
          />
        ))}
      </View>
      <UpdateBanner />
      <OfflineBanner />
      <SessionRestoreBanner />
      <ModeNoticeBanner />
      <CountedTabBar ordersCounted={isAuthenticated && !staff} staff={staff} />
    </CoveredScreen>
  );
}

/** A component of its own, so that a new count draws the bar anew and nothing else. */
function CountedTabBar({ ordersCounted, staff }: { ordersCounted: boolean; staff: boolean }) {
  const messages = useUnreadStore((state) => state.messages);
  const ordersAction = useUnreadStore((state) => (ordersCounted ? state.ordersAction : 0));
  return <BottomTabBar inboxUnread={messages} ordersAction={ordersAction} hideOrders={staff} />;
}

type PaneProps = {
  tab: TabId;
  visible: boolean;
  /** The screen on top of the tab lies below one that fills the app, as below any other. */
  covered: boolean;
  staff: boolean;
  signedIn: boolean;
};

/**
 * Screens stay as they are under what was opened from them, so that the way back is short. Those far
 * below the top, and those that a link passed by, are drawn anew when they are reached.
 */
function TabPane({ tab, visible, covered, staff, signedIn }: PaneProps) {
  const stack = useNavStore((state) => state.stacks[tab]);
  const drawn = useDrawnScreens(stack);
  return (
    <CoveredScreen covered={!visible} testID={`pane-${tab}`}>
      <ScreenTabContext value={tab}>
        {drawn.map((depth) => {
          const entry = stack[depth - 1];
          return (
            <StackedScreen
              key={screenKey(stack, depth)}
              covered={depth < stack.length || (visible && covered)}
            >
              <StackEntryContext value={entry ?? null}>
                <PlacedScreen
                  tab={tab}
                  onBack={entry && (() => useNavStore.getState().popScreen(tab))}
                >
                  {entry ? renderPushedScreen(entry) : renderTabRoot(tab, staff, signedIn)}
                </PlacedScreen>
              </StackEntryContext>
            </StackedScreen>
          );
        })}
      </ScreenTabContext>
    </CoveredScreen>
  );
}

const styles = StyleSheet.create({ panes: { flex: 1 } });
