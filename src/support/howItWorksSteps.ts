import { type AvailableMethods, payStepDetail } from '@/checkout/checkoutMethods';
import { MILESTONE_REVIEW, ORDER_REVIEW } from '@/core/orders/reviewTime';
import {
  clearanceDaysText,
  feePercentText,
  minimumPayoutText,
  PLATFORM_FEE_PERCENT,
} from '@/ui/money';

export type HowItWorksStep = {
  ar: string;
  en: string;
  detailAr: string;
  detailEn: string;
  /** How long it takes, where that can be said. */
  effortAr?: string;
  effortEn?: string;
};

const payStep = (available: AvailableMethods): HowItWorksStep => {
  const detail = payStepDetail(available);
  return {
    ar: 'اختر الباقة المناسبة وأرسل طلبك',
    en: 'Choose a package and place your order',
    detailAr: detail.ar,
    detailEn: detail.en,
  };
};

/** Until the server has said which methods it accepts. */
const USUAL_PAY_STEP = payStep({ qi_card: false, zain_cash: true, switch: false, fib: false });

export const HIRE_STEPS: HowItWorksStep[] = [
  {
    ar: 'تصفّح الخدمات أو انشر مشروعاً',
    en: 'Browse services or post a project',
    detailAr:
      'تصفّح الخدمات الجاهزة بأسعار ثابتة (من ٥٬٠٠٠ د.ع)، أو انشر مشروعاً ليتقدّم لك البائعون بعروضهم. يراجع مشرف كل خدمة وكل مشروع قبل نشره.',
    detailEn:
      'Browse ready-made services at set prices (from 5,000 IQD), or post a project and sellers send you offers. An admin reviews every service and project before it goes live.',
  },
  USUAL_PAY_STEP,
  {
    ar: 'أجب على أسئلة المتطلبات',
    en: 'Answer the requirement questions',
    detailAr:
      'قد تطرح الخدمة بعض الأسئلة ليعرف البائع ما تحتاجه قبل أن يبدأ. يبدأ عدّاد التسليم فقط بعد إرسال إجاباتك.',
    detailEn:
      'Some services ask a few questions so the seller knows what you need before starting. The delivery clock begins only after you submit your answers.',
  },
  {
    ar: 'راجع التسليم',
    en: 'Review the delivery',
    detailAr: `اقبل التسليم، أو اطلب تعديلاً إذا كان خارج النطاق، أو افتح نزاعاً إذا كان هناك خطأ جسيم. يبقى مبلغك في الضمان حتى تقبل العمل؛ وإن لم تردّ خلال ${ORDER_REVIEW.ar} من التسليم يكتمل طلب الخدمة تلقائياً، وننبّهك قبل ذلك بنحو ٢٤ ساعة.`,
    detailEn: `Accept the delivery, ask for a revision if it's off-scope, or open a dispute if something is seriously wrong. Your money stays in escrow until you accept; if you don't respond within ${ORDER_REVIEW.en} of delivery, a service order completes automatically, and we warn you about 24 hours before.`,
    effortAr: `حتى ${ORDER_REVIEW.ar}`,
    effortEn: `Up to ${ORDER_REVIEW.en}`,
  },
  {
    ar: 'قيّم البائع',
    en: 'Rate the seller',
    detailAr: 'اترك تقييماً من ١ إلى ٥ نجوم. التقييمات تبني سمعة البائعين وتساعد المشترين القادمين.',
    detailEn:
      'Leave a 1 to 5 star review. Reviews build seller reputation and help the next buyer choose well.',
  },
];

/** The buying steps, with the payment methods that the server accepts now. */
export function hireSteps(available?: AvailableMethods): HowItWorksStep[] {
  if (!available) return HIRE_STEPS;
  return HIRE_STEPS.map((step) => (step === USUAL_PAY_STEP ? payStep(available) : step));
}

const KEPT_PERCENT = 100 - PLATFORM_FEE_PERCENT;

