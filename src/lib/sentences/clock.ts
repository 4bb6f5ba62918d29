import {months} from './dates'
import {numberAt} from './numbers'
import type {Sentence} from './sentence'
import {type Hit, lexicon, oneOf, type Word} from './words'

/** "W rob3", "ql rb3": Moroccan spells a quarter as it likes. */
const quarters = (leads: string) =>
  leads
    .split('|')
    .flatMap(lead => ['rb3', 'rob3', 'robo3', 'rbe3', 'rbo3'].map(quarter => `${lead} ${quarter}`))
    .join('|')

const units = lexicon([
  ['min|mn|minute|دقيقه|دقايق|دقائق|دقيقة|dqiqa|d9i9a|dqayq|d9aye9|dkika', 1],
  ['h|hr|hour|heure|ساعه|ساعات|sa3a|saa|sa3at|sway3|سوايع', 60],
])
const lengths = lexicon([
  [
    '1/4 d heure|1/4 heure|1/4 h|a quarter of an hour|quarter of an hour|un quart d heure|quart d heure|ربع ساعه|rb3 sa3a|rob3 sa3a|robo3 sa3a',
    15,
  ],
  [
    '1/2 heure|1/2 h|1/2 hour|half an hour|half hour|a half hour|half an hr|half hr|1/2 hr|1 demi heure|demi h|une demi heure|demi heure|نصف ساعه|نص ساعه|noss sa3a|nass sa3a|ns sa3a|nss sa3a|ness sa3a',
    30,
  ],
  ['three quarters of an hour|trois quarts d heure', 45],
  [
    'a couple of hours|a couple hours|couple of hours|couple hours|ساعتين|ساعتان|sa3tin|sa3tayn',
    120,
  ],
])
const after = oneOf(
  'in|within|dans|d ici|apres|في|بعد|خلال|من هنا|من هنا ل|من دابا|f|ف|mn hna l|men hna l|mn hna|men hna|mn daba|men daba|mor|moura|من بعد|mn b3d|ba3d|b3d',
)

/** "Après 18h" is when it is six, and "d'ici 2h" within two hours. */
const byClock = oneOf('apres|d ici')
const LONGEST_WITHIN = 6
/** "F 20h" is at eight in the evening, and "f 3 swaye3" in three hours. */
const atOrIn = oneOf('f|ف|في')
const ofMany = oneOf('d|dyal|د|ديال')

/** "In about 10 minutes", "dans une petite heure". */
export const about = oneOf(
  'about|around|like|just|maybe|roughly|approximately|less than|environ|genre|a peu pres|peut etre|a peine|moins de|moins d|juste|حوالي|تقريبا|شي|chi|taqriban|ta9riban',
)
const inShort = oneOf('in|dans')
const small = oneOf('petite|petites|bonne|bonnes|good|short|little')

const fromNow = oneOf('from now|from right now')
const moroccanHour = oneOf('sa3a|saa')

/** Parts of an hour behind it: "8h et demie", "7 o noss", "الثامنة إلا ربعا". */
const parts = lexicon([
  [
    'et demie|et demi|and a half|والنصف|ونصف|ونص|و نص|و نصف|o noss|w noss|o nass|w nass|ou noss|wnoss|onoss|o ns|w ns|o nss|w nss|ou nss|o nes|w nes|w ness|o nos|w nos',
    30,
  ],
  [`et quart|et le quart|and a quarter|والربع|وربع|و ربع|${quarters('o|w|ou')}`, 15],
  [
    `moins le quart|moins quart|moins un quart|الا ربع|الا ربعا|الا الربع|قل ربع|لا ربع|lla rob|${quarters('ql|qel|9el|lla|ila')}`,
    -15,
  ],
  ['وثلث|والثلث|و ثلث|o tulut', 20],
  ['الا ثلث|الا ثلثا', -20],
])
const lessMinutes = oneOf('moins|الا|قل|ql|qel|lla|9el')
const moreMinutes = oneOf('et|و|o|w')
/** Parts of an hour before it: "half past seven", "quarter to 8", "half seven". */
const partsBefore = lexicon([
  ['half past|half after|half', 30],
  ['quarter past|a quarter past|quarter after|a quarter after', 15],
  ['quarter to|a quarter to|quarter of|quarter before|a quarter before', -15],
])
const past = oneOf('past|after')
const to = oneOf('to|before')

