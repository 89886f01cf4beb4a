import { formatCount, t } from '@/core/words';
import { visibleLength } from '@/ui/visibleLength';

export const SERVICE_DESCRIPTION_MIN_CHARS = 150;
export const PACKAGE_DESCRIPTION_MIN_CHARS = 20;
/** In pixels. */
export const SERVICE_IMAGE_MIN_WIDTH = 712;
export const SERVICE_IMAGE_MIN_HEIGHT = 430;

// ---- What a listing must at least have; null when it has ----

export function descriptionFloorError(
  text: string | null | undefined,
  min: number = SERVICE_DESCRIPTION_MIN_CHARS,
): string | null {
  const count = visibleLength(text);
  if (count >= min) return null;
  return t(
    `طول الوصف الآن ${formatCount(count)}، والحد الأدنى ${formatCount(min)} حرفاً حتى يعرف المشتري ما سيحصل عليه: ماذا تسلّم، وبأي صيغة، وما الذي تحتاجه منه.`,
    `The description is ${count} characters; a service needs at least ${min} so buyers can tell what they get: what you deliver, in what format, and what you need from them.`,
  );
}

export function packageDescriptionFloorError(text: string | null | undefined): string | null {
  const count = visibleLength(text);
  const min = PACKAGE_DESCRIPTION_MIN_CHARS;
  if (count >= min) return null;
  return t(
    `طول وصف الباقة الآن ${formatCount(count)}، والحد الأدنى ${formatCount(min)} حرفاً. اكتب ما تشمله: كم تصميماً أو صفحة أو كلمة، وبأي صيغة، وكم تعديلاً.`,
    `The package description is ${count} characters; it needs at least ${min}. Say what it includes: how many items, pages or words, in what format, and how many revisions.`,
  );
}

/** A picture whose size nobody reports is never too small. */
export function isImageBelowFloor(width?: number | null, height?: number | null): boolean {
  if (!width || !height) return false;
  return width < SERVICE_IMAGE_MIN_WIDTH || height < SERVICE_IMAGE_MIN_HEIGHT;
}

export function imageTooSmallMessage(width: number, height: number): string {
  const arabic = (wide: number, high: number) => `${formatCount(wide)}×${formatCount(high)}`;
  const [minWidth, minHeight] = [SERVICE_IMAGE_MIN_WIDTH, SERVICE_IMAGE_MIN_HEIGHT];
  return t(
    `مقاس هذه الصورة ${arabic(width, height)} بكسل، والحد الأدنى ${arabic(minWidth, minHeight)} بكسل حتى تظهر واضحة للمشترين. استخدم الصورة الأصلية أو ملف التصميم، لا لقطة شاشة أو صورة محفوظة من محادثة.`,
    `This image is ${width}×${height} px. Service images must be at least ${minWidth}×${minHeight} px to look sharp. Use the original photo or design file, not a screenshot or a picture saved from a chat.`,
  );
}
