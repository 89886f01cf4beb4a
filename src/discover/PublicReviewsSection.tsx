/**
 * Names whose reviews are meant, a service's or a user's; the component itself returns null.
 */
export type ReviewsSource =
  | { kind: 'service'; serviceId: string }
  | { kind: 'user'; userId: string; role?: 'seller' | 'buyer' };

type PublicReviewsSectionProps = { source: ReviewsSource; title: string; knownTotal?: number };

export function PublicReviewsSection(_props: PublicReviewsSectionProps) {
  return null;
}
