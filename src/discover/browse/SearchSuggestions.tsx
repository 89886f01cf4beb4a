import type { ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';
import type { ServiceSuggestions } from '@/core/api/servicesApi';
import type { PushedScreen } from '@/core/pushedScreens';
import { useHardwareBackGuard } from '@/core/tabPlace';
import { contentAlign, handleOf, isAr, t, textStart } from '@/core/words';
import { CategoryIcon } from '@/ui/CategoryIcon';
import { Icon } from '@/ui/Icon';
import { formatIqd } from '@/ui/money';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { safeDisplayName } from '@/ui/people/names';
import { PersonAvatar } from '@/ui/people/PersonAvatar';
import { ServiceThumb } from '@/ui/ServiceThumb';
import { Spinner } from '@/ui/Spinner';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { cardFace, elevation, radii, spacing, typeface } from '@/ui/tokens';
import { useOtherSuggestions } from './useOtherSuggestions';

type SuggestedCategory = ServiceSuggestions['categories'][number];
type SuggestedService = ServiceSuggestions['services'][number];

type ServiceSuggestDropdownProps = {
  /** The text as it is being typed. */
  query: string;
  categories: SuggestedCategory[];
  services: SuggestedService[];
  /** The categories and services for this text are still to come. */
  loading: boolean;
  /** They could not be asked for. */
  failed?: boolean;
  onSelectCategory: (category: SuggestedCategory) => void;
  onSelectService: (service: SuggestedService) => void;
  /** Without it no sellers and projects are suggested. */
  onOpenRoute?: (screen: PushedScreen) => void;
  /** The phone's way back closes them first. */
  onBack: () => void;
};

/** What the typed text may mean, under the search field. */
export function ServiceSuggestDropdown({
  query,
  categories,
  services,
  loading,
  failed = false,
  onSelectCategory,
  onSelectService,
  onOpenRoute,
  onBack,
}: ServiceSuggestDropdownProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const others = useOtherSuggestions(query, onOpenRoute !== undefined);
  const { sellers, projects } = others;
  const isEmpty = [categories, services, sellers, projects].every((list) => list.length === 0);
  const isWaiting = loading || others.loading;
  // A failed call does not say that there are no matches.
  const isShown = !isEmpty || isWaiting || !(failed || others.failed);
  useHardwareBackGuard(isShown, onBack);
  if (!isShown) return null;
  return (
    <View style={styles.panel}>
      <ScrollView style={styles.scroll} keyboardShouldPersistTaps="always" nestedScrollEnabled>
        {isWaiting && categories.length + services.length === 0 && <Spinner />}
        <Section title={t('الفئات', 'Categories')} shown={categories.length > 0}>
          {categories.map((category) => (
            <SuggestionRow
              key={category.id}
              spoken={t(`الفئة: ${category.name}`, `Category: ${category.name}`)}
              onPress={() => onSelectCategory(category)}
              picture={
                <Tile>
                  <CategoryIcon icon={category.icon} size={18} color={colors.neutral[600]} />
                </Tile>
              }
              title={category.name}
            />
          ))}
        </Section>
        <Section title={t('الخدمات', 'Services')} shown={services.length > 0}>
          {services.map((service) => (
            <SuggestionRow
              key={service.id}
              spoken={service.title}
              onPress={() => onSelectService(service)}
              picture={
                <Tile>
                  <ServiceThumb
                    path={service.thumbnail_url}
                    style={styles.picture}
                    placeholder={<Icon name="bag" size={18} tone="faint" />}
                  />
                </Tile>
              }
              title={service.title}
              align={contentAlign(service.title)}
              detail={
                service.min_price == null
                  ? undefined
                  : t('من ', 'from ') + formatIqd(service.min_price, isAr)
              }
            />
          ))}
        </Section>
        <Section title={t('البائعون', 'Sellers')} shown={sellers.length > 0}>
          {sellers.map((seller) => {
            const name = safeDisplayName(seller);
            const handle = handleOf(seller.username);
            return (
              <SuggestionRow
                key={seller.id}
                spoken={t(`البائع: ${name}`, `Seller: ${name}`)}
                onPress={() =>
                  onOpenRoute?.({ kind: 'freelancer_profile', username: seller.username })
                }
                picture={<PersonAvatar path={seller.avatar_url} name={name} diameter={PICTURE} />}
                title={name}
                detail={seller.title ? `${handle} · ${seller.title}` : handle}
              />
            );
          })}
        </Section>
        <Section title={t('المشاريع', 'Projects')} shown={projects.length > 0}>
          {projects.map((project) => {
            const budget = project.fixed_price ?? project.budget_max ?? project.budget_min;
            return (
              <SuggestionRow
                key={project.id}
                spoken={t(`مشروع: ${project.title}`, `Project: ${project.title}`)}
                onPress={() => onOpenRoute?.({ kind: 'job_detail', id: project.id })}
                picture={
                  <Tile>
                    <Icon name="business" size={18} tone="faint" />
                  </Tile>
                }
                title={project.title}
                align={contentAlign(project.title)}
                detail={
                  budget == null ? undefined : t('الميزانية ', 'Budget ') + formatIqd(budget, isAr)
                }
              />
            );
          })}
        </Section>
        {isEmpty && !isWaiting && (
          <Text style={styles.noMatches} numberOfLines={2}>
            {t('لا نتائج لـ ', 'No matches for ')}
            {`"${query}"`}
          </Text>
        )}
      </ScrollView>
    </View>
  );
}

type SectionProps = { title: string; shown: boolean; children: ReactNode };

function Section({ title, shown, children }: SectionProps) {
  const styles = useThemedStyles(makeStyles);
  if (!shown) return null;
  return (
    <View>
      <Text style={styles.sectionTitle} role="heading">
        {title}
      </Text>
      {children}
    </View>
  );
}

function Tile({ children }: { children: ReactNode }) {
  const styles = useThemedStyles(makeStyles);
  return <View style={styles.tile}>{children}</View>;
}

type SuggestionRowProps = {
  spoken: string;
  onPress: () => void;
  picture: ReactNode;
  title: string;
  /** The start, unless the title was written by somebody in either language. */
  align?: typeof textStart;
  detail?: string;
};

function SuggestionRow({
  spoken,
  onPress,
  picture,
  title,
  align = textStart,
  detail,
}: SuggestionRowProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <PressSurface
      accessibilityLabel={spoken}
      accessibilityHint={detail}
      onPress={onPress}
      style={styles.row}
    >
      {picture}
      <View style={styles.texts}>
        <Text style={[styles.title, { textAlign: align }]} numberOfLines={1}>
          {title}
        </Text>
        {detail !== undefined && (
          <Text style={styles.detail} numberOfLines={1}>
            {detail}
          </Text>
        )}
      </View>
    </PressSurface>
  );
}

const PANEL_HEIGHT = 320;
const PICTURE = 36;

const makeStyles = (c: Palette) => ({
  panel: { ...cardFace(c), overflow: 'hidden', ...elevation.lg },
  scroll: { maxHeight: PANEL_HEIGHT },
  sectionTitle: {
    paddingHorizontal: spacing[4],
    paddingTop: spacing[3],
    paddingBottom: spacing[1],
    ...typeface.semiBold(11),
    textTransform: 'uppercase',
    color: c.neutral[500],
    textAlign: textStart,
  },
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    paddingHorizontal: spacing[4],
    paddingVertical: spacing[2],
  },
  tile: {
    width: PICTURE,
    height: PICTURE,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.lg,
    backgroundColor: c.neutral[100],
  },
  picture: { width: PICTURE, height: PICTURE },
  texts: { flex: 1 },
  title: text.label(c),
  detail: text.caption(c),
  noMatches: { ...text.body(c), padding: spacing[4] },
});
