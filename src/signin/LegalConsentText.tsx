import { type StyleProp, Text, type TextStyle } from 'react-native';
import { SITE_ORIGIN } from '@/core/config';
import { openUrl } from '@/core/openUrl';
import { t } from '@/core/words';
import { InlineLink } from '@/ui/Press';

interface LegalConsentTextProps {
  /** "agree" stands beside a switch; with "continue" the sign-in itself is the consent. */
  variant: 'agree' | 'continue';
  providers?: string[];
  style?: StyleProp<TextStyle>;
}

export function LegalConsentText({ variant, providers = [], style }: LegalConsentTextProps) {
  const names = providers.join(t(' أو ', ' or '));
  const lead = {
    agree: t('أوافق على ', 'I agree to the '),
    continue: t(
      `بالمتابعة عبر ${names} فإنك توافق على `,
      `By continuing with ${names} you agree to the `,
    ),
  };
  return (
    <Text style={style}>
      {lead[variant]}
      <SiteLink path="/terms" label={t('الشروط', 'Terms')} />
      {t(' و', ' and ')}
      <SiteLink path="/privacy" label={t('سياسة الخصوصية', 'Privacy Policy')} />
      {variant === 'continue' && '.'}
    </Text>
  );
}

function SiteLink({ path, label }: { path: string; label: string }) {
  return <InlineLink onPress={() => void openUrl(SITE_ORIGIN + path)}>{label}</InlineLink>;
}
