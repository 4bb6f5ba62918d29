import {plainText} from '@/lib/strings/plain'

const written = (text: string) => text.normalize('NFC').replace(/[’']/g, ' ').toLowerCase()

/**
 * How a post's words are compared with one that is searched for: without their signs, unless it has an accent.
 * Whoever types one means it: "thé" is not "the".
 */
export const spellingFor = (word: string) =>
  /[\u00c0-\u024f]/.test(word.normalize('NFC')) ? written : plainText

/** Things go by several names. */
const SAME = [
  ['bread', 'pain', 'خبز', 'الخبز'],
  ['carpet', 'rug', 'tapis', 'زربية', 'سجادة', 'السجادة'],
  ['blue', 'bleu', 'bleue', 'indigo', 'أزرق', 'الأزرق', 'زرقاء', 'الزرقاء'],
]

/** A word, with the others that mean the same in each language. */
export const namesOf = (word: string) =>
  SAME.find(names => names.some(name => plainText(name) === plainText(word))) ?? [word]
