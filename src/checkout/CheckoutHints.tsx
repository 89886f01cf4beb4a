import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { announcedAlert } from '@/device/announced';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { growingFrom } from '@/ui/wrappingRow';
import { isKnownGatewayHost, isQiCardHost, isZainCashHost } from './paymentHosts';

/** Where the buyer is: the one thing that tells a payment page from its imitation. */
export function HostBanner({ host }: { host: string }) {
  const styles = useThemedStyles(makeStyles);
  if (!host) return null;
  const known = isKnownGatewayHost(host);
  return (
    <View style={[styles.banner, !known && styles.warning]}>
      <Icon name={known ? 'lock' : 'warning'} size={16} tone={known ? 'muted' : 'warning'} />
      <View style={styles.words}>
        {/* Whole, on as many lines as it takes: its end says whose page it is. */}
        <Text style={[styles.host, !known && styles.warningText]}>{host}</Text>
        {!known && (
          <Text style={[styles.hostNote, styles.warningText]} {...announcedAlert}>
            {t('تأكّد أنك في صفحة الدفع الصحيحة', 'Make sure you are on the right payment page')}
          </Text>
        )}
      </View>
    </View>
  );
}

interface CheckoutHintsProps {
  host: string;
  slow: boolean;
  onOpenInBrowser: () => void;
}

export function CheckoutHints({ host, slow, onOpenInBrowser }: CheckoutHintsProps) {
  return (
    <>
      {isZainCashHost(host) && (
        <Hint
          words={t(
            'سيصلك الرمز على واتساب أو SMS. ارجع لهذه الصفحة لإدخاله',
            'Your code arrives on WhatsApp or SMS. Come back to this page to enter it',
          )}
        />
      )}
      {slow ? (
        <Hint
          words={t(
            'الصفحة بطيئة؟ يمكنك فتحها في المتصفح.',
            'Taking long? You can open it in the browser.',
          )}
          onOpenInBrowser={onOpenInBrowser}
        />
      ) : (
        isQiCardHost(host) && (
          <Hint
            words={t(
              'أكمل الدفع الآن وأبقِ هاتفك قريباً لرمز البنك. إن علقت الصفحة افتحها في المتصفح.',
              "Finish paying now and keep your phone nearby for your bank's code. If the page hangs, open it in the browser.",
            )}
            onOpenInBrowser={onOpenInBrowser}
          />
        )
      )}
    </>
  );
}

/** With less room beside its button, a hint stands above it. */
const HINT_WIDTH = 190;

function Hint({ words, onOpenInBrowser }: { words: string; onOpenInBrowser?: () => void }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.hint}>
      <Text style={[styles.hintText, growingFrom(HINT_WIDTH)]}>{words}</Text>
      {onOpenInBrowser && (
        <View style={styles.hintButton}>
          <Button
            variant="ghost"
            size="sm"
            label={t('فتح في المتصفح', 'Open in browser')}
            onPress={onOpenInBrowser}
          />
        </View>
      )}
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[2],
    paddingVertical: spacing[1],
    paddingHorizontal: PAGE_SIDE,
    backgroundColor: c.neutral[100],
  },
  warning: { backgroundColor: c.warning[100] },
  words: { flex: 1 },
  host: text.note(c),
  hostNote: text.note(c),
  warningText: { color: c.warning[700] },
  hint: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing[2],
    paddingVertical: spacing[2],
    paddingHorizontal: PAGE_SIDE,
    borderBottomWidth: 1,
    borderBottomColor: c.neutral[200],
  },
  hintText: text.note(c),
  // Its words end where the page's do.
  hintButton: { marginStart: 'auto', marginEnd: -spacing[4] },
});
