import { useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { TAB_IDS, type TabId, useNavStore } from '@/core/navigation';
import { useTabVisible } from '@/core/tabPlace';
import { formatBadgeCount, t } from '@/core/words';
import { useInsets } from '@/device/insets';
import { moveReaderTo } from '@/device/readerPlace';
import { IconBadge } from '@/ui/CountBadge';
import { Icon, type IconName } from '@/ui/Icon';
import { OneLineText } from '@/ui/OneLineText';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { spacing, typeface } from '@/ui/tokens';

type TabRow = { icon: IconName; label: string };

const TABS: Partial<Record<TabId, TabRow>> = {
  home: { icon: 'home', label: t('الرئيسية', 'Home') },
  browse: { icon: 'browse', label: t('تصفّح', 'Browse') },
  orders: { icon: 'orders', label: t('الطلبات', 'Orders') },
  inbox: { icon: 'inbox', label: t('الرسائل', 'Messages') },
  profile: { icon: 'profile', label: t('حسابي', 'Profile') },
};

for (const id of TAB_IDS) {
  if (!TABS[id]) console.warn(`[BottomTabBar] missing config for tab: ${id}`);
}

const SPOKEN_CAP = 999;

export function badgeLabel(tab: TabId, count: number): string {
  const label = TABS[tab]?.label ?? '';
  const n = formatBadgeCount(count, SPOKEN_CAP);
  if (tab === 'orders') {
    return t(
      `${label}، ${n} بانتظار إجراء منك`,
      `${label}, ${n} ${count === 1 ? 'order needs' : 'orders need'} your action`,
    );
  }
  return t(`${label}، ${n} غير مقروء`, `${label}, ${n} unread`);
}

type Props = { inboxUnread?: number; ordersAction?: number; hideOrders?: boolean };

export function BottomTabBar({ inboxUnread = 0, ordersAction = 0, hideOrders = false }: Props) {
  const styles = useThemedStyles(makeStyles);
  const insets = useInsets();
  const counts: Partial<Record<TabId, number>> = { inbox: inboxUnread, orders: ordersAction };
  return (
    <View
      accessibilityRole="tablist"
      style={[styles.bar, { paddingBottom: Math.max(insets.bottom, spacing[2]) }]}
    >
      {TAB_IDS.filter((id) => TABS[id] && !(hideOrders && id === 'orders')).map((id) => (
        <TabButton key={id} id={id} row={TABS[id]!} count={counts[id] ?? 0} />
      ))}
    </View>
  );
}

/** At the app's start a screen reader begins at the top. */
let hasBegun = false;

function TabButton({ id, row, count }: { id: TabId; row: TabRow; count: number }) {
  const styles = useThemedStyles(makeStyles);
  const selected = useNavStore((state) => state.activeTab === id);
  const isOnTop = useNavStore((state) => selected && state.stacks[id].length === 0);
  // Below a screen that fills the app, such as the sign-in, it is not.
  const showsOwnScreen = useTabVisible() && isOnTop;
  const button = useRef<View>(null);
  // Before the effects of the screen, which may know a better place.
  useLayoutEffect(() => {
    if (!showsOwnScreen) return;
    if (hasBegun && button.current) moveReaderTo(button.current);
    hasBegun = true;
  }, [showsOwnScreen]);
  const press = () => {
    // Who listens stays there, also where the tab shows another screen than its own.
    if (button.current) moveReaderTo(button.current);
    const nav = useNavStore.getState();
    if (selected) nav.resetStack(id);
    else nav.setActiveTab(id);
  };
  return (
    <PressLink
      ref={button}
      role="tab"
      aria-selected={selected}
      accessibilityLabel={count > 0 ? badgeLabel(id, count) : row.label}
      testID={`tab-${id}`}
      onPress={press}
      style={styles.tab}
    >
      <View>
        <Icon name={row.icon} size={24} tone={selected ? 'brand' : 'subtle'} />
        <IconBadge count={count} ground="bar" style={styles.badge} testID={`tab-${id}-badge`} />
      </View>
      <OneLineText
        minScale={0.8}
        maxFontScale={1.2}
        style={[styles.label, selected && styles.selected]}
      >
        {row.label}
      </OneLineText>
    </PressLink>
  );
}

const makeStyles = (c: Palette) => ({
  bar: {
    flexDirection: 'row',
    backgroundColor: c.neutral[0],
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: c.neutral[200],
  },
  tab: {
    flex: 1,
    minHeight: 56,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    // The numbers reach above their icons.
    paddingTop: 2,
    paddingHorizontal: 2,
  },
  label: { ...typeface.medium(12), color: c.neutral[500] },
  selected: { color: c.brand[600] },
  // At the icon's right in both languages: there the icons are empty.
  badge: { top: -3, start: t(undefined, 17), end: t(17, undefined) },
});
