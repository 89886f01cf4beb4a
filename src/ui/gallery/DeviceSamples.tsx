import { useEffect, useRef, useState } from 'react';
import { FlatList, ScrollView, Text, View } from 'react-native';
import { openUrl } from '@/core/openUrl';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { announced } from '@/device/announced';
import { onAppState } from '@/device/appState';
import { onBack } from '@/device/back';
import { openAddress, openAppSettings, openWhenKnown } from '@/device/openAddress';
import { PullToRefresh } from '@/device/PullToRefresh';
import { sidewaysListProps, sidewaysOffset, sidewaysTarget } from '@/device/scroll';
import { share } from '@/device/share';
import { Button } from '../Button';
import { ModalSheet } from '../ModalSheet';
import type { Palette } from '../palettes';
import { text } from '../text';
import { useThemedStyles } from '../theme';
import { radii, spacing } from '../tokens';
import { Sample, SampleGroup } from './Sample';

/** What the phone does for the app, each to be tried by hand. */
export function DeviceSamples() {
  return (
    <SampleGroup title="Phone">
      <AlertSample />
      <BackSample />
      <RefreshSample />
      <SidewaysSample />
      <OutsideSample />
      <AppStateSample />
    </SampleGroup>
  );
}

function Outcome({ children }: { children: string }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <Text style={styles.outcome} {...announced}>
      {children}
    </Text>
  );
}

function AlertSample() {
  const styles = useThemedStyles(makeStyles);
  const [open, setOpen] = useState(false);
  const [deletions, setDeletions] = useState(0);
  const ask = () =>
    alert({
      title: t('حذف الخدمة؟', 'Delete the service?'),
      message: t('لا يمكن التراجع عن الحذف.', "A deletion can't be undone."),
      buttons: [
        { text: t('إلغاء', 'Cancel'), style: 'cancel' },
        {
          text: t('حذف', 'Delete'),
          style: 'destructive',
          onPress: () => setDeletions((count) => count + 1),
        },
      ],
    });
  return (
    <Sample note={t('تنبيه فوق نافذة مفتوحة', 'an alert over an open sheet')}>
      <Button
        variant="secondary"
        label={t('افتح النافذة', 'Open the sheet')}
        onPress={() => setOpen(true)}
      />
      <Outcome>{t(`مرات الحذف: ${deletions}`, `Deletions: ${deletions}`)}</Outcome>
      <ModalSheet visible={open} onClose={() => setOpen(false)} sheetStyle={styles.sheet}>
        <Text style={styles.outcome}>{t('خدمة تصميم الشعار', 'Logo design service')}</Text>
        <Button variant="danger" label={t('حذف الخدمة', 'Delete the service')} onPress={ask} />
      </ModalSheet>
    </Sample>
  );
}

function BackSample() {
  const [guarded, setGuarded] = useState(false);
  const [presses, setPresses] = useState(0);
  useEffect(() => {
    if (!guarded) return;
    return onBack('guard', () => {
      setPresses((count) => count + 1);
      return true;
    });
  }, [guarded]);
  return (
    <Sample note={t('حارس زر الرجوع', 'a guard on the back button')}>
      <Button
        variant="secondary"
        label={guarded ? t('أوقف الحارس', 'Stop guarding') : t('احرس الرجوع', 'Guard going back')}
        onPress={() => setGuarded(!guarded)}
      />
      <Outcome>{t(`مرات الرجوع: ${presses}`, `Back presses: ${presses}`)}</Outcome>
    </Sample>
  );
}

function RefreshSample() {
  const REFRESH_MS = 1000;
  const styles = useThemedStyles(makeStyles);
  const [refreshing, setRefreshing] = useState(false);
  const [runs, setRuns] = useState(0);
  const refresh = () => {
    setRefreshing(true);
    setTimeout(() => {
      setRefreshing(false);
      setRuns((count) => count + 1);
    }, REFRESH_MS);
  };
  return (
    <Sample note={t('السحب للتحديث', 'pull to refresh')}>
      <ScrollView
        style={styles.list}
        refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={refresh} />}
      >
        <Outcome>{t(`مرات التحديث: ${runs}`, `Refreshes: ${runs}`)}</Outcome>
      </ScrollView>
    </Sample>
  );
}

