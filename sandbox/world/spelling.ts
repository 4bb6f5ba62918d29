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
  ['carpet', 'rug', 'tapis', 'zerbiya', 'zrbiya', 'زربية', 'سجادة', 'السجادة'],
  ['blue', 'bleu', 'bleue', 'indigo', 'أزرق', 'الأزرق', 'زرقاء', 'الزرقاء'],
  ['red', 'rouge', '7mer', '7mra', 'أحمر', 'حمراء', 'حمرا'],
  [
    'bicycle',
    'bike',
    'vélo',
    'pikala',
    'bchklit',
    'bisklit',
    'دراجة',
    'بيكالة',
    'بشكليط',
    'بيسكليت',
  ],
  ['telephone', 'portable', 'tilifoun', 'tilifon', 'تيليفون', 'تلفون'],
  ['book', 'livre', 'ktab', 'كتاب', 'كتب'],
  ['lamp', 'lantern', 'lampe', 'lanterne', 'مصباح', 'فانوس'],
  ['bowl', 'bol', 'zlafa', 'وعاء', 'زلافة'],
  ['sandwich', 'sandwiches', 'bocadillo', 'bocadillos', 'ساندويتش', 'بوكاديوس'],
  ['tajine', 'tagine', 'طاجين'],
  ['pottery', 'clay', 'poterie', 'فخار'],
  ['oud', 'lute', 'luth', 'عود', 'العود'],
  ['chess', 'échecs', 'شطرنج'],
  ['teapot', 'théière', 'berrad', 'براد', 'إبريق'],
  ['basket', 'panier', 'سلة', 'قفة'],
  ['mirror', 'miroir', 'mraya', 'مرآة', 'مراية'],
  ['slippers', 'shoes', 'babouches', 'chaussures', 'belgha', 'بلغة', 'حذاء'],
  ['desert', 'dunes', 'désert', 'camel', 'chameau', 'sahra', 'صحراء', 'جمل'],
]

const singular = (word: string) => plainText(word).replace(/(?<=[a-z]{3})s$/, '')

/** A word, with the others that mean the same in each language. */
export const namesOf = (word: string) =>
  SAME.find(names => names.some(name => singular(name) === singular(word))) ?? [word]

/** Whether a text has a word, also within another one, or any other name of the same thing. */
export function holds(text: string, word: string) {
  const plain = plainText(text)
  const isNamed = (name: string) =>
    new RegExp(`(?<!\\p{L})(?:[بلو]?ال)?${plainText(name)}s?(?!\\p{L})`, 'u').test(plain)
  const names = namesOf(word)
  return plain.includes(plainText(word)) || (names.length > 1 && names.some(isNamed))
}
