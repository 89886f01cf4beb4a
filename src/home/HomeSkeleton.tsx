export function HomeSkeleton() {
  return null;
}