const PAGE_COUNT = 30;
const PAGE_WIDTH = 96;
const PAGES = Array.from({ length: PAGE_COUNT }, (_, index) => index + 1);

function SidewaysSample() {
  const styles = useThemedStyles(makeStyles);
  const list = useRef<FlatList<number>>(null);
  const [width, setWidth] = useState(0);
  const [offset, setOffset] = useState<number | null>(null);
  const contentWidth = PAGE_COUNT * PAGE_WIDTH;
  const showEnd = () => {
    const end = t(0, contentWidth - width);
    list.current?.scrollToOffset({
      offset: sidewaysTarget(end, contentWidth, width),
      animated: false,
    });
  };
  return (
    <Sample note={t('قائمة أفقية، تُعد من اليسار', 'a sideways list, counted from the left')}>
      <FlatList
        ref={list}
        horizontal
        data={PAGES}
        keyExtractor={String}
        renderItem={({ item }) => (
          <View style={styles.page}>
            <Text style={styles.outcome}>{t(`صفحة ${item}`, `Page ${item}`)}</Text>
          </View>
        )}
        onLayout={(event) => setWidth(event.nativeEvent.layout.width)}
        onScroll={(event) => setOffset(Math.round(sidewaysOffset(event)))}
        scrollEventThrottle={16}
        {...sidewaysListProps(PAGE_COUNT)}
      />
      <Button variant="secondary" label={t('إلى الأخيرة', 'To the last one')} onPress={showEnd} />
      {offset === null ? null : (
        <Outcome>{t(`من اليسار: ${offset}`, `From the left: ${offset}`)}</Outcome>
      )}
    </Sample>
  );
}

function OutsideSample() {
  const LINK_TIME_MS = 300;
  const [shared, setShared] = useState(false);
  const site = `${t('/terms', '/en/terms')}`;
  const address = typeof location === 'undefined' ? site : location.origin + site;
  return (
    <Sample note={t('خارج التطبيق', 'outside the app')}>
      <Button
        variant="secondary"
        label={t('شارك الخدمة', 'Share the service')}
        onPress={() => {
          share({ title: t('خدمة تصميم', 'Design service'), message: address }).then(
            () => setShared(true),
            () => {},
          );
        }}
      />
      {shared ? <Outcome>{t('عدت من المشاركة', 'Back from sharing')}</Outcome> : null}
      <Button
        variant="secondary"
        label={t('افتح الشروط', 'Open the terms')}
        onPress={() => openAddress(address).catch(() => {})}
      />
      <Button
        variant="secondary"
        label={t('افتح ملفًا موقّعًا', 'Open a signed file')}
        onPress={() => {
          const signed = new Promise<string>((resolve) => {
            setTimeout(() => resolve(`${address}?signed=1`), LINK_TIME_MS);
          });
          openWhenKnown(signed).catch(() => {});
        }}
      />
      <Button
        variant="secondary"
        label={t('افتح تطبيق المصادقة', 'Open the authenticator')}
        onPress={() => void openUrl('otpauth://totp/Nuvel?secret=JBSWY3DP')}
      />
      <Button
        variant="secondary"
        label={t('إعدادات الهاتف', 'Phone settings')}
        onPress={() => openAppSettings().catch(() => {})}
      />
    </Sample>
  );
}

function AppStateSample() {
  const [returns, setReturns] = useState(0);
  useEffect(
    () =>
      onAppState((state) => {
        if (state === 'active') setReturns((count) => count + 1);
      }),
    [],
  );
  return (
    <Sample note={t('العودة إلى التطبيق', 'coming back to the app')}>
      <Outcome>{t(`مرات العودة: ${returns}`, `Returns: ${returns}`)}</Outcome>
    </Sample>
  );
}

const makeStyles = (c: Palette) => ({
  outcome: text.body(c),
  sheet: {
    gap: spacing[4],
    padding: spacing[6],
    borderTopStartRadius: radii['2xl'],
    borderTopEndRadius: radii['2xl'],
    backgroundColor: c.neutral[0],
  },
  list: {
    height: 120,
    borderRadius: radii.lg,
    borderWidth: 1,
    borderColor: c.neutral[200],
  },
  page: { width: PAGE_WIDTH, paddingVertical: spacing[3] },
});
