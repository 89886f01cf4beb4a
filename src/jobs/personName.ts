type Named = {
  first_name?: string | null;
  last_name?: string | null;
  display_name?: string | null;
  username?: string | null;
};

/** How projects and proposals name a person. */
export function personName(person: Named | null | undefined): string {
  const { first_name, last_name, display_name, username } = person ?? {};
  const full = `${first_name ?? ''} ${last_name ?? ''}`.trim();
  return full || display_name || username || '';
}
