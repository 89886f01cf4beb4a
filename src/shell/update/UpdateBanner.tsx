import { Text, View } from 'react-native';
import { formatPercent, ltrIsolate, t } from '@/core/words';
import { announced } from '@/device/announced';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { CURRENT_APP_VERSION } from './appRelease';
import { useAppUpdate } from './useAppUpdate';

type StripButton = { label: string; onPress: () => void; testID: string; filled?: boolean };
type StripProps = {
  title: string;
  body: string;
  testID: string;
  urgent?: boolean;
  buttons?: StripButton[];
};

export function UpdateBanner() {
  const { offer, download, showRestart, ...actions } = useAppUpdate();

  if (showRestart) {
    return (
      <UpdateStrip
        testID="update-banner-restart"
        title={t('التحديث جاهز', 'Update ready')}
        body={t(
          'تم تنزيل النسخة الجديدة. أعد تشغيل التطبيق لتثبيتها.',
          'The new version has downloaded. Restart the app to install it.',
        )}
        buttons={[
          {
            label: t('إعادة التشغيل', 'Restart'),
            onPress: actions.restart,
            testID: 'update-banner-restart-now',
            filled: true,
          },
          {
            label: t('لاحقاً', 'Later'),
            onPress: actions.restartLater,
            testID: 'update-banner-restart-later',
          },
        ]}
      />
    );
  }
  if (download.phase === 'downloading') {
    const title = t('يجري تنزيل التحديث…', 'Downloading the update…');
    return (
      <UpdateStrip
        testID="update-banner-downloading"
        title={download.progress === null ? title : `${title} ${formatPercent(download.progress)}`}
        body={t('يمكنك متابعة استخدام التطبيق.', 'You can keep using the app.')}
      />
    );
  }
  if (!offer) return null;

  const updateButton = {
    label: t('تحديث', 'Update'),
    onPress: actions.update,
    testID: 'update-banner-open',
    filled: true,
  };
  if (offer.server === 'required') {
    return (
      <UpdateStrip
        urgent
        testID="update-banner"
        title={t('مطلوب تحديث التطبيق', 'App update required')}
        body={t(
          'نسختك الحالية لم تعد مدعومة. حدّث التطبيق للمتابعة.',
          'Your version is no longer supported. Update to continue.',
        )}
        buttons={[updateButton]}
      />
    );
  }
  const current = CURRENT_APP_VERSION;
  const latest = offer.release.latest ?? '';
  return (
    <UpdateStrip
      testID="update-banner"
      title={t('يتوفر تحديث للتطبيق', 'An app update is available')}
      body={t(
        `نسختك ${ltrIsolate(current)} والأحدث ${ltrIsolate(latest)}. التحديث يصلح مشاكل معروفة.`,
        `You are on ${current}; ${latest} is out. It fixes known problems.`,
      )}
      buttons={[
        updateButton,
        { label: t('لاحقاً', 'Later'), onPress: actions.later, testID: 'update-banner-dismiss' },
      ]}
    />
  );
}

function UpdateStrip({ title, body, testID, urgent, buttons = [] }: StripProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={[styles.strip, urgent && styles.urgent]} {...announced} testID={testID}>
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.body}>{body}</Text>
      </View>
      {buttons.map((button) => (
        <PressLink
          key={button.testID}
          accessibilityLabel={button.label}
          testID={button.testID}
          onPress={button.onPress}
          style={[styles.button, button.filled && styles.filled]}
        >
          <Text style={[styles.buttonText, button.filled && styles.filledText]}>
            {button.label}
          </Text>
        </PressLink>
      ))}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[2],
    paddingHorizontal: PAGE_SIDE,
    paddingVertical: spacing[2],
    backgroundColor: c.brand[50],
  },
  urgent: { backgroundColor: c.warning[100] },
  texts: { flex: 1 },
  title: text.label(c),
  body: text.caption(c),
  button: {
    minHeight: 44,
    minWidth: 44,
    justifyContent: 'center',
    alignItems: 'center',
    paddingHorizontal: spacing[3],
    borderRadius: radii.lg,
  },
  filled: { backgroundColor: c.fill.brand },
  buttonText: { ...text.label(c), color: c.brand[700] },
  filledText: { color: c.onFill.text },
});
