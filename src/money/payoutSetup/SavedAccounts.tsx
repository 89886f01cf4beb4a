import { Text, View } from 'react-native';
import type { PayoutAccount } from '@/core/records/money';
import { isAr, ltrIsolate, say, t } from '@/core/words';
import { announcedAlert } from '@/device/announced';
import { Icon } from '@/ui/Icon';
import { InlineLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { Spinner } from '@/ui/Spinner';
import { StatusPill } from '@/ui/StatusPill';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { accountNeedsUpdate, accountPhone } from '../payoutRules';
import { qiCardTargetLabel } from './payoutChoices';
import { declaredQiCardTarget } from './payoutForm';
import { accountDate, accountStatus, providerIcon, providerLabel } from './payoutSetupTexts';
import { pendingSummary } from './pendingChangeTexts';

const MAX_FONT_SCALE = 1.3;

type SavedAccountsProps = {
  /** Undefined until the server has told. */
  accounts: readonly PayoutAccount[] | undefined;
  loading: boolean;
  loadFailed: boolean;
  onRetry: () => void;
};

/** The accounts that a seller has, and where each of them stands. */
export function SavedAccounts({ accounts, loading, loadFailed, onRetry }: SavedAccountsProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <>
      {loadFailed && <LoadFailedLine onRetry={onRetry} />}
      {!accounts && loading && <Spinner />}
      {accounts && accounts.length > 0 && (
        <View style={styles.block}>
          <Text style={styles.label}>{t('حساباتك للاستلام', 'Your payout accounts')}</Text>
          <View style={styles.card}>
            {accounts.map((account, place) => (
              <AccountRow key={account.id} account={account} isFirst={place === 0} />
            ))}
          </View>
        </View>
      )}
    </>
  );
}

export function LoadFailedLine({ onRetry }: { onRetry: () => void }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <Text style={styles.warning} {...announcedAlert}>
      {t('تعذّر تحميل حسابات السحب. ', "Couldn't load your payout accounts. ")}
      <InlineLink onPress={onRetry}>{t('إعادة المحاولة', 'Retry')}</InlineLink>
    </Text>
  );
}

function AccountRow({ account, isFirst }: { account: PayoutAccount; isFirst: boolean }) {
  const styles = useThemedStyles(makeStyles);
  const { provider, pending_change, payout_hold_until } = account;
  const phone = accountPhone(account);
  const target =
    provider === 'qi_card' ? qiCardTargetLabel(declaredQiCardTarget(account), isAr) : null;
  const facts = [
    target && t(`يُحوَّل إلى: ${target}`, `Paid to: ${target}`),
    pending_change && say(pendingSummary(pending_change)),
    payout_hold_until && t('يُتاح السحب بعد ', 'Withdrawals open ') + accountDate(payout_hold_until),
  ].filter(Boolean);
  return (
    <View style={[styles.row, !isFirst && styles.divided]}>
      <View aria-hidden style={styles.icon}>
        <Icon name={providerIcon(provider)} size={20} tone="muted" />
      </View>
      <View style={styles.texts}>
        <View style={styles.head}>
          <Text style={styles.name} maxFontSizeMultiplier={MAX_FONT_SCALE}>
            {providerLabel(provider)}
          </Text>
          <StatusPill {...accountStatus(account.status)} />
        </View>
        {phone && (
          <Text style={styles.fact} numberOfLines={1} maxFontSizeMultiplier={MAX_FONT_SCALE}>
            {ltrIsolate(phone)}
          </Text>
        )}
        {facts.map((fact) => (
          <Text key={fact} style={styles.fact} maxFontSizeMultiplier={MAX_FONT_SCALE}>
            {fact}
          </Text>
        ))}
        {accountNeedsUpdate(account) && (
          <Text style={styles.warning} maxFontSizeMultiplier={MAX_FONT_SCALE}>
            {t('بيانات لا تبدو صحيحة. صحّحها', "Details don't look right. Please fix")}
          </Text>
        )}
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  block: { gap: spacing[2] },
  label: text.label(c),
  card: cardFace(c),
  row: { flexDirection: 'row', gap: spacing[3], padding: spacing[4] },
  divided: { borderTopWidth: 1, borderTopColor: c.neutral[200] },
  icon: { paddingTop: 3 },
  texts: { flex: 1 },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: spacing[3],
  },
  name: text.item(c),
  fact: text.note(c),
  warning: { ...text.note(c), color: c.warning[700] },
});
