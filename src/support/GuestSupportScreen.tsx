import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { OutcomePage } from '@/ui/pages/OutcomePage';
import { TextLink } from '@/ui/TextLink';
import { GuestSupportForm } from './GuestSupportForm';
import { useGuestSupport } from './useGuestSupport';

interface GuestSupportScreenProps {
  onBack: () => void;
  initialEmail?: string;
}

/** Support for those who can't sign in or register; the answer comes by e-mail. */
export function GuestSupportScreen({ onBack, initialEmail = '' }: GuestSupportScreenProps) {
  const support = useGuestSupport(initialEmail);
  switch (support.view) {
    case 'solved':
      return <Solved onBack={onBack} onResume={support.resume} />;
    case 'sent':
      return <Sent onBack={onBack} />;
    case 'form':
      return <GuestSupportForm support={support} onBack={onBack} />;
  }
}

function Sent({ onBack }: { onBack: () => void }) {
  return (
    <OutcomePage
      tone="success"
      icon="check"
      title={t('وصلتنا رسالتك', 'We have your message')}
      message={[
        t(
          'سيصلك ردّنا على البريد الذي كتبته خلال ٨ ساعات عمل. لا حاجة لإرسال الرسالة مرة أخرى.',
          "We'll reply to the address you gave within 8 business hours. No need to send it again.",
        ),
        t(
          'إن كانت مشكلتك تتعلق بالدخول إلى حساب قائم، راسلنا من البريد المسجَّل في الحساب نفسه. هذا ما يسمح لنا بالتأكد من ملكيتك له.',
          'If this is about getting into an existing account, write from the address registered on it. That is how we confirm it is yours.',
        ),
      ].join('\n')}
    >
      <BackToSignIn onPress={onBack} />
    </OutcomePage>
  );
}

function Solved({ onBack, onResume }: { onBack: () => void; onResume: () => void }) {
  return (
    <OutcomePage
      tone="success"
      icon="check"
      title={t('يسعدنا أن الجواب كان هنا', 'Glad that answered it')}
    >
      <BackToSignIn onPress={onBack} />
      <TextLink onPress={onResume}>{t('ما زلت أحتاج المساعدة', 'I still need help')}</TextLink>
    </OutcomePage>
  );
}

function BackToSignIn({ onPress }: { onPress: () => void }) {
  return <Button label={t('العودة إلى تسجيل الدخول', 'Back to sign in')} onPress={onPress} />;
}
