import { useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { usersApi } from '@/core/api/usersApi';
import type { SignupIntent } from '@/core/records/account';
import { setActiveMode } from '@/core/session/activeMode';
import { useAuthStore } from '@/core/session/authStore';
import { bidiIsolate, isAr, t } from '@/core/words';
import { useInsets } from '@/device/insets';
import type { Palette } from '@/ui/palettes';
import { calledBy } from '@/ui/people/names';
import { useScreenTitle } from '@/ui/readingPlace';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { ChoiceCard } from './ChoiceCard';

/** Asks a new member what brought them; the answer decides where the app starts. */
export function SignupIntentScreen() {
  const styles = useThemedStyles(makeStyles);
  const insets = useInsets();
  const firstName = useAuthStore(
    ({ user }) => user && calledBy((user.first_name ?? '').trim(), user.last_name ?? ''),
  );
  const [chosen, setChosen] = useState<SignupIntent | null>(null);

  const choose = async (intent: SignupIntent) => {
    if (chosen) return;
    setChosen(intent);
    // First on the device: the tabs open on the right side even when the server can't be told.
    await setActiveMode(intent === 'sell' ? 'freelancer' : 'client');
    await usersApi.setSignupIntent(intent).catch(() => undefined);
    useAuthStore.getState().resolveSignupIntent();
  };
  const cardProps = (intent: SignupIntent) => ({
    disabled: chosen !== null,
    busy: chosen === intent,
    onPress: () => void choose(intent),
    testID: `signup-intent-${intent}`,
  });

  return (
    <ScrollView
      style={[styles.screen, { marginTop: insets.top }]}
      contentContainerStyle={[styles.content, { paddingBottom: insets.bottom + spacing[6] }]}
    >
      <Text ref={useScreenTitle()} role="heading" style={styles.title}>
        {firstName
          ? t(
              `أهلاً ${bidiIsolate(firstName)}. ما الذي جاء بك إلى نوفيل؟`,
              `Welcome, ${firstName}. What brings you to Nuvel?`,
            )
          : t('أهلاً بك في نوفيل. ما الذي جاء بك؟', 'Welcome to Nuvel. What brings you here?')}
      </Text>
      <Text style={styles.subtitle}>
        {t(
          'هذا يحدّد فقط من أين تبدأ. يمكنك التبديل بين الشراء والبيع في أي وقت، وحسابك يستطيع الاثنين معاً.',
          'This only decides where you start. You can switch between buying and selling at any time, and your account can do both.',
        )}
      </Text>
      <View style={styles.choices}>
        <ChoiceCard
          {...cardProps('hire')}
          icon="business"
          title={t('أريد توظيف شخص', 'I want to hire someone')}
          body={t(
            'انشر مشروعاً واستقبل عروض أسعار من البائعين، أو تصفّح الخدمات الجاهزة واطلبها مباشرة.',
            'Post a project and receive proposals from sellers, or browse ready-made services and order directly.',
          )}
        />
        <ChoiceCard
          {...cardProps('sell')}
          icon="services"
          title={t('أريد تقديم خدماتي', 'I want to offer my services')}
          body={t(
            'انشر خدمتك بسعرك ليجدها المشترون ويطلبوها منك، وقدّم عروضاً على مشاريعهم.',
            'Publish your service at your price so buyers can find and order it, and bid on their projects.',
          )}
        />
      </View>
    </ScrollView>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  content: { flexGrow: 1, paddingTop: spacing[10], paddingHorizontal: PAGE_SIDE },
  title: {
    ...text.display(c),
    // Also for a name in the other script at its start.
    writingDirection: isAr ? 'rtl' : 'ltr',
  },
  subtitle: {
    ...text.body(c),
    marginTop: spacing[3],
  },
  choices: { gap: spacing[4], marginTop: spacing[8] },
});
