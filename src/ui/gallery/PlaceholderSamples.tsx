import { View } from 'react-native';
import { t } from '@/core/words';
import { EmptyState } from '../EmptyState';
import { LoadError } from '../LoadError';
import { MinLengthCounter } from '../MinLengthCounter';
import { MoreFooter } from '../MoreFooter';
import { DetailSkeleton, SkeletonList } from '../Skeleton';
import { StateAction } from '../StateAction';
import { Sample, SampleGroup } from './Sample';

const nothing = () => {};

export function PlaceholderSamples() {
  const retry = t('إعادة المحاولة', 'Try again');
  return (
    <SampleGroup title="Placeholders">
      <Sample note="EmptyState">
        <EmptyState
          icon="orders"
          title={t('لا توجد طلبات بعد', 'No orders yet')}
          body={t(
            'حين تطلب خدمة ستجدها هنا وتتابعها حتى التسليم.',
            'When you order a service you can follow it here until it is delivered.',
          )}
          action={{ label: t('تصفح الخدمات', 'Browse services'), onPress: nothing }}
          secondaryAction={{ label: t('كيف يعمل نوفيل', 'How Nuvel works'), onPress: nothing }}
        />
      </Sample>
      <Sample note={t('خطأ، مختصر', 'error, compact')}>
        <EmptyState
          compact
          tone="error"
          icon="alert"
          title={t('تعذّر تحميل الطلبات', "Couldn't load your orders")}
          action={{ label: retry, onPress: nothing }}
        />
      </Sample>
      <Sample note="LoadError">
        <LoadError
          message={t(
            'تحقق من اتصالك بالإنترنت ثم حاول مرة أخرى.',
            'Check your connection and try again.',
          )}
          onRetry={nothing}
        />
      </Sample>
      <Sample note="MoreFooter, StateAction">
        <MoreFooter loading failed={false} onRetry={nothing} />
        <MoreFooter loading={false} failed onRetry={nothing} />
        <StateAction label={retry} onPress={nothing} />
      </Sample>
      <Sample note="MinLengthCounter">
        <MinLengthCounter text={t('وصف قصير', 'Too short')} min={20} />
        <MinLengthCounter text={t('وصف قصير', 'Too short')} min={20} enforced={false} />
        <MinLengthCounter text={'x'.repeat(150)} min={150} />
      </Sample>
      <Sample note="SkeletonList, DetailSkeleton">
        <SkeletonList count={1} />
        <SkeletonList variant="texts" count={1} />
        <SkeletonList variant="row" count={2} />
        <SkeletonList variant="service" count={1} />
        <View>
          <DetailSkeleton />
        </View>
      </Sample>
    </SampleGroup>
  );
}
