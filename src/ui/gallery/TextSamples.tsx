import { Text, View } from 'react-native';
import { SITE_ORIGIN } from '@/core/config';
import { useNow } from '@/core/useNow';
import { isAr, t } from '@/core/words';
import { FactsRow } from '../FactsRow';
import { GOVERNORATES, governorateLabel } from '../governorates';
import { LinkifiedText } from '../LinkifiedText';
import { formatRelativeDate } from '../lists/relativeDate';
import { clearanceDaysText, formatIqd, formatSignedIqd, netEarningsHint } from '../money';
import type { Palette } from '../palettes';
import * as statusLabels from '../statusLabels';
import { text } from '../text';
import { useThemedStyles } from '../theme';
import { spacing } from '../tokens';
import { Sample, SampleGroup } from './Sample';

const LABEL_TABLES = Object.entries(statusLabels).filter(([, table]) => typeof table === 'object');
const HOUR_MS = 3_600_000;
const AGES_IN_HOURS = [0, 1, 2, 5, 30, 24 * 12, 24 * 90];

export function TextSamples() {
  const styles = useThemedStyles(makeStyles);
  const now = useNow();
  return (
    <SampleGroup title="Texts">
      <Sample note="LinkifiedText">
        <LinkifiedText
          style={styles.text}
          text={t(
            `شاهد أعمالي على https://portfolio.example/noor/2026/logos?from=chat، أو صفحتي ${SITE_ORIGIN}/en.`,
            `My work is at https://portfolio.example/noor/2026/logos?from=chat, my page at ${SITE_ORIGIN}/en.`,
          )}
        />
        <LinkifiedText
          shortLinks
          style={styles.text}
          text={t(
            'رابط قصير: https://portfolio.example/noor/2026/logos?from=chat',
            'Short: https://portfolio.example/noor/2026/logos?from=chat',
          )}
        />
      </Sample>
      <Sample note="FactsRow">
        <View style={styles.narrow}>
          <FactsRow
            style={styles.text}
            facts={[
              t('٣ خدمات', '3 services'),
              formatIqd(15_000, isAr),
              t('نموذج عمل', '1 sample'),
            ]}
          />
        </View>
      </Sample>
      <Sample note={t('المبالغ', 'money')}>
        <Line text={formatIqd(1_250_000, isAr)} />
        <Line
          text={`${formatSignedIqd('+', 45_000, isAr)}   ${formatSignedIqd('-', 4500, isAr)}`}
        />
        <Line text={netEarningsHint('25000', isAr) ?? ''} />
        <Line text={clearanceDaysText(isAr)} />
      </Sample>
      <Sample note={t('التواريخ', 'dates')}>
        <View style={styles.wrap}>
          {AGES_IN_HOURS.map((hours) => (
            <Line
              key={hours}
              text={formatRelativeDate(new Date(now - hours * HOUR_MS).toISOString(), now)}
            />
          ))}
        </View>
      </Sample>
      <Sample note={t('المحافظات', 'governorates')}>
        <Line
          text={GOVERNORATES.map(({ value }) => governorateLabel(value, isAr)).join(t('، ', ', '))}
        />
      </Sample>
      {LABEL_TABLES.map(([name, table]) => (
        <Sample key={name} note={name}>
          <Line
            text={Object.values(table)
              .map(([arabic, english]) => t(arabic, english))
              .join(' | ')}
          />
        </Sample>
      ))}
    </SampleGroup>
  );
}

function Line({ text }: { text: string }) {
  const styles = useThemedStyles(makeStyles);
  return <Text style={styles.text}>{text}</Text>;
}

const makeStyles = (c: Palette) => ({
  text: text.body(c),
  narrow: { width: 200 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing[4] },
});
