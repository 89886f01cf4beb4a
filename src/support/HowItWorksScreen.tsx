import { useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { ExplainerVideo } from '@/checkout/ExplainerVideo';
import { ESCROW_CLIP, HOW_BUYER_CLIP, HOW_SELLER_CLIP } from '@/checkout/explainerClips';
import { useCheckoutCapabilities } from '@/checkout/useCheckoutCapabilities';
import { SITE_ORIGIN } from '@/core/config';
import { openBrowse, useOpenScreen } from '@/core/openScreen';
import { useAuthStore } from '@/core/session/authStore';
import { useBackNavigation } from '@/core/tabPlace';
import { formatCount, t } from '@/core/words';
import { openAddress } from '@/device/openAddress';
import { Button } from '@/ui/Button';
import { wholeAmounts } from '@/ui/money';
import { NoteBox } from '@/ui/NoteBox';
import { Pill } from '@/ui/Pill';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { Segments } from '@/ui/Segments';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { fonts, PAGE_SIDE, radii, spacing } from '@/ui/tokens';
import { HIRE_STEPS, type HowItWorksStep, hireSteps, SELL_STEPS } from './howItWorksSteps';

type Side = 'hire' | 'sell';

export function HowItWorksScreen() {
  const styles = useThemedStyles(makeStyles);
  const goBack = useBackNavigation();
  const wantsToSell = useAuthStore((state) => state.user?.signup_intent === 'sell');
  const [side, setSide] = useState<Side>(wantsToSell ? 'sell' : 'hire');
  const { available, loading, failed } = useCheckoutCapabilities();
  const buyingSteps = loading || failed ? HIRE_STEPS : hireSteps(available);
  const title = t('كيف يعمل نوفيل', 'How Nuvel works');

  return (
    <View style={styles.screen}>
      <ScreenHeader title={title} onBack={goBack} />
      <ScrollView contentContainerStyle={styles.content} showsVerticalScrollIndicator={false}>
        <Segments
          kind="tab"
          label={title}
          segments={[
            { value: 'hire', label: t('أريد شراء خدمة', "I'm buying") },
            { value: 'sell', label: t('أريد بيع خدماتي', "I'm selling") },
          ]}
          selected={side}
          onSelect={setSide}
        />
        {/* A card of its own for each side, so that a playing film stops with the switch. */}
        <ExplainerVideo key={side} clip={side === 'hire' ? HOW_BUYER_CLIP : HOW_SELLER_CLIP} />
        <View style={styles.steps}>
          {(side === 'hire' ? buyingSteps : SELL_STEPS).map((step, i) => (
            <Step key={step.en} number={i + 1} step={step} />
          ))}
        </View>
        <ExplainerVideo clip={ESCROW_CLIP} />
        <NoteBox tone="success" icon="two-factor" texts={[PROTECTION]} />
        <NextStep side={side} />
        <MoreHelp />
      </ScrollView>
    </View>
  );
}

function Step({ number, step }: { number: number; step: HowItWorksStep }) {
  const styles = useThemedStyles(makeStyles);
  const effort = t(step.effortAr, step.effortEn);
  return (
    <View style={styles.step}>
      <View style={styles.number}>
        <Text style={styles.numberText} maxFontSizeMultiplier={1.2}>
          {formatCount(number)}
        </Text>
      </View>
      <View style={styles.stepTexts}>
        <Text style={styles.stepTitle}>{t(step.ar, step.en)}</Text>
        <Text style={styles.stepDetail}>{wholeAmounts(t(step.detailAr, step.detailEn))}</Text>
        {effort && (
          <View style={styles.effort}>
            <Pill label={effort} />
          </View>
        )}
      </View>
    </View>
  );
}

const PROTECTION = t(
  'أموالك محمية: يدفع المشتري لنوفيل، وتبقى الأموال في الضمان حتى يوافق على التسليم. إذا حصلت مشكلة، افتح نزاعاً وسيراجعه فريقنا.',
  'Your money is protected: the buyer pays Nuvel, and the money stays in escrow until they accept the delivery. If something goes wrong, open a dispute and our team reviews it.',
);

function NextStep({ side }: { side: Side }) {
  const openScreen = useOpenScreen();
  const signedIn = useAuthStore((state) => state.isAuthenticated);
  if (side === 'hire') {
    return (
      <Button label={t('ابدأ بتصفح الخدمات', 'Browse services')} onPress={() => openBrowse()} />
    );
  }
  return signedIn ? (
    <Button
      label={t('أنشئ خدمتك الأولى', 'Create your first service')}
      onPress={() => openScreen({ kind: 'create_service' })}
    />
  ) : (
    <Button label={t('أنشئ حساباً', 'Create an account')} onPress={askToSignIn} />
  );
}

function MoreHelp() {
  const styles = useThemedStyles(makeStyles);
  const openScreen = useOpenScreen();
  const signedIn = useAuthStore((state) => state.isAuthenticated);
  return (
    <View style={styles.moreHelp}>
      <View style={styles.half}>
        <Button
          variant="secondary"
          size="sm"
          label={t('الأسئلة الشائعة', 'FAQ')}
          onPress={() => void openAddress(`${SITE_ORIGIN}/faq`).catch(() => {})}
        />
      </View>
      <View style={styles.half}>
        <Button
          variant="secondary"
          size="sm"
          label={t('تواصل مع الدعم', 'Contact support')}
          onPress={() => (signedIn ? openScreen({ kind: 'contact_support' }) : askToSignIn())}
        />
      </View>
    </View>
  );
}

function askToSignIn(): void {
  useAuthStore.getState().requestSignIn();
}

const NUMBER_SIZE = 32;
const STEP_TITLE_HEIGHT = 29;

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  content: { padding: PAGE_SIDE, paddingBottom: spacing[8], gap: spacing[5] },
  steps: { gap: spacing[5] },
  step: { flexDirection: 'row', gap: spacing[3] },
  number: {
    width: NUMBER_SIZE,
    height: NUMBER_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.full,
    backgroundColor: c.brand[50],
  },
  numberText: { fontFamily: fonts.arabicMobileSemiBold, fontSize: 15, color: c.brand[700] },
  // The title's first line stands level with the number.
  stepTexts: { flex: 1, paddingTop: (NUMBER_SIZE - STEP_TITLE_HEIGHT) / 2 },
  stepTitle: text.heading(c),
  stepDetail: text.body(c),
  effort: { marginTop: spacing[2] },
  moreHelp: { flexDirection: 'row', gap: spacing[3] },
  half: { flex: 1 },
});
