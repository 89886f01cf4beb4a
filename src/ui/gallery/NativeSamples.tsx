import { useEffect, useRef, useState } from 'react';
import { Image, Text, View } from 'react-native';
import { messagesApi } from '@/core/api/messagesApi';
import { pushTokensApi } from '@/core/api/pushTokensApi';
import { SITE_ORIGIN } from '@/core/config';
import { getOrCreateDeviceId } from '@/core/session/deviceId';
import { isAr, t } from '@/core/words';
import { documentPickerAvailable, localCopy, pickDocuments } from '@/device/documents';
import { googleSignIn } from '@/device/googleAccount';
import { type Photo, pickPhotos } from '@/device/photos';
import { onPushMessage, onPushTap, pushToken, requestNotificationPermission } from '@/device/push';
import { requestStoreReview } from '@/device/storeReview';
import { storeUpdate } from '@/device/storeUpdate';
import { VideoView, videoAvailable } from '@/device/VideoView';
import { WebPage, type WebPageHandle } from '@/device/WebPage';
import { walletApp } from '@/device/walletApp';
import { Button } from '../Button';
import type { Palette } from '../palettes';
import { text } from '../text';
import { useThemedStyles } from '../theme';
import { radii, spacing } from '../tokens';
import { Sample, SampleGroup } from './Sample';

/** What other apps and services of the phone do for this one, each to be tried by hand. */
export function NativeSamples() {
  return (
    <SampleGroup title="Other apps">
      <PhotoSample />
      <DocumentSample />
      <WebPageSample />
      <PushSample />
      <StoreSample />
      <VideoSample />
    </SampleGroup>
  );
}

function Outcomes({ lines }: { lines: string[] }) {
  const styles = useThemedStyles(makeStyles);
  return lines.map((line, index) => (
    <Text key={index} style={styles.outcome}>
      {line}
    </Text>
  ));
}

/** The lines so far, and a way to add the outcome of a call. */
function useOutcomes() {
  const [lines, setLines] = useState<string[]>([]);
  const add = (line: string) => setLines((before) => [...before, line]);
  const tell = (work: Promise<unknown>) =>
    work.then(
      (value) => add(JSON.stringify(value)),
      (error: Error) => add(`${error.name}: ${error.message}`),
    );
  return { lines, add, tell };
}

const PHOTO_SIDE = 1600;
const PHOTO_QUALITY = 0.8;

function PhotoSample() {
  const styles = useThemedStyles(makeStyles);
  const [photos, setPhotos] = useState<Photo[]>([]);
  const { lines, add } = useOutcomes();
  const pick = async () => {
    const result = await pickPhotos({ limit: 3, quality: PHOTO_QUALITY, maxSide: PHOTO_SIDE });
    if (result.kind === 'photos') setPhotos(result.photos);
    else add(result.kind === 'error' ? result.code : result.kind);
  };
  const send = async () => {
    for (const photo of photos) {
      const sent = await messagesApi.uploadAttachment(photo, 'chat', (percent) =>
        add(`${percent}%`),
      );
      add(t(`أُرسلت: ${sent.filename}`, `Sent: ${sent.filename}`));
    }
  };
  return (
    <Sample note={t('صور، مصغّرة ومرسلة', 'photos, made smaller and sent')}>
      <Button
        variant="secondary"
        label={t('اختر صوراً', 'Choose photos')}
        onPress={() => void pick().catch((error: Error) => add(error.message))}
      />
      {photos.map((photo) => (
        <View key={photo.uri} style={styles.row}>
          <Image source={{ uri: photo.uri }} style={styles.thumb} accessible={false} />
          <Text style={styles.outcome}>
            {`${photo.fileName} · ${photo.type} · ${photo.width} × ${photo.height}`}
          </Text>
        </View>
      ))}
      {photos.length > 0 ? (
        <Button
          label={t('أرسل الصور', 'Send the photos')}
          onPress={() => void send().catch((error: Error) => add(error.message))}
        />
      ) : null}
      <Outcomes lines={lines} />
    </Sample>
  );
}

function DocumentSample() {
  const { lines, tell } = useOutcomes();
  const pick = async () => {
    const documents = await pickDocuments({ limit: 2, types: ['application/pdf', 'text/plain'] });
    for (const document of documents) await localCopy(document);
    return documents.map(({ name, type, size }) => ({ name, type, size }));
  };
  if (!documentPickerAvailable()) return null;
  return (
    <Sample note={t('ملفات', 'files')}>
      <Button
        variant="secondary"
        label={t('اختر ملفات', 'Choose files')}
        onPress={() => void tell(pick())}
      />
      <Outcomes lines={lines} />
    </Sample>
  );
}

