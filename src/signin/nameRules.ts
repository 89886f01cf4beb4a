type NamedPerson = {
  display_name?: string | null;
  first_name?: string | null;
  last_name?: string | null;
  username?: string | null;
};

export function safeDisplayName(person: NamedPerson): string {
  const full = `${person.first_name ?? ''} ${person.last_name ?? ''}`.trim();
  return person.display_name || full || person.username || 'user';
}
