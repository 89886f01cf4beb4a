export function ForegroundBanner() {
  return null;
}