const named = lexicon([
  [
    'noon|midday|mid day|midi|ce midi|الظهر|عند الظهر|وقت الظهر|ظهرا|منتصف النهار|dhor|ddhor|dhour',
    12,
  ],
  ['midnight|minuit|منتصف الليل|نصف الليل|نص الليل|noss lil|ns lil', 24],
])
/** The hours as Arabic counts them: "السابعة". */
const arabicHours = lexicon([
  ['الواحده|الوحده|lwahda|lwe7da|lwa7da', 1],
  ['الثانيه|الجوج|ljouj|jjouj', 2],
  ['الثالثه|الثلاثه|التلاته|ttlata', 3],
  ['الرابعه|الربعه|rrb3a|rrab3a', 4],
  ['الخامسه|الخمسه|lkhmsa|lkhamsa', 5],
  ['السادسه|السته|stta|ssetta', 6],
  ['السابعه|السبعه|ssb3a', 7],
  ['الثامنه|الثمانيه|التمنيه|ttmnya', 8],
  ['التاسعه|التسعه|التسعود|tts3oud|tts3a', 9],
  ['العاشره|العشره|l3achra|l3chra|l3echra|l3echera', 10],
  ['الحاديه عشره|الحداش|lhdach', 11],
  ['الثانيه عشره|الطناش|ttnach', 12],
])

export const inThe = oneOf('في|علي|عند|f')
export const forThe = oneOf('for|pour|ل|l')
export const at = oneOf(
  'at|a|round|3la|around|about|by|before|no later than|not later than|avant|pas plus tard que|au plus tard a|au plus tard|d ici|قبل|قبل الساعه|9bel|qbel|حوالي|vers|a partir de|from|الساعه|علي الساعه|في الساعه|مع|مع الساعه|علي|f|ف|m3a|ma3a|mea|m3a l|ma3a l|مع ل|m3a sa3a|sa3a|f sa3a|@|~|عند|عند الساعه',
)
const clock = oneOf('h|heure|o clock|oclock|sharp|pile|ish')
const halves = lexicon([
  ['am|a . m .|a . m', 'am'],
  ['pm|p . m .|p . m', 'pm'],
] as const)

export type Part = 'morning' | 'noon' | 'afternoon' | 'evening' | 'night'
/** A part of the day, wherever it is said: "tomorrow afternoon at 3". */
export const partsOfDay = lexicon<Part>([
  [
    'morning|in the morning|early morning|early in the morning|late morning|first thing|first thing in the morning|matin|du matin|le matin|du mat|matinee|dans la matinee|en fin de matinee|tot le matin|a la premiere heure|صباح|صباحا|الصباح|ديال الصباح|د الصباح|في الصباح|صبح|الصبح|sbah|d sbah|f sbah|ssbah|dyal sbah|fsbah|sba7|d sba7|f sba7|dyal sba7|fsba7|فجرا|د الفجر|ديال الفجر|d lfjer|d lfjr|d lfajr|dyal lfjer|dyal lfjr',
    'morning',
  ],
  ['lunchtime|lunch time|at lunchtime|at lunch time|a l heure du dejeuner|pause dejeuner', 'noon'],
  [
    'afternoon|in the afternoon|early afternoon|late afternoon|apres midi|de l apres midi|l apres midi|dans l apres midi|en fin d apres midi|en debut d apres midi|aprem|بعد الظهر|بعد الزوال|بعد الظهيره|العصر',
    'afternoon',
  ],
  [
    'evening|in the evening|early evening|late evening|soir|du soir|soiree|dans la soiree|en debut de soiree|en fin de soiree|مساء|المساء|مساءا|العشيه|عشيه|ديال العشيه|د العشيه|l3chiya|d l3chiya|f l3chiya|3chiya|dyal l3chiya|la3chiya',
    'evening',
  ],
  [
    'tonight|this evening|night|at night|ce soir|nuit|الليله|ليلا|الليل|ليل|بالليل|في الليل|ديال الليل|هذا المساء|llil|blil|b lil|d lil|dlil|f lil|lila|llila|had lila',
    'night',
  ],
])
const nights = oneOf('night|nuit')
const greeting = oneOf('good|الخير|النور|lkhir|nour|happy|bon|bonne')
const isOver = oneOf('yesterday|last|hier|البارح|امس|lbar7|lbareh|lbare7')

