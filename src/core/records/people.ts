/** A person as other records carry them: enough for a name, a picture and a way to their profile. */
export type PersonRef = {
  id: string;
  username: string;
  first_name: string;
  last_name: string;
  display_name?: string | null;
  avatar_url?: string | null;
};

export type PortfolioItem = {
  id: string;
  title_ar: string;
  title_en: string;
  description_ar: string | null;
  description_en: string | null;
  category_id: string | null;
  category: { name_ar: string; name_en: string } | null;
  service_id: string | null;
  /** The linked service; it can be ordered only while its status is "active". */
  service: { slug: string; status: string } | null;
  tools: string[];
  /** A video or audio link. */
  media_url: string | null;
  images: string[];
};

export type Review = {
  id: string;
  /** 1 to 5 */
  rating: number;
  comment: string | null;
  created_at: string;
  edited_at?: string | null;
  /** Null once the account is gone. */
  reviewer: PersonRef | null;
  contract?: { title: string };
  reviewee_response: string | null;
  responded_at?: string | null;
  /** When the review becomes public. */
  visible_at?: string | null;
};

/** A seller's saved chat text. */
export type QuickReply = { id: string; label: string; body: string };
