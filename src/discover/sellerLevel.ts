export function formatSellerLevel(level: string): string {
  return level;
}
