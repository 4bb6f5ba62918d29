import {type Hit, lexicon, oneOf, type Word} from './words'

/** English, French, Arabic, and Moroccan in Latin letters. */
const ONES: readonly string[] = [
  'zero|صفر',
  'one|a|an|un|une|واحد|واحده|وحده|wahd|wahed|wa7ed|wahda|wa7da',
  'two|deux|اثنان|اثنين|اثنتان|اثنتين|جوج|زوج|juj|joj|jouj|jooj|zoj|zouj|zuj|tnayn',
  'three|trois|ثلاث|ثلاثه|تلاته|تلاتة|تلات|tlata|tlat|tleta',
  'four|quatre|اربع|اربعه|ربعه|rb3a|reb3a|arb3a|rab3a|rbaa',
  'five|cinq|خمس|خمسه|khmsa|khamsa|5msa|khemsa',
  'six|ست|سته|stta|setta|sta',
  'seven|sept|سبع|سبعه|sb3a|seb3a|sab3a',
  'eight|huit|ثمان|ثماني|ثمانيه|تمنيه|ثمنيه|تمانيه|tmnya|tmenya|tmania|tmanya|tmenia|temnya',
  'nine|neuf|تسع|تسعه|تسعود|ts3a|tes3a|ts3oud|tes3oud|ts3od',
  'ten|dix|عشر|عشره|3chra|3achra|achra',
  'eleven|onze|احدي عشره|احد عشر|حداش|حضاش|hdach|7dach|hdash',
  'twelve|douze|dozen|douzaine|اثنتا عشره|اثنتي عشره|اثنا عشر|اثني عشر|طناش|tnach|tnash',
  'thirteen|treize|ثلاث عشره|ثلاثه عشر|تلطاش|tltach|teltach',
  'fourteen|quatorze|اربع عشره|اربعه عشر|ربعطاش|rb3tach',
  'fifteen|quinze|خمس عشره|خمسه عشر|خمسطاش|khmstach|khamstach',
  'sixteen|seize|ست عشره|سته عشر|سطاش|sttach',
  'seventeen|dix sept|سبع عشره|سبعه عشر|سبعطاش|sb3tach',
  'eighteen|dix huit|ثماني عشره|ثمانيه عشر|تمنطاش|tmntach',
  'nineteen|dix neuf|تسع عشره|تسعه عشر|تسعطاش|ts3tach',
]
const TENS: readonly (readonly [words: string, value: number])[] = [
  ['twenty|vingt|عشرون|عشرين|3chrin|3achrin', 20],
  ['thirty|trente|ثلاثون|ثلاثين|تلاتين|tlatin', 30],
  ['forty|quarante|اربعون|اربعين|rb3in', 40],
  ['fifty|cinquante|خمسون|خمسين|khmsin', 50],
]
const ones = lexicon(ONES.map((words, value) => [words, value] as const))
const tens = lexicon(TENS)
/** Moroccan shortens what it counts so: "rb3 lyali" are four nights. "Rb3 djaja" is a quarter of a chicken. */
const shortOnes = lexicon([
  ['tlt|تلت', 3],
  ['rb3|ربع', 4],
  ['khms', 5],
  ['stt', 6],
  ['sb3', 7],
  ['tmn|تمن', 8],
  ['ts3', 9],
  ['3chr', 10],
])
const plurals = oneOf(
  'd lyali|dyal lyali|lyali|layali|yam|iyam|ayam|ayyam|simanat|chhour|sa3at|sway3|dqayq|d9aye9|nas|d nas|dyal nas|d nnas|dyal nnas|byout|drari|' +
    'د الليالي|ديال الليالي|ليالي|ليال|ايام|يام|سيمانات|شهور|ساعات|سوايع|دقايق|ناس|د الناس|ديال الناس|بيوت|غرف|دراري',
)
const article = oneOf('a|an|un|une')
const and = oneOf('et|و|w|o')

export interface Count extends Hit<number> {
  /** "A" and "un" count, but may stand before anything. */
  isArticle: boolean
}

