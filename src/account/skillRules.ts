export const MAX_SKILLS = 20;
/** In UTF-16 code units. */
export const MAX_SKILL_LENGTH = 50;
/** As many as a complete profile has. */
export const SKILLS_FOR_COMPLETENESS = 3;

/** The list with a typed skill at its end; as it was when that is blank, known or one too many. */
export function addSkill(skills: readonly string[], typed: string): string[] {
  const skill = typed.trim().replace(/\s+/g, ' ').slice(0, MAX_SKILL_LENGTH).trim();
  const folded = skill.toLocaleLowerCase();
  const known = skills.some((one) => one.toLocaleLowerCase() === folded);
  return !skill || known || skills.length >= MAX_SKILLS ? [...skills] : [...skills, skill];
}

export function removeSkill(skills: readonly string[], skill: string): string[] {
  return skills.filter((one) => one !== skill);
}

export function skillsChanged(
  before: readonly string[] | null | undefined,
  after: readonly string[] | null | undefined,
): boolean {
  return JSON.stringify(before ?? []) !== JSON.stringify(after ?? []);
}
