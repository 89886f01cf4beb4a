import type { PortfolioFields } from '@/core/api/portfolioApi';
import type { PortfolioItem } from '@/core/records/people';

export const PORTFOLIO_MAX_ITEMS = 10;
export const PORTFOLIO_MAX_IMAGES = 5;
export const PORTFOLIO_TITLE_MAX_CHARS = 80;
export const PORTFOLIO_DESC_MAX_CHARS = 500;
export const PORTFOLIO_MAX_TOOLS = 12;
export const PORTFOLIO_TOOL_MAX_CHARS = 30;

/** An item as it is being written: its texts are exactly what was typed. */
export type PortfolioDraft = {
  /** None for a new item. */
  id?: string;
  titleAr: string;
  titleEn: string;
  descAr: string;
  descEn: string;
  categoryId: string | null;
  serviceId: string | null;
  /** The tools in one text, between commas. */
  toolsRaw: string;
  mediaUrl: string;
};

export const EMPTY_PORTFOLIO_DRAFT: PortfolioDraft = {
  titleAr: '',
  titleEn: '',
  descAr: '',
  descEn: '',
  categoryId: null,
  serviceId: null,
  toolsRaw: '',
  mediaUrl: '',
};

export function itemToDraft(item: PortfolioItem): PortfolioDraft {
  return {
    id: item.id,
    titleAr: item.title_ar ?? '',
    titleEn: item.title_en ?? '',
    descAr: item.description_ar ?? '',
    descEn: item.description_en ?? '',
    categoryId: item.category_id,
    serviceId: item.service_id,
    toolsRaw: (item.tools ?? []).join(', '),
    mediaUrl: item.media_url ?? '',
  };
}

/** Between commas of either language; of a name typed twice the first one stays. */
export function parseTools(typed: string): string[] {
  const tools = new Map<string, string>();
  for (const piece of typed.split(/[,،]/)) {
    const tool = piece.trim().slice(0, PORTFOLIO_TOOL_MAX_CHARS).trim();
    const key = tool.toLowerCase();
    if (tool && !tools.has(key)) tools.set(key, tool);
  }
  return [...tools.values()].slice(0, PORTFOLIO_MAX_TOOLS);
}

const orNull = (typed: string) => typed.trim() || null;

/** The draft as the server takes it. */
export function draftFields(draft: PortfolioDraft): PortfolioFields {
  return {
    title_ar: draft.titleAr.trim(),
    title_en: draft.titleEn.trim(),
    description_ar: orNull(draft.descAr),
    description_en: orNull(draft.descEn),
    category_id: draft.categoryId,
    service_id: draft.serviceId,
    tools: parseTools(draft.toolsRaw),
    media_url: orNull(draft.mediaUrl),
  };
}

function isSame(one: unknown, other: unknown): boolean {
  if (!Array.isArray(one) || !Array.isArray(other)) return (one || null) === (other || null);
  return one.length === other.length && one.every((entry, place) => entry === other[place]);
}

/** What the fields change on a saved item; nothing when they say what it says already. */
export function changedFields(
  fields: PortfolioFields,
  item: PortfolioFields,
): Partial<PortfolioFields> {
  return Object.fromEntries(
    Object.entries(fields).filter(
      ([name, value]) => !isSame(value, item[name as keyof PortfolioFields]),
    ),
  );
}
