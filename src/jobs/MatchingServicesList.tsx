import { Text, View } from 'react-native';
import type { MatchingService } from '@/core/api/jobsApi';
import { bidiIsolate, contentAlign, formatRating, isAr, spokenList, t } from '@/core/words';
import { Button } from '@/ui/Button';
import { FactsRow } from '@/ui/FactsRow';
import { formatIqd } from '@/ui/money';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { growingFrom } from '@/ui/wrappingRow';
import { useMatchingServices } from './useMatchingServices';

type MatchingServicesListProps = { jobId: string; onOpenService: (slug: string) => void };

/** For a project's owner: what could be ordered at once, and whom to invite. */
export function MatchingServicesList({ jobId, onOpenService }: MatchingServicesListProps) {
  const styles = useThemedStyles(makeStyles);
  const { services, invite, isInviting } = useMatchingServices(jobId);
  if (services.length === 0) return null;
  return (
    <View style={styles.card}>
      <Text style={styles.title} role="heading" aria-level={2}>
        {t('خدمات جاهزة تنجز هذا العمل', 'Services that already do this')}
      </Text>
      <Text style={styles.introduction}>
        {t(
          'اطلب الخدمة وابدأ اليوم، أو ادعُ صاحبها ليقدّم عرض سعر.',
          'Order a service and start today, or invite its seller to bid.',
        )}
      </Text>
      {services.map((service) => (
        <View key={service.id} style={styles.row}>
          <PressSurface
            role="link"
            accessibilityLabel={service.title}
            accessibilityHint={spokenList(factsOf(service))}
            onPress={() => onOpenService(service.slug)}
            style={[growingFrom(SERVICE_WIDTH), styles.service]}
          >
            <Text
              style={[styles.name, { textAlign: contentAlign(service.title) }]}
              numberOfLines={2}
            >
              {service.title}
            </Text>
            <FactsRow facts={factsOf(service)} style={styles.facts} />
          </PressSurface>
          <View style={styles.buttons}>
            <Button
              label={t('اطلب', 'Order')}
              size="sm"
              onPress={() => onOpenService(service.slug)}
            />
            <Button
              label={service.invited ? t('تمت الدعوة', 'Invited') : t('ادعُه', 'Invite')}
              variant="outline"
              size="sm"
              disabled={service.invited || isInviting(service)}
              onPress={() => invite(service)}
            />
          </View>
        </View>
      ))}
    </View>
  );
}

function factsOf(service: MatchingService) {
  const { seller_name, reviews_count, avg_rating, starting_price } = service;
  return [
    seller_name && bidiIsolate(seller_name),
    reviews_count > 0 && `${t('تقييم', 'rated')} ${formatRating(avg_rating)}`,
    starting_price != null && `${t('يبدأ من', 'from')} ${formatIqd(starting_price, isAr)}`,
  ];
}

/** With less room prices break in the middle. */
const SERVICE_WIDTH = 130;
const BUTTONS_WIDTH = 104;

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), padding: spacing[4] },
  title: text.heading(c),
  introduction: text.note(c),
  row: {
    flexDirection: 'row',
    // With large letters the buttons go below.
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacing[3],
    marginTop: spacing[3],
    paddingTop: spacing[3],
    borderTopWidth: 1,
    borderTopColor: c.neutral[200],
  },
  // Beside it the buttons stay as they are; below it they take the whole line.
  service: { flexGrow: 100, gap: spacing[1] },
  name: text.item(c),
  facts: text.note(c),
  buttons: { flexGrow: 1, minWidth: BUTTONS_WIDTH, gap: spacing[2] },
});
