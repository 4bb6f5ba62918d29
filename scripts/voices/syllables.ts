export type Vowel = 'a' | 'e' | 'i' | 'o' | 'u'

const LATIN: [Vowel, string][] = [
  ['a', 'aàâä'],
  ['e', 'eéèêëœ'],
  ['i', 'iîïy'],
  ['o', 'oôö'],
  ['u', 'uùûü'],
]
const LETTERS = new Map(LATIN.flatMap(([vowel, letters]) => [...letters].map(one => [one, vowel])))
/** Long vowels are written. Where letters stand without one, somebody says a short one. */
const ARABIC: Record<string, Vowel> = {
  ا: 'a',
  آ: 'a',
  أ: 'a',
  إ: 'i',
  ى: 'a',
  ة: 'a',
  و: 'u',
  ي: 'i',
}

/** The vowels of a word, one for each syllable. */
export function vowelsOf(word: string): Vowel[] {
  const letters = word.normalize('NFC').toLowerCase()
  if (/\p{Script=Arabic}/u.test(letters)) {
    const parts = letters.match(/[اآأإىةوي]|[^\P{L}اآأإىةوي]{2,3}/gu) ?? []
    return parts.map(part => ARABIC[part] ?? 'e')
  }
  // The last "e" of a longer word is silent, in English and in French.
  const spoken = letters.replace(/(?<=[aeiouyàâéèêëîïôœùû].*[^aeiouyl])e(?=s?\P{L}*$)/u, '')
  return (spoken.match(/[aàâäeéèêëœiîïyoôöuùûü]+/g) ?? []).map(part => LETTERS.get(part[0]) ?? 'e')
}
