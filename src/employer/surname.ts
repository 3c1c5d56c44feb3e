/**
 * Turns a recruiter's name into the whole name or a surname with a title; two-character surnames
 * listed here are tried before the first character alone.
 */
const compoundSurnames = new Set([
  ...['欧阳', '司马', '上官', '诸葛', '东方', '皇甫', '尉迟', '公孙'],
  ...['长孙', '慕容', '司徒', '端木', '申屠', '西门', '南宫', '第五'],
]);

function surnameOf(name: string): string {
  const characters = [...name.trim()];
  const firstTwo = characters.slice(0, 2).join('');
  // "欧阳娜" gives "欧阳", "王芳" gives "王", and a blank name gives an empty string.
  return compoundSurnames.has(firstTwo) ? firstTwo : (characters[0] ?? '');
}

const FEMALE = 2;
export const FULL_NAME = 1;
export const SURNAME_WITH_TITLE = 2;

/**
 * Null, undefined and any number but 2 give "先生".
 */
export const titleFor = (gender: number | null | undefined): string => (gender === FEMALE ? '女士' : '先生');

/** The recruiter's name as candidates see it, in full or as "欧阳女士". */
export const displayNameFor = (name: string, display: number, gender: number | null | undefined): string =>
  display === SURNAME_WITH_TITLE ? surnameOf(name) + titleFor(gender) : name;