export const SELL_STEPS: HowItWorksStep[] = [
  {
    ar: 'أنشئ ملف البائع الخاص بك',
    en: 'Create a seller profile',
    detailAr:
      'سجّل واضغط «ابدأ البيع»، ثم املأ نبذتك ومهاراتك وصورتك الشخصية. رابط ملفك العام يصبح معرض أعمالك. لا تحتاج حساب استلام الأرباح لتبدأ.',
    detailEn:
      'Register, press “Start selling”, and fill in your bio, skills and a profile photo. Your public profile link becomes your portfolio. You do not need a payout account to start.',
  },
  {
    ar: 'انشر خدمة أو قدّم عرض سعر على المشاريع',
    en: 'Publish a service or bid on projects',
    detailAr:
      'أنشئ حتى ثلاث باقات (أساسي / قياسي / مميز) من ٥٬٠٠٠ د.ع، أو أرسل عرض سعر على المشاريع التي ينشرها المشترون. احفظ خدمتك مسودة ما شئت؛ يراجعها مشرف بعد أن تضغط «إرسال للمراجعة»، وغالباً خلال يوم، ولا يراها المشترون إلا بعد الموافقة.',
    detailEn:
      'Create up to three packages (Basic / Standard / Premium) from 5,000 IQD, or send a price offer on projects buyers post. Save a service as a draft while you work; an admin reviews it after you press “Send for review”, usually within a day, and buyers see it only once it is approved.',
  },
  {
    ar: 'استقبل الطلبات من المشترين',
    en: 'Get orders from buyers',
    detailAr:
      'شارك رابط خدمتك (واتساب أو فيسبوك أو صورة QR) لتصل إلى أول مشترين. يجيب المشتري على أسئلة المتطلبات، تدخل الأموال إلى الضمان، ويبدأ عدّاد التسليم.',
    detailEn:
      'Share your service link (WhatsApp, Facebook or the QR image) to reach your first buyers. Buyers answer your requirement questions, payment goes into escrow, and your delivery clock starts.',
  },
  {
    ar: 'سلّم العمل في الوقت المحدد',
    en: 'Deliver the work on time',
    detailAr: `ارفع الملفات أو تسليماً مكتوباً من صفحة الطلب. أمام المشتري ${ORDER_REVIEW.ar} للقبول أو طلب التعديلات، وإلا يكتمل الطلب تلقائياً (${MILESTONE_REVIEW.ar} لمراحل المشاريع).`,
    detailEn: `Upload files or a written delivery from the order page. The buyer has ${ORDER_REVIEW.en} to accept or request revisions, otherwise the order completes automatically (${MILESTONE_REVIEW.en} for project milestones).`,
    effortAr: 'ضمن مدة تسليم الباقة',
    effortEn: "Within the package's delivery time",
  },
  {
    ar: 'استلم أموالك عبر كي كارد أو زين كاش',
    en: 'Get paid via Qi Card or Zain Cash',
    detailAr: `بمجرد قبول المشتري (أو بعد الإكمال التلقائي خلال ${ORDER_REVIEW.ar}) تصبح أرباحك متاحة. اطلب سحبها (الحد الأدنى ${minimumPayoutText(true)}) إلى حساب استلام كي كارد أو زين كاش، ويرسله مشرف عادةً خلال ٥ أيام عمل. عمولة المنصة ${feePercentText(true)}، وتحتفظ أنت بـ ${feePercentText(true, KEPT_PERCENT)}. وأرباح الطلبات المدفوعة ببطاقة تُتاح للسحب بعد ${clearanceDaysText(true)} من تحريرها.`,
    detailEn: `Once the buyer accepts (or the order completes automatically after ${ORDER_REVIEW.en}), your earnings become available. Request a withdrawal (minimum ${minimumPayoutText(false)}) to your Qi Card or Zain Cash payout account, and an admin sends it, usually within 5 working days. Platform fee is ${feePercentText(false)}; you keep ${feePercentText(false, KEPT_PERCENT)}. Earnings from card-paid orders are withdrawable ${clearanceDaysText(false)} after release.`,
    effortAr: 'عادةً خلال ٥ أيام عمل',
    effortEn: 'Usually within 5 working days',
  },
];
