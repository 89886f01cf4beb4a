const LINK_AT_END = /\.?\s*(?::\s*)?https?:\/\/\S+\s*$/i;

/** The text without the web link at its end, for places that offer what the link leads to. */
export function withoutLink(text: string | null | undefined): string {
  return (text ?? '').replace(LINK_AT_END, '.');
}
