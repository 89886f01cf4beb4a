import { useCallback, useEffect } from 'react';
import { View } from 'react-native';
import { useAuthStore } from '@/core/session/authStore';
import { useBackNavigation, useHardwareBackGuard } from '@/core/tabPlace';
import { t } from '@/core/words';
import { FormBody } from '@/ui/FormBody';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { EnrollingPanel } from './EnrollingPanel';
import { FORM_FOOT } from './FormScreen';
import { RecoveryCodesPanel } from './RecoveryCodesPanel';
import { TwoFactorOffPanel, TwoFactorOnPanel } from './TwoFactorPanels';
import { forgetSetup, mayLoseCodes, recallLostCodes, useTwoFactorSetup } from './twoFactorSetup';
import { useFreshAccount } from './useOwnScreen';

export function TwoFactorEnrollScreen() {
  // A recovery code, used on another phone, turns it off.
  useFreshAccount();
  const styles = useThemedStyles(makeStyles);
  const isOn = useAuthStore(({ user }) => user?.is_totp_enabled === true);
  const setup = useTwoFactorSetup((state) => state.setup);
  useEffect(() => void recallLostCodes(), []);
  const goBack = useBackNavigation();
  const leave = useCallback(() => {
    forgetSetup();
    goBack();
  }, [goBack]);
  const askOrLeave = useCallback(async () => {
    if (await mayLoseCodes()) leave();
  }, [leave]);
  useHardwareBackGuard(setup.phase !== 'none', askOrLeave);

  return (
    <View style={styles.screen}>
      <ScreenHeader title={t('التحقق بخطوتين', 'Two-step verification')} onBack={askOrLeave} />
      <FormBody key={setup.phase} contentStyle={styles.content} revealMargin={FORM_FOOT}>
        {setup.phase === 'recovery_codes' ? (
          <RecoveryCodesPanel codes={setup.codes} onSaved={leave} />
        ) : setup.phase === 'enrolling' ? (
          <EnrollingPanel secret={setup.secret} uri={setup.uri} />
        ) : isOn ? (
          <TwoFactorOnPanel codesLost={setup.phase === 'codes_lost'} />
        ) : (
          <TwoFactorOffPanel />
        )}
      </FormBody>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  content: { gap: spacing[4], padding: PAGE_SIDE, paddingBottom: spacing[10] },
});
