/** The French catalogue has it wherever "de" or "que" stand before a name: see `typesetFrench`. */
const MARK = '\u2060'
const BEFORE_VOWEL = /e \u2060([\u2066-\u2068]?[aeiouàâéèêîïôùûœ])/gi

/** "De" and "que" lose their last letter before a name that begins with a vowel: "d’Amina". */
export const elided = (text: string): string =>
  text.includes(MARK) ? text.replace(BEFORE_VOWEL, '’$1').replaceAll(` ${MARK}`, ' ') : text
