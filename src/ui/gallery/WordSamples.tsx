import { Text, View } from 'react-native';
import {
  AR_UNITS,
  arabicCount,
  bidiIsolate,
  breakForeignTail,
  contentAlign,
  countOfLimit,
  formatBadgeCount,
  formatCount,
  formatPercent,
  formatRating,
  isAr,
  META_SEP,
  t,
  textEnd,
  textStart,
} from '@/core/words';
import type { Palette } from '../palettes';
import { useThemedStyles } from '../theme';
import { fonts, spacing } from '../tokens';
import { Sample, SampleGroup } from './Sample';

export function WordSamples() {
  const styles = useThemedStyles(makeStyles);
  const days = (count: number) =>
    isAr ? arabicCount(count, AR_UNITS.day) : `${formatCount(count)} days`;
  return (
    <SampleGroup title={t('كلمات وأرقام', 'Words and numbers')}>
      <Sample note={t('أعداد', 'numbers')}>
        <Text style={styles.text}>
          {[
            t('المجموع', 'Total'),
            formatCount(1234567.5),
            formatPercent(12.5),
            formatRating(4),
            formatBadgeCount(150),
            countOfLimit(120, 2000),
          ].join(META_SEP)}
        </Text>
        <Text style={styles.text}>{[3, 10, 11, 100].map(days).join(META_SEP)}</Text>
      </Sample>
      <Sample note={t('اسم بلغة أخرى داخل الجملة', 'a name of the other script in a sentence')}>
        <Text style={styles.text}>
          {t(
            `أرسل ${bidiIsolate('Ali K. (12)')} عرضاً جديداً.`,
            `${bidiIsolate('زينب ك. (12)')} sent a new offer.`,
          )}
        </Text>
      </Sample>
      <Sample note={t('محاذاة كل نص بلغته', 'each text aligned by its own script')}>
        {['تصميم شعار احترافي', 'Professional logo design'].map((text) => (
          <Text key={text} style={[styles.text, { textAlign: contentAlign(text) }]}>
            {text}
          </Text>
        ))}
        <Text style={styles.text}>{breakForeignTail('البريد: zainab\nName: زينب')}</Text>
        <Text style={[styles.text, styles.atEnd]}>{t('عند نهاية السطر', 'at the end edge')}</Text>
      </Sample>
      <Sample note={t('الأوزان والأحجام، والأحرف النازلة', 'weights, sizes and deep letters')}>
        {[12, 13, 14, 15, 16, 18, 20, 24].map((size) => (
          <Text key={size} numberOfLines={1} style={styles[`size${size}` as 'size12']}>
            {`${formatCount(size)} ${t('جميع الحقوق محفوظة لصاحبها چغ', 'Jumping quickly, Ågy (project)')}`}
          </Text>
        ))}
        <Text numberOfLines={2} style={styles.clamped}>
          {t(
            'نص طويل من سطرين فقط: خدمة تصميم هوية بصرية كاملة للمقاهي والمطاعم في جميع محافظات العراق مع ثلاثة تعديلات وملفات جاهزة للطباعة.',
            'A long text of two lines only: full visual identity for cafés and restaurants in every governorate, with three revisions and files that are ready for printing.',
          )}
        </Text>
      </Sample>
      <View style={styles.corners} />
    </SampleGroup>
  );
}

const makeStyles = (c: Palette) => {
  const text = (fontSize: number, lineHeight?: number) => ({
    fontFamily: fonts.arabicMobileRegular,
    fontSize,
    lineHeight,
    color: c.neutral[900],
    textAlign: textStart,
  });
  return {
    text: text(15),
    atEnd: { textAlign: textEnd },
    size12: text(12, 16),
    size13: text(13, 18),
    size14: text(14, 18),
    size15: text(15, 22),
    size16: text(16, 20),
    size18: { ...text(18, 24), fontFamily: fonts.arabicMobileMedium },
    size20: { ...text(20, 26), fontFamily: fonts.arabicMobileSemiBold },
    size24: { ...text(24), fontFamily: fonts.arabicMobileSemiBold },
    clamped: text(14, 20),
    // The coloured side and the round corner are at the start edge.
    corners: {
      height: spacing[8],
      marginLeft: spacing[8],
      borderLeftWidth: 4,
      borderLeftColor: c.fill.brand,
      borderTopLeftRadius: spacing[4],
      backgroundColor: c.neutral[100],
    },
  };
};