export function partOfDay({words}: Sentence): Part | undefined {
  const found: Part[] = []
  words.forEach((_, index) => {
    const part = partsOfDay(words, index)
    const isGreeting = part && (greeting(words, index - 1) ?? greeting(words, part.next))
    const isCounted = nights(words, index) && numberAt(words, index - 1)
    if (part && !isGreeting && !isCounted && !isOver(words, index - 1)) found.push(part.value)
  })
  // "Tonight at 2 in the morning" is in the morning.
  return found.find(part => part === 'morning') ?? found.find(part => part === 'night') ?? found[0]
}

export const things = oneOf(
  'rue|avenue|av|bd|boulevard|street|road|impasse|derb|zan9a|hay|زنقه|شارع|درب|حي|km|dh|dhs|mad|euro|eur|€|$|%|درهم|place|star|etoile|way|person|personne|people|pers',
)
/** "In half an hour", "dans 1h30", "بعد ٣٠ دقيقة": in minutes. */
export function waitAt(words: readonly Word[], from: number): Hit<number> | undefined {
  const lead = after(words, from)
  const first = lead?.next ?? from
  const start = (lead && about(words, first)?.next) ?? first
  const article = lead && numberAt(words, start)?.isArticle ? start + 1 : start
  const length = lengths(words, start) ?? lengths(words, small(words, article)?.next ?? start)
  if (length) return lead && length
  const count = numberAt(words, start)
  // "Two and a half hours".
  const half =
    count && parts(words, count.next)?.value === 30 ? parts(words, count.next) : undefined
  const noun = half?.next ?? count?.next ?? start
  // "In 10" at the end.
  const isShort =
    count && (words[noun]?.isMark ?? true) && count.value % 5 === 0 && inShort(words, from)
  if (isShort && count.value > 0) return {...count, next: noun}
  const ofNoun = count && ofMany(words, noun)
  const unitAt =
    small(words, noun)?.next ?? (ofNoun && units(words, ofNoun.next) ? ofNoun.next : noun)
  const unit = units(words, unitAt)
  // "Dans l'heure", and Arabic without a number: "بعد ساعة".
  const isOne = !count && unit !== undefined && isOneHour(words, start)
  const now = unit && fromNow(words, unit.next)
  if (!unit || !(lead ?? now) || !(count || isOne)) return undefined
  if (words[unitAt]!.text === 'h' && atOrIn(words, from)) return undefined
  const isHour = unit.value === 60 && count?.isArticle === false && byClock(words, from)
  if (isHour && (words[from]!.text === 'apres' || count.value > LONGEST_WITHIN)) return undefined
  const minutes = ((count?.value ?? 1) + (half ? 0.5 : 0)) * unit.value
  if (unit.value === 1 || now) return {...unit, value: minutes, next: now?.next ?? unit.next}
  const more = parts(words, unit.next)
  if (more && more.value > 0) return {...more, value: minutes + more.value}
  const rest = numberAt(words, unit.next)
  const behind = rest && units(words, rest.next)
  // "Dans une heure trente".
  const isRest =
    rest &&
    !rest.isArticle &&
    (words[unit.next]!.isGlued ||
      behind?.value === 1 ||
      (rest.value >= 10 && rest.value < 60 && rest.value % 5 === 0 && !things(words, rest.next)))
  return isRest
    ? {value: minutes + rest.value, next: behind?.next ?? rest.next, pre: ''}
    : {...unit, value: minutes}
}

/** "بعد ساعة", "mn daba sa3a": but "f sa3a 8" is at eight. */
function isOneHour(words: readonly Word[], at: number) {
  const {text} = words[at]!
  if (numberAt(words, at + 1)) return false
  return text >= '\u0600' ? !text.startsWith('ال') : moroccanHour(words, at) !== undefined
}

export interface Clock {
  hour: number
  minutes: number
  /** "8h" and "08:00" are of a clock with 24 hours; only the first is said in the afternoon, too. */
  half?: 'am' | 'pm' | 'h' | '24'
  next: number
  /** A number alone is no time. */
  isSure: boolean
}

