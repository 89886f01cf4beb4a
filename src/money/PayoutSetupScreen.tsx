import { useRef } from 'react';
import { type ScrollView, Text, View } from 'react-native';
import { ExplainerVideo } from '@/checkout/ExplainerVideo';
import { PAYOUT_CLIP } from '@/checkout/explainerClips';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { ErrorNote } from '@/ui/ErrorNote';
import { FormBody } from '@/ui/FormBody';
import { HeldBack } from '@/ui/HeldBack';
import { NoteBox } from '@/ui/NoteBox';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { Segments } from '@/ui/Segments';
import { Spinner } from '@/ui/Spinner';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { NeedsUpdateBanner, PendingChangeBanner } from './payoutSetup/AccountBanners';
import { AccountFields } from './payoutSetup/AccountFields';
import { PayoutDetailsNote } from './payoutSetup/PayoutDetailsNote';
import { providerIcon, providerLabel } from './payoutSetup/payoutSetupTexts';
import { LoadFailedLine, SavedAccounts } from './payoutSetup/SavedAccounts';
import { type PayoutSetup, usePayoutSetup } from './payoutSetup/usePayoutSetup';

const OFFERED = (['qi_card', 'zain_cash'] as const).map((value) => ({
  value,
  label: providerLabel(value),
  icon: providerIcon(value),
}));

/** Where a seller's earnings are sent: the saved accounts, and the form for each provider. */
export function PayoutSetupScreen() {
  const styles = useThemedStyles(makeStyles);
  const scroller = useRef<ScrollView>(null);
  const setup = usePayoutSetup(scroller);
  const { account, provider, rules, notice, error, actions } = setup;
  return (
    <View style={styles.screen}>
      <ScreenHeader
        title={t('إعداد استلام الأرباح', 'Payout setup')}
        backLabel={t('عودة', 'Back')}
        onBack={actions.leave}
      />
      <FormBody scroller={scroller} contentStyle={styles.content}>
        <Text style={styles.intro}>
          {t(
            'اختر طريقة استلام أرباحك. يحوّل فريق نوفيل أرباحك يدوياً عبر تطبيق المزوّد. يمكنك إعداد أكثر من طريقة.',
            'Choose how you receive your earnings. The Nuvel team transfers them manually via the provider app. You can set up more than one.',
          )}
        </Text>
        {/* Who has an account finds other things here, and other fields, than who has none. */}
        <HeldBack until={setup.accounts !== undefined || !setup.loading} outline={<Spinner />}>
          <View style={styles.parts}>
            <PayoutDetailsNote
              holdHours={rules.destination_hold_hours}
              folded={setup.accounts?.length !== 0}
            />
            <ExplainerVideo clip={PAYOUT_CLIP} folded />
            <SavedAccounts
              accounts={setup.accounts}
              loading={setup.loading}
              loadFailed={setup.loadFailed}
              onRetry={setup.reload}
            />
            <View style={styles.provider}>
              <Text style={styles.label}>{t('المزوّد', 'Provider')}</Text>
              <Segments
                label={t('المزوّد', 'Provider')}
                segments={OFFERED}
                selected={provider}
                onSelect={actions.choose}
              />
            </View>
            {account?.pending_change && (
              <PendingChangeBanner
                pending={account.pending_change}
                cancelling={setup.cancelling}
                onCancel={actions.cancelChange}
              />
            )}
            <NeedsUpdateBanner fields={account?.needs_update} rules={rules} />
            <AccountFields setup={setup} />
            {notice !== null && <NoteBox tone="success" icon="check" texts={[notice]} isAlert />}
            {error !== null && <ErrorNote message={error} />}
            <SaveAccount setup={setup} />
          </View>
        </HeldBack>
      </FormBody>
    </View>
  );
}

function SaveAccount({ setup }: { setup: PayoutSetup }) {
  const styles = useThemedStyles(makeStyles);
  const { editor, provider, saving, canSave } = setup;
  const { change, numberError, phoneInvalid } = editor;
  const sendLink = t('إرسال رابط التأكيد', 'Send confirmation link');
  const name = providerLabel(provider);
  const label = change ? sendLink : t(`حفظ حساب ${name}`, `Save ${name} account`);
  const isIncomplete = !canSave && !saving && numberError === null && !phoneInvalid;
  return (
    <View style={styles.save}>
      {!setup.accounts && setup.loadFailed ? (
        <LoadFailedLine onRetry={setup.reload} />
      ) : (
        isIncomplete && setup.accounts && <Text style={styles.hint}>{INCOMPLETE[provider]}</Text>
      )}
      <Button
        label={label}
        accessibilityLabel={change ? sendLink : t('حفظ', 'Save')}
        accessibilityHint={change ? undefined : label}
        disabled={!canSave}
        loading={saving}
        onPress={() => void setup.actions.save()}
      />
    </View>
  );
}

const INCOMPLETE = {
  qi_card: t(
    'كي كارد يحتاج رقم الهاتف واسم صاحب الحساب ووجهة الاستلام (ورقم الحساب إن اخترت البطاقة). بدونها لا يمكن استلام أرباحك.',
    'Qi Card needs the phone, the holder name and the payout destination (plus the account number if you chose the card). Without them you cannot receive earnings.',
  ),
  zain_cash: t('أدخل رقم الهاتف للمتابعة.', 'Enter the phone number to continue.'),
};

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  content: { gap: spacing[4], padding: PAGE_SIDE, paddingBottom: spacing[10] },
  parts: { gap: spacing[4] },
  intro: text.body(c),
  provider: { marginTop: spacing[2], gap: spacing[2] },
  label: text.label(c),
  save: { gap: spacing[3] },
  hint: text.note(c),
});