/** "Poulet au four" has no four in it. */
const beforeOven = oneOf('au|du|le|un|petit|ce')
const isOven = (words: readonly Word[], at: number) =>
  words[at]!.text === 'four' && beforeOven(words, at - 1) !== undefined

/** A number in digits or words. */
export function numberAt(words: readonly Word[], at: number): Count | undefined {
  const word = words[at]
  if (!word || word.isMark || isOven(words, at)) return undefined
  if (word.number !== undefined) {
    return {value: word.number, next: at + 1, pre: '', isArticle: false}
  }
  const ten = tens(words, at)
  if (ten) {
    const joined = and(words, ten.next)
    const one = ones(words, joined?.next ?? ten.next)
    const isWhole = one && one.value > 0 && one.value < 10 && (joined || !article(words, ten.next))
    return isWhole
      ? {value: ten.value + one.value, next: one.next, pre: ten.pre, isArticle: false}
      : {...ten, isArticle: false}
  }
  const short = shortOnes(words, at)
  const one = ones(words, at) ?? (short && plurals(words, short.next) ? short : undefined)
  if (!one) return undefined
  // "ثلاثة وعشرين" is three and twenty.
  const more = one.value > 0 && one.value < 10 ? tens(words, one.next) : undefined
  if (more?.pre.startsWith('و')) {
    return {value: one.value + more.value, next: more.next, pre: one.pre, isArticle: false}
  }
  return {...one, isArticle: article(words, at) !== undefined && one.next === at + 1}
}

/** With the letter that Arabic writes onto a number, which stands by itself before digits: "ل3". */
export const writtenOnto = (words: readonly Word[], at: number, letter: string) =>
  words[at]?.text === letter && words[at + 1]?.number !== undefined

const ordinals = lexicon([
  ['first|1st|premier|premiere|فاتح', 1],
  ['second|deuxieme', 2],
  ['third', 3],
  ['fourth', 4],
  ['fifth', 5],
  ['sixth', 6],
  ['seventh', 7],
  ['eighth', 8],
  ['ninth', 9],
  ['tenth', 10],
  ['eleventh', 11],
  ['twelfth', 12],
  ['thirteenth', 13],
  ['fourteenth', 14],
  ['fifteenth', 15],
  ['sixteenth', 16],
  ['seventeenth', 17],
  ['eighteenth', 18],
  ['nineteenth', 19],
  ['twentieth', 20],
  ['twenty first', 21],
  ['twenty second', 22],
  ['twenty third', 23],
  ['twenty fourth', 24],
  ['twenty fifth', 25],
  ['twenty sixth', 26],
  ['twenty seventh', 27],
  ['twenty eighth', 28],
  ['twenty ninth', 29],
  ['thirtieth', 30],
  ['thirty first', 31],
] as const)
/** "الخامس من يناير". Without a month it is that of anything. */
export const arabicOrdinals = lexicon([
  ['الاول', 1],
  ['الثاني', 2],
  ['الثالث', 3],
  ['الرابع', 4],
  ['الخامس', 5],
  ['السادس', 6],
  ['السابع', 7],
  ['الثامن', 8],
  ['التاسع', 9],
  ['العاشر', 10],
  ['الحادي عشر', 11],
  ['الثاني عشر', 12],
  ['الثالث عشر', 13],
  ['الرابع عشر', 14],
  ['الخامس عشر', 15],
  ['السادس عشر', 16],
  ['السابع عشر', 17],
  ['الثامن عشر', 18],
  ['التاسع عشر', 19],
] as const)
const suffix = oneOf('st|nd|rd|th|er|ere|e|eme|ieme')

/** A number in its order: "the 3rd", "le 1er". */
export function ordinalAt(words: readonly Word[], at: number): Hit<number> | undefined {
  const said = ordinals(words, at)
  if (said) return said
  const word = words[at]
  const end = words[at + 1]
  const isOrdinal = word?.number !== undefined && end?.isGlued && suffix(words, at + 1)
  return isOrdinal ? {value: word.number!, next: at + 2, pre: ''} : undefined
}
