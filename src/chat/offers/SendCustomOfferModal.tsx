import { Text, View } from 'react-native';
import type { Service } from '@/core/records/services';
import { formatCount, isAr, META_SEP, t } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import { ChoiceGroup, ChoiceRow } from '@/ui/ChoiceRow';
import { EmptyState } from '@/ui/EmptyState';
import { Input } from '@/ui/Input';
import { LoadError } from '@/ui/LoadError';
import { formatIqd } from '@/ui/money';
import type { Palette } from '@/ui/palettes';
import { Spinner } from '@/ui/Spinner';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import {
  daysHint,
  descriptionHint,
  MAX_DESCRIPTION,
  type OfferForm,
  priceHint,
  typedPrice,
} from './offerDraft';
import { type OfferSheetProps, useOfferSheet } from './useOfferSheet';

const EXAMPLE_PRICE_IQD = 25_000;

/** A seller's priced offer for the other side of a conversation, built on one of their services. */
export function SendCustomOfferModal({
  visible,
  ...sheet
}: OfferSheetProps & { visible: boolean }) {
  return visible && <OfferSheet {...sheet} />;
}

function OfferSheet(props: OfferSheetProps) {
  const sheet = useOfferSheet(props);
  const { services, form, busy } = sheet;
  const label = t('إرسال العرض', 'Send offer');
  const price = typedPrice(form);
  const hasServices = !!services?.length;
  return (
    <ActionSheet
      title={t('إرسال عرض مخصّص', 'Send a custom offer')}
      mark={t('جديد', 'New')}
      minHeight="90%"
      maxHeight="90%"
      busy={busy}
      error={sheet.error}
      onClose={props.onClose}
      primary={
        hasServices
          ? {
              label: price === null ? label : label + META_SEP + formatIqd(price, isAr),
              spoken: label,
              disabled: !sheet.canSend,
              onPress: () => void sheet.send(),
            }
          : undefined
      }
    >
      {hasServices ? (
        <>
          {services.length > 1 && (
            <ServiceChoice
              services={services}
              chosenId={sheet.chosenId}
              disabled={busy}
              onChoose={sheet.choose}
            />
          )}
          <OfferFields form={form} editable={!busy} onChange={sheet.change} />
        </>
      ) : sheet.loadError !== null ? (
        <LoadError
          message={sheet.loadError}
          retryLabel={t('إعادة المحاولة', 'Retry')}
          onRetry={sheet.retry}
        />
      ) : services ? (
        <NoServices onCreate={sheet.createService} />
      ) : (
        <Spinner />
      )}
    </ActionSheet>
  );
}

type ServiceChoiceProps = {
  services: Service[];
  chosenId?: string;
  disabled: boolean;
  onChoose: (id: string) => void;
};

function ServiceChoice({ services, chosenId, disabled, onChoose }: ServiceChoiceProps) {
  return (
    <ChoiceGroup label={t('الخدمة الأم', 'Parent service')}>
      {services.map(({ id, title }) => (
        <ChoiceRow
          key={id}
          label={title}
          isContent
          chosen={id === chosenId}
          disabled={disabled}
          onPress={() => onChoose(id)}
        />
      ))}
    </ChoiceGroup>
  );
}

type OfferFieldsProps = {
  form: OfferForm;
  editable: boolean;
  onChange: (typed: Partial<OfferForm>) => void;
};

function OfferFields({ form, editable, onChange }: OfferFieldsProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View>
      <View style={styles.pair}>
        <View style={styles.price}>
          <Input
            label={t('السعر (د.ع)', 'Price (IQD)')}
            accessibilityLabel={t('السعر بالدينار', 'Price in IQD')}
            placeholder={t(`مثال: ${formatCount(EXAMPLE_PRICE_IQD)}`, `e.g. ${EXAMPLE_PRICE_IQD}`)}
            keyboardType="number-pad"
            value={form.price}
            editable={editable}
            helperText={priceHint(form)}
            onChangeText={(price) => onChange({ price })}
          />
        </View>
        <View style={styles.days}>
          <Input
            label={t('أيام التسليم', 'Delivery days')}
            keyboardType="number-pad"
            value={form.days}
            editable={editable}
            helperText={daysHint()}
            onChangeText={(days) => onChange({ days })}
          />
        </View>
      </View>
      <Input
        label={t('الوصف', 'Description')}
        accessibilityLabel={t('وصف العرض', 'Offer description')}
        placeholder={t(
          'وضّح ما ستقدّمه في هذا العرض المخصّص…',
          'Explain what you will deliver in this custom offer…',
        )}
        lines={4}
        maxLength={MAX_DESCRIPTION}
        value={form.description}
        editable={editable}
        helperText={descriptionHint(form)}
        onChangeText={(description) => onChange({ description })}
      />
      <Text style={styles.note}>
        {t(
          'ينتهي العرض تلقائياً خلال ٧ أيام إن لم يقبله المشتري.',
          'Offer auto-expires in 7 days if the buyer doesn’t accept.',
        )}
      </Text>
    </View>
  );
}

function NoServices({ onCreate }: { onCreate: () => void }) {
  return (
    <EmptyState
      compact
      icon="services"
      title={t('ليس لديك خدمة نشطة', 'You have no active services')}
      body={t(
        'العرض المخصّص يُبنى على خدمة منشورة. أنشئ خدمة، وبعد اعتمادها يمكنك إرسال العروض من هنا.',
        'A custom offer is built on a published service. Create one; once it is approved you can send offers from here.',
      )}
      action={{ label: t('إنشاء خدمة', 'Create a service'), onPress: onCreate }}
    />
  );
}

const makeStyles = (c: Palette) => ({
  pair: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing[3] },
  price: { flexGrow: 3, flexBasis: 170 },
  days: { flexGrow: 2, flexBasis: 120 },
  note: { ...text.caption(c), marginTop: spacing[4] },
});