function WebPageSample() {
  const styles = useThemedStyles(makeStyles);
  const page = useRef<WebPageHandle>(null);
  const [open, setOpen] = useState(false);
  const { lines, add } = useOutcomes();
  const address = `${SITE_ORIGIN}/cloudflare-verification.html?request_id=gallery&lang=${t('ar', 'en')}`;
  return (
    <Sample note={t('صفحة ويب تخبر بخطواتها', 'a web page that reports its steps')}>
      <Button
        variant="secondary"
        label={t('افتح الصفحة', 'Open the page')}
        onPress={() => setOpen(true)}
      />
      {open ? (
        <>
          <WebPage
            ref={page}
            address={address}
            allowedOrigins={[SITE_ORIGIN]}
            userAgentSuffix={`NuvelApp NuvelLang/${isAr ? 'ar' : 'en'}`}
            accessibilityLabel={t('صفحة التحقق', 'Verification page')}
            style={styles.page}
            onAddress={({ url }) => add(`address ${new URL(url).pathname}`)}
            onLoaded={() => add('loaded')}
            onFailed={() => add('failed')}
            onHttpError={({ status }) => add(`status ${status}`)}
            onMessage={({ text }) => add(`message ${text}`)}
          />
          <Button
            variant="ghost"
            label={t('أعد تحميل الصفحة', 'Load the page again')}
            onPress={() => page.current?.reload()}
          />
          <Button
            variant="ghost"
            label={t('ارجع صفحة', 'Back one page')}
            onPress={() => page.current?.back()}
          />
        </>
      ) : null}
      <Outcomes lines={lines} />
    </Sample>
  );
}

function PushSample() {
  const { lines, add, tell } = useOutcomes();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the lines are added to whatever is there
  useEffect(() => {
    const removers = [
      onPushMessage((message) => add(`message ${message.title}`)),
      onPushTap((message) => add(`tap ${message.title}`)),
    ];
    return () => {
      for (const remove of removers) remove();
    };
  }, []);
  const listen = async () => {
    await pushTokensApi.register({
      deviceId: await getOrCreateDeviceId(),
      token: await pushToken(),
    });
    return t('الهاتف مسجّل', 'The phone is registered');
  };
  return (
    <Sample note={t('الإشعارات', 'notifications')}>
      <Button
        variant="secondary"
        label={t('اسمح بالإشعارات', 'Ask for notifications')}
        onPress={() => void tell(requestNotificationPermission())}
      />
      <Button
        variant="secondary"
        label={t('استمع للإشعارات', 'Listen for notifications')}
        onPress={() => void tell(listen())}
      />
      <Outcomes lines={lines} />
    </Sample>
  );
}

const PAYMENT = {
  paymentId: '1',
  requestId: '1',
  amount: 25000,
  currency: 'IQD',
  accountId: '1',
  baseUrl: SITE_ORIGIN,
  publicKey: '',
  dark: false,
};

function StoreSample() {
  const { lines, tell } = useOutcomes();
  const language = isAr ? 'ar' : 'en';
  return (
    <Sample note={t('حساب Google والمتجر والمحفظة', 'Google account, store and wallet')}>
      <Button
        variant="secondary"
        label={t('تابع بحساب Google', 'Continue with Google')}
        onPress={() => void tell(googleSignIn(''))}
      />
      <Button
        variant="secondary"
        label={t('حدّث من المتجر', 'Update from the store')}
        onPress={() => void tell(Promise.resolve(storeUpdate()?.startUpdate('flexible') ?? null))}
      />
      <Button
        variant="secondary"
        label={t('قيّم التطبيق', 'Rate the app')}
        onPress={() => void tell(requestStoreReview())}
      />
      <Button
        variant="secondary"
        label={t('ادفع بالمحفظة', 'Pay with the wallet')}
        onPress={() =>
          void tell(Promise.resolve(walletApp()?.payWithSuperQi({ ...PAYMENT, language }) ?? null))
        }
      />
      <Outcomes lines={lines} />
    </Sample>
  );
}

function VideoSample() {
  const styles = useThemedStyles(makeStyles);
  const [playing, setPlaying] = useState(false);
  const { lines, add } = useOutcomes();
  if (!videoAvailable()) return null;
  return (
    <Sample note={t('مقطع مرئي', 'a video clip')}>
      <Button
        variant="secondary"
        label={t('شغّل المقطع', 'Play the clip')}
        onPress={() => setPlaying(true)}
      />
      {playing ? (
        <VideoView
          address={`${SITE_ORIGIN}/videos/how-buyer-ar-v2.mp4`}
          poster={`${SITE_ORIGIN}/videos/how-buyer-ar-v2.jpg`}
          style={styles.video}
          onEnded={() => setPlaying(false)}
          onFailed={() => {
            add('failed');
            setPlaying(false);
          }}
        />
      ) : null}
      <Outcomes lines={lines} />
    </Sample>
  );
}

const makeStyles = (c: Palette) => ({
  outcome: { ...text.body(c), flexShrink: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing[3] },
  thumb: { width: 56, height: 56, borderRadius: radii.md },
  page: { height: 320, borderRadius: radii.lg, borderWidth: 1, borderColor: c.neutral[200] },
  video: { aspectRatio: 16 / 9, borderRadius: radii.lg },
});