/** The hour of a clock, without what leads to it. */
export function clockAt(words: readonly Word[], from: number): Clock | undefined {
  const before = partsBefore(words, from)
  if (before) {
    const hour = numberAt(words, before.next)
    if (hour && !hour.isArticle)
      return halfOf(words, shifted(hour.value, before.value, hour.next, true))
  }
  const special = named(words, from)
  if (special) {
    const more = parts(words, special.next)
    return {
      hour: special.value,
      minutes: more?.value ?? 0,
      half: 'h',
      next: more?.next ?? special.next,
      isSure: true,
    }
  }
  // "في السابعة" is an hour, and "الدرجة الثانية" is none.
  const arabic = arabicHours(words, from)
  const isHour = arabic !== undefined && (arabic.pre !== '' || inThe(words, from - 1) !== undefined)
  const hour = arabic ?? numberAt(words, from)
  if (!hour || ('isArticle' in hour && hour.isArticle && !clock(words, hour.next))) return undefined
  // "Ten past seven", "20 to 8".
  const unit = units(words, hour.next)?.value === 1 ? hour.next + 1 : hour.next
  const side = past(words, unit) ?? to(words, unit)
  const other = side && !arabic ? numberAt(words, side.next) : undefined
  if (
    other &&
    !other.isArticle &&
    hour.value < 60 &&
    other.value <= 12 &&
    other.value > 0 &&
    hour.value % 5 === 0
  ) {
    const minutes = past(words, unit) ? hour.value : -hour.value
    return halfOf(words, shifted(other.value, minutes, other.next, false))
  }
  const found = halfOf(words, minutesOf(words, hour.value, hour.next, isHour))
  const isWhole = /^0[0-9]$/.test(words[from]!.text) && (found.half ?? 'h') === 'h'
  return isWhole ? {...found, half: '24'} : found
}

const shifted = (hour: number, minutes: number, next: number, isSure: boolean): Clock =>
  minutes < 0
    ? {hour: hour - 1 || 12, minutes: 60 + minutes, next, isSure}
    : {hour, minutes, next, isSure}

/** Whether a number before a word counts something, or is a date: "at 8 20 people". */
const isCounted = (words: readonly Word[], at: number) =>
  [units, things, months, clock].some(one => one(words, at) !== undefined) ||
  words[at]?.number !== undefined ||
  words[at]?.isGlued === true

/** The minutes behind an hour: 8:30, 8h30, 7.30, "8 heures et quart", "8 moins 10". */
function minutesOf(words: readonly Word[], hour: number, next: number, isArabic: boolean): Clock {
  const mark = words[next]
  const minutes = words[next + 1]
  const isTwo = minutes?.number !== undefined && minutes.to - minutes.from === 2
  if (mark?.isGlued && minutes?.isGlued && isTwo && [':', '.', 'h'].includes(mark.text)) {
    // "18.30" can be no date, and money is taken out already.
    const isDate = minutes.number! <= 12 || minutes.number! % 5 !== 0
    const isSure = mark.text !== '.' || !(isDate || things(words, next + 2))
    return {hour, minutes: minutes.number!, next: next + 2, isSure}
  }
  // A dictation writes "7 45".
  const isApart = mark?.number !== undefined && mark.to - mark.from === 2 && mark.number % 5 === 0
  if (isApart && mark.number! < 60 && hour < 24 && !isCounted(words, next + 1))
    return {hour, minutes: mark.number!, next: next + 1, isSure: false}
  const hours = clock(words, next)
  const start = hours?.next ?? next
  const more = parts(words, start)
  if (more) return {...shifted(hour, more.value, more.next, true)}
  const half = hours && words[next]!.text.startsWith('h') ? {half: 'h' as const} : {}
  const less = lessMinutes(words, start)
  const plus = moreMinutes(words, start)
  const rest = numberAt(words, less?.next ?? plus?.next ?? start)
  const isRest =
    rest && !rest.isArticle && rest.value > 0 && rest.value < 60 && rest.value % 5 === 0
  // "Eight thirty".
  const isSpoken =
    rest &&
    rest.value > 9 &&
    words[next]?.number === undefined &&
    words[next - 1]?.number === undefined
  const isWritten =
    isSpoken ||
    rest?.pre === 'و' ||
    less ||
    (plus && isArabic) ||
    (hours &&
      (words[start]?.number !== undefined ||
        (rest && !plus && rest.value > 9 && !things(words, rest.next))))
  if (isRest && isWritten) {
    return {...shifted(hour, less ? -rest.value : rest.value, rest.next, true), ...(!less && half)}
  }
  return {hour, minutes: 0, next: start, isSure: isArabic || hours !== undefined, ...half}
}

function halfOf(words: readonly Word[], found: Clock): Clock {
  const start = clock(words, found.next)?.next ?? found.next
  const half = halves(words, start)
  if (half) return {...found, half: half.value, next: half.next, isSure: true}
  // "2 nights" are no hour.
  return partsOfDay(words, start) && !nights(words, start) ? {...found, isSure: true} : found
}

/** Whether the time is one of the clock. */
export const isClock = ({hour, minutes}: Clock) => hour <= 24 && minutes < 60
