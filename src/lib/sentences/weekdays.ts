import {numberAt} from './numbers'
import {type Hit, lexicon, oneOf, type Word} from './words'

export const weekdays = lexicon([
  ['sunday|sundy|dimanche|dimanch|dimenche|الاحد|الحد|لحد|l7ed|lhed|l7ad|lhad', 0],
  ['monday|mondy|lundi|lundy|الاثنين|الاتنين|التنين|الثنين|تنين|tnin|ltnin|letnin|ltnine', 1],
  [
    'tuesday|tuseday|teusday|tusday|tues|tue|mardi|mardy|الثلاثاء|الثلاثا|الثلاث|التلاتاء|التلاتا|التلات',
    2,
  ],
  [
    'wednesday|wensday|wednsday|wenesday|wendsday|weds|wed|mercredi|mercredy|mecredi|الاربعاء|الاربعا|الاربع|لاربع|لاربعا|larb3|larb3a|larba3|larbe3|l2arb3a',
    3,
  ],
  [
    'thursday|thirsday|thrusday|thurday|thurs|thur|thu|jeudi|jeudy|الخميس|khmis|lkhmis|khamis|lkhamis',
    4,
  ],
  [
    'friday|firday|fridy|fryday|fri|vendredi|vendrdi|vendredy|vandredi|venderdi|vendr|الجمعه|jem3a|jjem3a|jm3a|jjm3a|ljem3a|joumou3a|jomo3a',
    5,
  ],
  ['saturday|saterday|satuday|saturdy|samedi|samdi|samedy|السبت|sebt|ssebt|sbt|ssbt', 6],
])

/** Moroccan has no rule for how its days are written, from Sunday on: "7ed", "lhad"; "tlat", "tleta". */
const SPELLINGS = [
  /^(?:e?l)?[2a]*[7h]+[ae]*d+$|^(?:ال|ل)?ا?حد$/,
  /^(?:e?l)?[ei]?th?t*n+[aeiy]+n+e?$|^(?:ال|ل)?ا?[تث]+ن[اي]+ن$/,
  /^(?:e?l)?e?t+h?e?l+[ae]+t+h?[ae]*2?$|^(?:ال|ل)?[تث]+ل+ا?[تث](?:اء|[اه])?$/,
  /^(?:e?l)?[ae]*r+[aei]*b+[aei]*[3a][ae2]*$|^(?:ال|ل)?ا?ربع(?:اء|[اه])?$/,
  /^(?:e?l)?(?:kh|5|x)[ae]*m+[iy]+s+e?$|^(?:ال|ل)?خمي+س$/,
  /^(?:e?l)?d?j+[aeou]*m+[aeou]*[3ah][ah]*$|^(?:ال|ل)?جو?مع[اه]$/,
  /^(?:e?l|es)?s+[ae]*b+[ae]*t+e?$|^(?:ال|ل)?سبت$/,
]
const article = oneOf('l|el|al|le')
const dayBefore = oneOf('nhar|youm|yom|yawm|lilt|نهار|يوم|ليله')
const fromBefore = oneOf('mn|men|من|from|de|bin|ma bin|بين')
const toBetween = oneOf('l|tal|7ta|hta|7ta l|hta l|7tal|htal|الي|حتي|تال|حتي ل|ل|to|a|w|o|و')

export const spelledAt = (words: readonly Word[], at: number): Hit<number> | undefined => {
  const own = article(words, at)?.next ?? at
  // "7d" is broken in two, like "7 days".
  const [seven, d] = words.slice(own, own + 2)
  if (seven?.text === '7' && d?.text === 'd' && d.isGlued) return {value: 0, next: own + 2, pre: ''}
  const value = SPELLINGS.findIndex(spelling => spelling.test(words[own]?.text ?? ''))
  return value < 0 ? undefined : {value, next: own + 1, pre: ''}
}

/** Whether a word can be nothing else: "tlata" is also three, and "had" is "this". */
const isSure = (words: readonly Word[], at: number) =>
  weekdays(words, at) !== undefined ||
  (spelledAt(words, at) !== undefined && numberAt(words, at) === undefined)

/** "L 7ed" behind "mn jem3a": where the range began. Arabic writes its "to" onto the day. */
function startOfRange(words: readonly Word[], at: number, isOnto: boolean): number | undefined {
  return [at - 1, at - 2, at - 3].find(
    first =>
      fromBefore(words, first - 1) &&
      (isOnto ? first + 1 : toBetween(words, first + 1)?.next) === at &&
      spelledAt(words, first),
  )
}

/** Where the last day of a range stands that begins with the one before a word. */
function endOfRange(words: readonly Word[], next: number): number | undefined {
  const last = toBetween(words, next)?.next ?? (isWithTo(words[next]) ? next : undefined)
  return last !== undefined && spelledAt(words, last) ? last : undefined
}
const isWithTo = (word?: Word) => /^ل[^ا]|^لا?حد$/.test(word?.text ?? '')

/**
 * A weekday that only stands for one beside what tells of days: "nhar tlata" is a Tuesday, and so is "mn
 * tlat l khmis".
 */
export function weekdayBeside(words: readonly Word[], at: number): Hit<number> | undefined {
  if (dayBefore(words, at - 1)) return spelledAt(words, at)
  const isFirst = fromBefore(words, at - 1) !== undefined
  const isOnto = isWithTo(words[at])
  const isLast = isOnto || [1, 2].some(back => toBetween(words, at - back)?.next === at)
  const day = isFirst || isLast ? spelledAt(words, at) : undefined
  if (!day) return undefined
  const other = isFirst ? endOfRange(words, day.next) : startOfRange(words, at, isOnto)
  const isRange = other !== undefined && (isSure(words, at) || isSure(words, other))
  return isRange ? {...day, pre: isOnto && !isFirst ? 'ل' : ''} : undefined
}
