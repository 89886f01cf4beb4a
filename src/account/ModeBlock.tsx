import { Text, View } from 'react-native';
import type { User } from '@/core/records/account';
import { type ActiveMode, shouldShowStartSelling } from '@/core/session/activeMode';
import { t } from '@/core/words';
import { switchToSelling } from '@/shell/state/modeNotice';
import { Button } from '@/ui/Button';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { LINK_AT_FOOT, LINK_HIT } from '@/ui/pressStyles';
import { type Segment, Segments } from '@/ui/Segments';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { openFromProfile } from './profileMenu';

type ModeBlockProps = { user: User; mode: ActiveMode; onChange: (mode: ActiveMode) => void };

/** Where a person chooses between buying and selling, or starts to sell. */
export function ModeBlock({ user, mode, onChange }: ModeBlockProps) {
  if (shouldShowStartSelling(user, mode)) return <StartSellingCard mode={mode} />;
  return <ModeTabs mode={mode} onChange={onChange} />;
}

function StartSellingCard({ mode }: { mode: ActiveMode }) {
  const styles = useThemedStyles(makeStyles);
  const startSelling = () => {
    switchToSelling(mode);
    openFromProfile({ kind: 'create_service' });
  };
  return (
    <View style={styles.card}>
      <Text style={styles.caption}>{t('البيع على نوفيل', 'Selling on Nuvel')}</Text>
      <Button
        label={t('ابدأ البيع', 'Start selling')}
        trailingIcon="arrow-forward"
        onPress={startSelling}
        testID="start-selling"
      />
      <Text style={styles.line}>
        {t(
          'انشر خدمتك بسعرك ليجدها المشترون ويطلبوها منك مباشرة.',
          'Publish your service at your price so buyers can find and order it directly.',
        )}
      </Text>
      <PressLink
        role="link"
        onPress={() => openFromProfile({ kind: 'job_list' })}
        style={styles.link}
      >
        <Text style={styles.linkText}>
          {t('أو قدّم عرض سعر على مشاريع المشترين', 'Or bid on projects buyers posted')}
        </Text>
      </PressLink>
    </View>
  );
}

const MODES: Segment<ActiveMode>[] = [
  { value: 'client', label: t('شراء', 'Buying') },
  { value: 'freelancer', label: t('بيع', 'Selling') },
];

const MODE_LINES: Record<ActiveMode, string> = {
  client: t(
    'تستخدم نوفيل الآن كمشترٍ. يمكنك التبديل في أي وقت.',
    "You're using Nuvel as a buyer. Switch any time.",
  ),
  freelancer: t(
    'تستخدم نوفيل الآن كبائع. يمكنك التبديل في أي وقت.',
    "You're using Nuvel as a seller. Switch any time.",
  ),
};

function ModeTabs({ mode, onChange }: Omit<ModeBlockProps, 'user'>) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.card}>
      <Segments
        kind="tab"
        label={t('شراء أو بيع', 'Buying or selling')}
        segments={MODES}
        selected={mode}
        onSelect={onChange}
        testID="mode-tabs"
      />
      <Text style={styles.line}>{MODE_LINES[mode]}</Text>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), gap: spacing[2], padding: spacing[4] },
  caption: text.item(c),
  line: text.note(c),
  link: { ...LINK_HIT, ...LINK_AT_FOOT, alignSelf: 'flex-start' },
  linkText: { ...text.label(c), color: c.brand[600] },
});
