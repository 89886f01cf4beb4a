/** Work samples that a proposal takes along. */
export const PROPOSAL_ATTACHMENT_CAP = 5;

/** The file's own name, as its address ends with it. */
export function attachmentLabel(url: string): string {
  const name = url.split('?')[0]!.split('/').at(-1)!;
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
}
