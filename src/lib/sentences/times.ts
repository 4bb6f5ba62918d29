import {MINUTE} from '@/base/time'
import {dateFromKey, localDateKey} from '@/lib/days'
import {away, months} from './dates'
import {dayFollows, dayIn, daysIn, isWeekdaySaid} from './days'
import {denialBefore} from './denied'
import {numberAt} from './numbers'
import {type Heard, isFree, type Sentence, type Stretch, take} from './sentence'
import {takeUnclear} from './unclear-times'
import {type Hit, lexicon, oneOf, type Word} from './words'

/** As soon as possible, or an instant in UTC. */
export type SaidTime =
  | {now: true; iso?: undefined; isGuess?: undefined}
  /** The day was said and the hour was not. */
  | {iso: string; now?: undefined; isGuess?: boolean}

/** What has just passed is still meant. */
const GRACE = 5 * MINUTE
const LONGEST_WAIT = 7 * 24 * 60

const soon = oneOf(
  'right now|now|asap|as soon as possible|immediately|right away|straight away|maintenant|tout de suite|des que possible|immediatement|de suite|الان|دابا|توا|حالا|فورا|دابا نيت|daba|dba|دغيا|بسرعه|dghya|deghya|quickly|vite|daba nit|drouk',
)

const units = lexicon([
  ['min|mn|minute|دقيقه|دقايق|دقائق|دقيقة|dqiqa|d9i9a|dqayq|d9aye9|dkika', 1],
  ['h|hr|hour|heure|ساعه|ساعات|sa3a|saa|sa3at|sway3', 60],
])
const lengths = lexicon([
  [
    '1/4 d heure|1/4 heure|1/4 h|a quarter of an hour|quarter of an hour|un quart d heure|quart d heure|ربع ساعه|rb3 sa3a|robo3 sa3a',
    15,
  ],
  [
    '1/2 heure|1/2 h|1/2 hour|half an hour|half hour|a half hour|une demi heure|demi heure|نصف ساعه|نص ساعه|noss sa3a|nass sa3a|ns sa3a',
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

const fromNow = oneOf('from now|from right now')
const moroccanHour = oneOf('sa3a|saa')

/** Parts of an hour behind it: "8h et demie", "7 o noss", "الثامنة إلا ربعا". */
const parts = lexicon([
  [
    'et demie|et demi|and a half|والنصف|ونصف|ونص|و نص|و نصف|o noss|w noss|o nass|w nass|ou noss|wnoss|onoss|o ns|w ns|o nss|w nss|ou nss|o nes|w nes|w ness|o nos|w nos',
    30,
  ],
  [
    'et quart|et le quart|and a quarter|والربع|وربع|و ربع|o rb3|w rb3|w rbe3|w rbo3|o rbe3|ou rb3|o rob3',
    15,
  ],
  [
    'moins le quart|moins quart|moins un quart|الا ربع|الا ربعا|الا الربع|قل ربع|لا ربع|ql rb3|qel rb3|lla rob|lla rb3|9el rb3|ila rb3',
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

const inThe = oneOf('في|علي|f')
const forThe = oneOf('for|pour|ل|l')
const at = oneOf(
  'at|a|around|about|by|before|no later than|not later than|avant|pas plus tard que|au plus tard a|d ici|قبل|حوالي|vers|a partir de|from|الساعه|علي الساعه|في الساعه|مع|مع الساعه|علي|f|ف|m3a|ma3a|mea|m3a sa3a|sa3a|f sa3a|@|~',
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
    'morning|in the morning|early morning|early in the morning|late morning|first thing|first thing in the morning|matin|du matin|le matin|du mat|matinee|dans la matinee|en fin de matinee|tot le matin|a la premiere heure|صباح|صباحا|الصباح|ديال الصباح|د الصباح|في الصباح|صبح|الصبح|sbah|d sbah|f sbah|ssbah|dyal sbah|fsbah',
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
    'tonight|this evening|night|at night|ce soir|nuit|الليله|ليلا|الليل|ليل|بالليل|في الليل|ديال الليل|هذا المساء|llil|blil|b lil|d lil|f lil|llila|had lila',
    'night',
  ],
])
const nights = oneOf('night|nuit')
const greeting = oneOf('good|الخير|النور|happy|bon|bonne')
/** While only a part of the day is known. */
const HOURS: Record<Part, number> = {morning: 9, noon: 13, afternoon: 15, evening: 20, night: 20}
/** Of the day, and of the evening. */
const FIRST_HOUR = 5
const FIRST_OF_LUNCH = 9

function partOfDay({words}: Sentence): Part | undefined {
  const found: Part[] = []
  words.forEach((_, index) => {
    const part = partsOfDay(words, index)
    const isGreeting = part && (greeting(words, index - 1) ?? greeting(words, part.next))
    const isCounted = nights(words, index) && numberAt(words, index - 1)
    if (part && !isGreeting && !isCounted) found.push(part.value)
  })
  // "Tonight at 2 in the morning" is in the morning.
  return found.find(part => part === 'morning') ?? found.find(part => part === 'night') ?? found[0]
}

/** "In half an hour", "dans 1h30", "بعد ٣٠ دقيقة": in minutes. */
function waitAt(words: readonly Word[], from: number): Hit<number> | undefined {
  const lead = after(words, from)
  const start = lead?.next ?? from
  const length = lengths(words, start)
  if (length) return lead && length
  const count = numberAt(words, start)
  // "Two and a half hours".
  const half = count && parts(words, count.next)?.value === 30 ? parts(words, count.next) : undefined
  const unit = units(words, half?.next ?? count?.next ?? start)
  // "Dans l'heure", and Arabic without a number: "بعد ساعة".
  const isOne = !count && unit !== undefined && isOneHour(words, start)
  const now = unit && fromNow(words, unit.next)
  if (!unit || !(lead ?? now) || !(count || isOne)) return undefined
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

interface Clock {
  hour: number
  minutes: number
  half?: 'am' | 'pm' | 'h'
  next: number
  /** A number alone is no time. */
  isSure: boolean
}

/** The hour of a clock, without what leads to it. */
function clockAt(words: readonly Word[], from: number): Clock | undefined {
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
  return halfOf(words, minutesOf(words, hour.value, hour.next, isHour))
}

const shifted = (hour: number, minutes: number, next: number, isSure: boolean): Clock =>
  minutes < 0
    ? {hour: hour - 1 || 12, minutes: 60 + minutes, next, isSure}
    : {hour, minutes, next, isSure}

/** The minutes behind an hour: 8:30, 8h30, 7.30, "8 heures et quart", "8 moins 10". */
function minutesOf(words: readonly Word[], hour: number, next: number, isArabic: boolean): Clock {
  const mark = words[next]
  const minutes = words[next + 1]
  const isTwo = minutes?.number !== undefined && minutes.to - minutes.from === 2
  if (mark?.isGlued && minutes?.isGlued && isTwo && [':', '.', 'h'].includes(mark.text)) {
    const isSure = mark.text !== '.'
    return {hour, minutes: minutes.number!, next: next + 2, isSure}
  }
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
    (hours && words[start]?.number !== undefined)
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
const isClock = ({hour, minutes}: Clock) => hour <= 24 && minutes < 60

/** What leaves at its own hour: "my flight is at 9", "le train de 8h". Who rides there leaves earlier. */
const journey = oneOf(
  'flight|plane|train|bus|ferry|vol|avion|bateau|طائره|طياره|قطار|تران|حافله|باخره|tayara|tyara|tiyara|tran',
)
const leaving = oneOf(
  'is|s|leaves|leaving|departs|departing|goes|takes off|est|part|decolle|de|d|of|تقلع|تغادر|ينطلق|كيمشي|كتمشي',
)
/** "The train station", "la gare du train". */
const station = oneOf('station|stop|terminal|gare|arret|محطه|مطار|lgare')
/** Whoever is fetched there has arrived by then. */
const arrivals = oneOf(
  'airport|station|gare|aeroport|terminal|lmatar|matar|lgare|lmahatta|mahatta|مطار|محطه',
)
const comingFrom = oneOf('from|depuis|de|d|من|mn|men')
/** A name can stand before the place there: "from Fes airport". */
const isNameBefore = oneOf('from|depuis')
const fetching = oneOf(
  'pick|picked|pickup|collect|fetch|meet|chercher|recuperer|استقبل|استقبلني|استقبلنا|استقبلوني|خذني|خذنا|خذوني',
)
const there = oneOf('at|from|in|a|في|ف|من|f|mn|men')
/** "From home to the airport". */
const toward = oneOf('to|towards|into|a|au|aux|vers|pour|direction|الي|l|tal')
/** Behind these the place is another one. */
const breaks = oneOf('for|at|and|et')
const article = oneOf('the|la|le|l')
const MOST_BETWEEN = 4

/** Whether a place is an airport or a station. */
function isArrivalAt(words: readonly Word[], at: number, mayHaveName: boolean) {
  const first = article(words, at)?.next ?? at
  const last = mayHaveName ? first + MOST_BETWEEN : first + 1
  for (let index = first; index < last && words[index]; index++) {
    if (arrivals(words, index)?.pre === '') return true
    const isOther = toward(words, index) ?? breaks(words, index)
    if (isOther || words[index]!.isMark || words[index]!.number !== undefined) break
  }
  return false
}

/** "To the airport", "للمطار". */
const leadsToArrival = (words: readonly Word[]) =>
  words.some((_, index) => {
    const lead = toward(words, index)
    const isThere = lead?.pre === '' && isArrivalAt(words, lead.next, false)
    return isThere || arrivals(words, index)?.pre.endsWith('ل')
  })

/** "From the airport", "pick my mother up at Fes airport", "venez me chercher à la gare". */
function hasArrived(words: readonly Word[]) {
  return words.some((_, index) => {
    const from = comingFrom(words, index)
    if (from?.pre === '' && isArrivalAt(words, from.next, isNameBefore(words, index) !== undefined))
      // From the station to the airport, a flight may as well be still to come.
      return !leadsToArrival(words)
    if (!fetching(words, index)) return false
    for (let at = index + 1; at <= index + MOST_BETWEEN + 1 && words[at]; at++) {
      if (words[at]!.isMark) return false
      const place = there(words, at)
      // "Pick me up at 6 at the station".
      if (place && !clockAt(words, place.next)) return isArrivalAt(words, place.next, true)
    }
    return false
  })
}

/** "The 9am train", and not "at 9 the train leaves". */
const ofIt = oneOf('the|my|our|this|le|mon|notre|ce')
/** "To the ferry at 3pm" is when to be taken there. */
const toIt = oneOf('to|to the|au|الي')

/** Whether a flight or a train has its own hour behind it: "flight at 9am", "vol 8h". */
function isHourBehind(words: readonly Word[], from: number) {
  let next = from
  while (leadsToHour(words, next)) next++
  const hour = clockAt(words, next)
  return hour !== undefined && (hour.isSure || next > from)
}

const leadsToHour = (words: readonly Word[], index: number) =>
  [at, inThe, leaving].some(lead => lead(words, index)) || dayFollows(words, index)

/** Whether a time is that of a flight or a train. */
function isOfJourney({words}: Sentence, from: number, next: number) {
  if (hasArrived(words)) return false
  const behind = journey(words, next)
  if (behind && !station(words, next + 1)) {
    if (ofIt(words, from - 1)) return true
    // "A 9am flight" has an article.
    const isLed = [from - 1, from].some(index => at(words, index) && words[index]!.text !== 'a')
    return !isLed && !isHourBehind(words, behind.next)
  }
  let before = from - 1
  while (before > 0 && leadsToHour(words, before)) before--
  const place = leaving(words, before - 1) ? before - 2 : before - 1
  const ride = journey(words, before)
  if (!ride || station(words, place)) return false
  const isThere =
    ride.pre.endsWith('ل') || [1, 2].some(back => toIt(words, before - back)?.next === before)
  return !isThere || leaving(words, before + 1) !== undefined
}

/** "At 6, my flight is at 9am": both are in the morning. The flight's own hour is no part of a place. */
function beforeJourney(sentence: Sentence, clock: Clock): Clock {
  const {words} = sentence
  const halves = words.flatMap((_, index) => {
    const leaves = clockAt(words, index)
    const isHour = leaves && (leaves.isSure || at(words, index - 1) !== undefined)
    if (!isHour || !isFree(sentence, index, leaves.next)) return []
    if (!isOfJourney(sentence, index, leaves.next)) return []
    take(sentence, index, leaves.next)
    return leaves.hour > clock.hour && leaves.half ? leaves.half : []
  })
  return halves.length && !clock.half ? {...clock, half: halves[0]} : clock
}

const between = oneOf('between|entre|بين|ما بين|مابين|bin|ma bin|mabin|bayn')
const and = oneOf('and|et|و|o|w|ou|&')

const since = oneOf('from|de|من|mn|men')
const until = oneOf('to|till|until|a|الي|حتي|ل|l|7ta l')

/** "Between 7 and 8" is at seven, and so is "from 7 to 8". The second hour tells the half of the day of both. */
function betweenAt(words: readonly Word[], from: number): Clock | undefined {
  const range = since(words, from)
  const lead = range ?? between(words, from)
  const first = lead && clockAt(words, lead.next)
  if (!first) return undefined
  const isOnto = words[first.next]?.text.startsWith('و')
  const joined = (range ? until : and)(words, first.next)?.next
  const join = joined ?? (isOnto && !range ? first.next : undefined)
  const last = join === undefined ? undefined : clockAt(words, join)
  // "Between 7 and 9 January" are days.
  if (!last || months(words, last.next)) return undefined
  const half = first.half ?? (first.hour < last.hour ? last.half : undefined)
  return {...first, half, next: last.next, isSure: first.isSure || last.isSure}
}

interface SaidClock {
  at?: Stretch
  clock?: Clock
  /** In so many minutes. */
  wait?: number
  isOpen: boolean
}

/**
 * What a sentence says of the clock, taken out of it. `isSure` leaves what can be something else beside a
 * stay: "à 3" are three people.
 */
export function clockIn(sentence: Sentence, isSure = false): SaidClock {
  const {words} = sentence
  let isOpen = false
  for (let from = 0; from < words.length; from++) {
    if (!isFree(sentence, from)) continue
    const wait = waitAt(words, from)
    if (wait && isFree(sentence, from, wait.next)) {
      const at = take(sentence, from, wait.next)
      return wait.value > LONGEST_WAIT ? {isOpen: true} : {at, wait: wait.value, isOpen: false}
    }
    // "After noon" is no noon.
    const part = partsOfDay(words, from)
    if (part && part.next > from + 1) {
      from = part.next - 1
      continue
    }
    const lead = at(words, from)
    const led = lead && clockAt(words, lead.next)
    const range = betweenAt(words, from)
    const clock =
      range ?? (led && (led.isSure || isLed(sentence, from, led)) ? led : clockAt(words, from))
    if (!clock || !isFree(sentence, from, clock.next)) continue
    if (clock !== led && clock !== range && !clock.isSure) continue
    if (isSure && !clock.isSure) continue
    const start = inThe(words, from - 1) && isFree(sentence, from - 1) ? from - 1 : from
    const denied = denialBefore(words, start)
    const isMeant = denied === undefined && !isOfJourney(sentence, from, clock.next)
    if (isClock(clock) && isMeant) {
      const at = take(sentence, start, clock.next)
      return {at, clock: beforeJourney(sentence, clock), isOpen: false}
    }
    // Neither "not at 7" nor "at 25:00" is a part of a place.
    take(sentence, denied ?? start, clock.next)
    isOpen = true
  }
  // "Tomorrow 8": a number beside a day.
  for (let from = 0; !isSure && !isOpen && from < words.length; from++) {
    const clock =
      isFree(sentence, from) && !words[from - 1]?.isGlued ? clockAt(words, from) : undefined
    if (!clock || !isClock(clock) || !isFree(sentence, from, clock.next)) continue
    const before = words[from - 1]?.text === ',' ? from - 2 : from - 1
    const isEnd =
      clock.next >= words.length || words[clock.next]!.isMark || goesOn(words, clock.next)
    if ((away(words, before) && isEnd) || away(words, clock.next))
      return {at: take(sentence, from, clock.next), clock, isOpen: false}
  }
  return {isOpen}
}

const things = oneOf(
  'rue|avenue|av|bd|boulevard|street|road|impasse|derb|zan9a|hay|زنقه|شارع|درب|حي|km|dh|dhs|mad|euro|eur|€|$|%|درهم|place|star|etoile|way|person|personne|people|pers',
)
const goesOn = oneOf('pour|to|vers|from|de|du|for|please|svp|stp|merci|ce|le|الي|ل|l|mn|من')

/** An hour with what leads to it, and where its own words begin. */
export function hourAt(sentence: Sentence, from: number): {own: number; next: number} | undefined {
  const {words} = sentence
  const lead = at(words, from)
  const led = lead && clockAt(words, lead.next)
  if (led && isClock(led) && (led.isSure || isLed(sentence, from, led)))
    return {own: lead.next, next: led.next}
  // "في الثامنة", "pour 20h".
  const own = !lead && (inThe(words, from) ?? forThe(words, from)) ? from + 1 : from
  const clock = clockAt(words, own)
  return clock?.isSure && isClock(clock) ? {own, next: clock.next} : undefined
}

/** "At 7". The French "à" without its accent is an English article, too. */
function isLed(sentence: Sentence, from: number, {next}: Clock) {
  const {words} = sentence
  if (things(words, next)) return false
  const isArticle = words[from]!.text === 'a'
  const isEnd = next >= words.length || words[next]!.isMark || !isFree(sentence, next)
  return !isArticle || isEnd || goesOn(words, next) !== undefined || dayFollows(words, next)
}

/** The time of which a sentence speaks, taken out of it. It is open when one was said that there isn't. */
export function readTime(
  sentence: Sentence,
  now: Date,
  usual?: Part,
): {at?: Heard<SaidTime>; isOpen: boolean} {
  const {words} = sentence
  const {at: stretch, clock, wait, isOpen} = clockIn(sentence)
  const isUnclear = takeUnclear(sentence).length > 0
  if (wait !== undefined) {
    const iso = new Date(+now + wait * MINUTE).toISOString()
    return {at: {value: {iso}, at: [stretch!]}, isOpen: false}
  }
  const soonAt = clock ? -1 : words.findIndex((_, index) => soon(words, index))
  if (soonAt >= 0) {
    const at = take(sentence, soonAt, soon(words, soonAt)!.next)
    return {at: {value: {now: true}, at: [at]}, isOpen: false}
  }
  const part = partOfDay(sentence)
  const days = daysIn(sentence, now)
  const day = dayIn(days, now)
  const at = [...(stretch ? [stretch] : []), ...days.at, ...takeParts(sentence)]
  // An hour says nothing of a day that was said, and that nobody understands.
  const isUnread = !day && (days.isOpen || days.mentions.length > 0)
  if (isUnread || days.isWrong) return {isOpen: true}
  if (clock) {
    const time = instantOf(clock, day, part ?? usual, now)
    // The hour of the day that was said is over.
    const isOver =
      day !== undefined && part !== 'night' && clock.hour < 24 && localDateKey(time) !== day
    if (isOver && !isWeekdaySaid(days)) return {isOpen: true}
    if (isOver) time.setDate(time.getDate() + 6)
    return {at: {value: {iso: time.toISOString()}, at}, isOpen: false}
  }
  if (isOpen || days.isOpen || (isUnclear && !part)) return {isOpen: true}
  if (!day && !part) return {isOpen: false}
  return {
    at: {value: {iso: guessOf(day, part ?? usual, now).toISOString(), isGuess: true}, at},
    isOpen: false,
  }
}

/** What is left of the parts of the day belongs to no place: "to the station tomorrow morning". */
export function takeParts(sentence: Sentence) {
  return sentence.words.flatMap((_, index) => {
    const part = partsOfDay(sentence.words, index)
    return part && isFree(sentence, index, part.next) ? [take(sentence, index, part.next)] : []
  })
}

/** An hour for a day of which nobody has said one. */
function guessOf(day: string | undefined, part: Part | undefined, now: Date) {
  const time = day && day > localDateKey(now) ? dateFromKey(day) : new Date(now)
  time.setHours(HOURS[part ?? 'morning'], 0, 0, 0)
  // This evening, said at nine: soon.
  return +time > +now
    ? time
    : part === 'morning' && !day
      ? nextDay(time)
      : new Date(+now + 30 * MINUTE)
}

function nextDay(time: Date) {
  const next = new Date(time)
  next.setDate(next.getDate() + 1)
  return next
}

function instantOf(said: Clock, day: string | undefined, part: Part | undefined, now: Date): Date {
  const isLater = day !== undefined && day > localDateKey(now)
  const from = isLater ? new Date(dateFromKey(day).setHours(FIRST_HOUR, 0)) : now
  const half =
    said.half === 'am' || said.half === 'pm'
      ? said.half
      : (halfByPart(part, said.hour) ?? said.half)
  const time = timeOf(said, half, from)
  const isNight = part === 'night' && time.getHours() < FIRST_HOUR
  const isOver = isLater ? isNight && said.hour < 24 : +now - +time > GRACE
  return isOver ? nextDay(time) : time
}

function halfByPart(part: Part | undefined, hour: number) {
  if (part === 'morning') return 'am'
  // By night 12 is midnight, and a small hour is one of the next morning.
  if (part === 'night') return hour >= FIRST_HOUR && hour < 12 ? 'pm' : 'am'
  if (part === 'evening') return 'pm'
  // Lunch at 11 is before noon.
  return part && (hour >= FIRST_OF_LUNCH && hour < 12 ? 'am' : 'pm')
}

/** Without a half of the day it is the first such hour from a time on: at nine in the morning "at 7" is the evening's. */
function timeOf({hour: said, minutes}: Clock, half: Clock['half'], from: Date): Date {
  let hour = said
  const on = (hours: number) => new Date(from).setHours(hours, minutes, 0, 0)
  if (half === 'pm' && hour < 12) hour += 12
  if (half === 'am' && hour === 12) hour = 0
  const minute = new Date(from).setSeconds(0, 0)
  if (!half && hour < 12 && on(hour) < minute && on(hour + 12) > minute) hour += 12
  return new Date(on(hour))
}
