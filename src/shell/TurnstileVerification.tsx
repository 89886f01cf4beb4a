import { useEffect, useState } from 'react';
import { ActivityIndicator, Text, View } from 'react-native';
import {
  finishTurnstile,
  setTurnstileAvailable,
  type TurnstileRequest,
  useTurnstile,
} from '@/core/api/botChallenge';
import { CHALLENGE_ORIGIN, SITE_ORIGIN } from '@/core/config';
import { isAr, t } from '@/core/words';
import { originAllowed } from '@/device/allowedOrigins';
import { useInsets } from '@/device/insets';
import { SheetWindow } from '@/device/SheetWindow';
import { WebPage } from '@/device/WebPage';
import { Button } from '@/ui/Button';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useTheme, useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';

const BLANK_PAGES = ['about:blank', 'about:srcdoc'];

export function challengePageUrl(request: TurnstileRequest, scheme: 'light' | 'dark'): string {
  return (
    `${SITE_ORIGIN}/cloudflare-verification.html?sitekey=${encodeURIComponent(request.siteKey)}` +
    `&action=${request.action}&request_id=${request.requestId}` +
    `&lang=${isAr ? 'ar' : 'en'}&theme=${scheme}`
  );
}

/** Hands the page's outcome to the broker; messages of other sites and challenges are ignored. */
export function takeChallengeMessage(
  message: { origin: string; text: string },
  requestId: string,
): void {
  if (!originAllowed(message.origin, [SITE_ORIGIN])) return;
  let told: { type?: unknown; requestId?: unknown; token?: unknown } | null;
  try {
    told = JSON.parse(message.text);
  } catch {
    return;
  }
  if (told?.requestId !== requestId) return;
  if (told.type === 'turnstile_cancel') finishTurnstile();
  if (told.type === 'turnstile_token' && typeof told.token === 'string')
    finishTurnstile(told.token);
}

/** The one place where the app shows a human-verification challenge. */
export function TurnstileVerification() {
  const pending = useTurnstile((state) => state.pending);
  const styles = useThemedStyles(makeStyles);
  const insets = useInsets();
  useEffect(() => {
    setTurnstileAvailable(true);
    return () => setTurnstileAvailable(false);
  }, []);
  if (!pending) return null;
  return (
    <SheetWindow
      visible
      label={t('التحقق من أنك إنسان', 'Human verification')}
      onClose={() => finishTurnstile()}
    >
      <View style={[styles.window, { paddingTop: insets.top, paddingBottom: insets.bottom }]}>
        <ChallengePage key={pending.requestId} request={pending} />
        <Button variant="ghost" label={t('إلغاء', 'Cancel')} onPress={() => finishTurnstile()} />
      </View>
    </SheetWindow>
  );
}

function ChallengePage({ request }: { request: TurnstileRequest }) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const { scheme } = useTheme();
  const [failed, setFailed] = useState(false);
  const [attempt, setAttempt] = useState(0);
  const [loading, setLoading] = useState(true);
  const pageUrl = challengePageUrl(request, scheme);

  if (failed) {
    const retry = () => {
      setAttempt(attempt + 1);
      setLoading(true);
      setFailed(false);
    };
    return (
      <View style={styles.failure}>
        <Text style={styles.text} accessibilityRole="alert">
          {t(
            'تعذّر تحميل التحقق. تحقق من اتصالك وحاول مجدداً.',
            'Could not load verification. Check your connection and try again.',
          )}
        </Text>
        <Button label={t('إعادة المحاولة', 'Try again')} fullWidth={false} onPress={retry} />
      </View>
    );
  }
  const fail = () => setFailed(true);
  return (
    <View style={styles.page}>
      <WebPage
        key={`${request.requestId}-${attempt}`}
        address={pageUrl}
        style={styles.page}
        allowedOrigins={[SITE_ORIGIN, CHALLENGE_ORIGIN, ...BLANK_PAGES]}
        decide={({ url }) =>
          url === pageUrl || url.startsWith(`${CHALLENGE_ORIGIN}/`) || BLANK_PAGES.includes(url)
        }
        onEnded={() => setLoading(false)}
        onFailed={fail}
        onRendererLost={fail}
        onHttpError={({ url = pageUrl }) => {
          // The widget's own calls may fail without harm.
          if (url === pageUrl) fail();
        }}
        onMessage={(message) => takeChallengeMessage(message, request.requestId)}
      />
      {loading && (
        <View style={styles.loading} pointerEvents="none">
          <ActivityIndicator
            size="large"
            color={colors.brand[600]}
            accessibilityLabel={t('جارٍ تحميل التحقق', 'Loading verification')}
          />
        </View>
      )}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  window: { flex: 1, backgroundColor: c.neutral[0] },
  page: { flex: 1 },
  loading: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    right: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
  failure: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing[4],
    padding: spacing[6],
  },
  text: {
    ...text.body(c),
    textAlign: 'center',
  },
});
