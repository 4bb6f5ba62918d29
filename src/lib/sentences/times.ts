import {MINUTE} from '@/base/time'
import {dateFromKey, localDateKey} from '@/lib/days'
import {
  at,
  type Clock,
  clockAt,
  forThe,
  inThe,
  isClock,
  type Part,
  partOfDay,
  partsOfDay,
  things,
  waitAt,
} from './clock'
import {away, months} from './dates'
import {dayFollows, dayIn, daysIn, endsOf, isWeekdaySaid, leavesRange} from './days'
import {denialBefore, denies} from './denied'
import {isKnownDoor} from './doors'
import {FIRST_HOUR, instantOf, nextDay, type Usual} from './instants'
import {beforeJourney, isOfAppointment, isOfJourney} from './journeys'
import {numberAt} from './numbers'
import {forSome, weAre} from './people'
import {numberedDoors} from './prices'
import {takeRepeats} from './repeats'
import {type Heard, isFree, type Sentence, type Stretch, take} from './sentence'
import {leadsToHour} from './streets'
import {takeUnclear} from './unclear-times'
import {weekdays} from './weekdays'
import {oneOf, type Word} from './words'

/** As soon as possible, or an instant in UTC. */
export type SaidTime =
  | {now: true; iso?: undefined; isGuess?: undefined}
  /** The day was said and the hour was not. */
  | {iso: string; now?: undefined; isGuess?: boolean}

const LONGEST_WAIT = 7 * 24 * 60

const soon = oneOf(
  'right now|now|asap|as soon as possible|immediately|right away|straight away|maintenant|tout de suite|des que possible|immediatement|de suite|الان|دابا|توا|حالا|فورا|دابا نيت|daba|dba|دغيا|بسرعه|dghya|deghya|quickly|le plus vite possible|au plus vite|le plus rapidement possible|urgent|urgently|en urgence|vite|daba nit|drouk',
)

/** While only a part of the day is known. */
const HOURS: Record<Part, number> = {morning: 9, noon: 13, afternoon: 15, evening: 20, night: 20}

const between = oneOf('between|entre|بين|ما بين|مابين|bin|ma bin|mabin|bayn')
const and = oneOf('and|et|و|o|w|ou|&')

const since = oneOf('from|de|من|mn|men')
const until = oneOf('to|till|until|a|الي|حتي|ل|l|7ta l')

/** "Between 7 and 8" is at seven, and so is "from 7 to 8". The second hour tells the half of the day of both. */
function betweenAt(words: readonly Word[], from: number): Clock | undefined {
  const range = since(words, from)
  const lead = range ?? between(words, from)
  if (!lead) return strokedAt(words, from)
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

/** "7-8pm". */
function strokedAt(words: readonly Word[], from: number): Clock | undefined {
  const [first, stroke, second] = words.slice(from, from + 3)
  const isJoined = stroke?.text === '-' && stroke.isGlued && second?.isGlued
  const last = isJoined && first?.number !== undefined ? clockAt(words, from + 2) : undefined
  const isRange = last?.isSure && !last.minutes && first!.number! < last.hour
  return isRange ? {...last, hour: first!.number!} : undefined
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
 * stay: "à 3" are three people. `isTravel` is where a plane or a train leaves.
 */
export function clockIn(sentence: Sentence, isSure = false, isTravel = false): SaidClock {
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
    if (led && !isSure && isTogether(words, from, led)) {
      take(sentence, from, led.next)
      continue
    }
    const range = betweenAt(words, from)
    const clock =
      range ?? (led && (led.isSure || isLed(sentence, from, led)) ? led : clockAt(words, from))
    if (!clock || !isFree(sentence, from, clock.next)) continue
    if (clock !== led && clock !== range && !clock.isSure) continue
    if (isSure && !clock.isSure) continue
    if (clock !== led && clock !== range && isCount(words, from, clock, isSure)) continue
    const start = inThe(words, from - 1) && isFree(sentence, from - 1) ? from - 1 : from
    const denied = denialBefore(words, start)
    const isElse =
      isOfJourney(sentence, from, clock.next) ||
      isOfAppointment(sentence, from, clock.next, isTravel)
    const isMeant = denied === undefined && !isElse
    if (isClock(clock) && isMeant) {
      const at = take(sentence, beforeHour(sentence, start), clock.next)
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
    if (isCount(words, from, clock, isSure)) continue
    const before = words[from - 1]?.text === ',' ? from - 2 : from - 1
    const isEnd =
      clock.next >= words.length ||
      words[clock.next]!.isMark ||
      goesOn(words, clock.next) ||
      isKnownDoor(words, clock.next)
    if ((away(words, before) && isEnd) || away(words, clock.next))
      return {at: take(sentence, from, clock.next), clock, isOpen: false}
  }
  return {isOpen}
}

const loosely = oneOf(
  'after|apres|about|around|like|environ|genre|il est|autour de|aux alentours de|aux environs de|sur les coups de|chi|شي',
)

/** Where "not before 8" and "after 8" begin: none of it is a part of a place. */
function beforeHour(sentence: Sentence, start: number): number {
  const {words} = sentence
  const first = [4, 3, 2, 1]
    .map(back => start - back)
    .find(index => {
      const lead = loosely(words, index) ?? denies(words, index)
      return lead?.next === start && lead.pre === '' && isFree(sentence, index, start)
    })
  return first === undefined ? start : beforeHour(sentence, first)
}

const tonight = oneOf(
  'tonight|this evening|ce soir|cette nuit|الليله|هاد الليله|lila|llila|had lila',
)

/** "For 3 tonight at 9", "on est 5 ce soir": so many people. "For 8 tonight" alone is an hour, but beside a stay. */
function isCount(words: readonly Word[], at: number, {hour, half, next}: Clock, isStay: boolean) {
  const day = tonight(words, next) ?? away(words, next) ?? weekdays(words, next)
  if (half || next > at + 1 || !day) return false
  const isWe = [1, 2, 3].some(back => weAre(words, at - back)?.next === at)
  // Arabic writes "for" onto the number.
  const isFor = forSome(words, at - 1) !== undefined || !!numberAt(words, at)?.pre.endsWith('ل')
  if (isWe || !isFor) return isWe
  return isStay || words[at - 1]?.text === 'pour' || hour < FIRST_HOUR || hourAfter(words, next)
}

const toDoor = oneOf('chez|au|…')
/** "À deux samedi à 20h", "à quatre ce soir", "à 4 chez moi": so many people. */
function isTogether(words: readonly Word[], from: number, clock: Clock): boolean {
  const {hour, minutes, half, isSure, next} = clock
  // "À 8 ce soir" is sure by the evening alone.
  const isHour = half !== undefined || minutes > 0 || (isSure && !partsOfDay(words, next))
  if (words[from]!.text !== 'a' || isHour || hour < 2) return false
  let end = next
  const dayAt = () => away(words, end) ?? weekdays(words, end) ?? partsOfDay(words, end)
  for (let day = dayAt(); day; day = dayAt()) end = day.next
  const lead = at(words, end)
  const isHourBehind = lead !== undefined && clockAt(words, lead.next)?.isSure === true
  const isFew = hour < FIRST_HOUR && (tonight(words, next) ?? toDoor(words, next)) !== undefined
  return isHourBehind || isFew
}

const hourAfter = (words: readonly Word[], from: number) =>
  words.slice(from, from + MOST_WORDS).some((_, index) => {
    const lead = at(words, from + index)
    return lead !== undefined && clockAt(words, lead.next) !== undefined
  })
const MOST_WORDS = 12

const goesOn = oneOf('chez|au|pour|to|vers|from|de|du|for|please|svp|stp|merci|ce|le|الي|ل|l|mn|من')

/** An hour with what leads to it, and where its own words begin. "Now" and "in 10 minutes" are hours, too. */
export function hourAt(sentence: Sentence, from: number): {own: number; next: number} | undefined {
  const {words} = sentence
  const wait = soon(words, from) ?? waitAt(words, from)
  if (wait) return {own: from, next: wait.next}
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
  const isCalled = (leadsToHour(words, from) ?? leadsToHour(words, from + 1)) !== undefined
  if (things(words, next) && !isCalled) return false
  const isArticle = words[from]!.text === 'a'
  const isEnd = next >= words.length || words[next]!.isMark || !isFree(sentence, next)
  return !isArticle || isEnd || goesOn(words, next) !== undefined || dayFollows(words, next)
}

/** Takes out "not now" and "pas pour maintenant". */
function takeNotNow(sentence: Sentence): boolean {
  const {words} = sentence
  let isSaid = false
  words.forEach((_, at) => {
    const now = soon(words, at)
    const denied = now && denialBefore(words, forThe(words, at - 1) ? at - 1 : at)
    if (denied === undefined) return
    take(sentence, denied, now!.next)
    isSaid = true
  })
  return isSaid
}

/** "Book a taxi now for tomorrow" is no ride of now, and "taxi now, my flight is tomorrow" is one. */
function isForLater(words: readonly Word[], soonAt: number): boolean {
  return words.some((_, at) => {
    const day = away(words, at)
    if (!day?.value) return false
    const isLed = forThe(words, at - 1) !== undefined
    const between = words.slice(Math.min(at, soonAt), Math.max(at, soonAt))
    const isApart = !isLed && day.pre !== 'ل' && between.some(({isMark}) => isMark)
    return !isApart && denialBefore(words, isLed ? at - 1 : at) === undefined
  })
}

/** The time of which a sentence speaks, taken out of it. It is open when one was said that there isn't. */
export function readTime(
  sentence: Sentence,
  now: Date,
  usual: Usual,
): {at?: Heard<SaidTime>; isOpen: boolean} {
  const {words} = sentence
  const isRepeated = takeRepeats(sentence)
  const {at: stretch, clock, wait, isOpen} = clockIn(sentence, false, usual.isByNight)
  const isUnclear = takeUnclear(sentence).length > 0
  if (wait !== undefined) {
    const iso = new Date(+now + wait * MINUTE).toISOString()
    return {at: {value: {iso}, at: [stretch!]}, isOpen: false}
  }
  const isNotNow = takeNotNow(sentence)
  const soonAt = clock ? -1 : words.findIndex((_, at) => isFree(sentence, at) && soon(words, at))
  const nowAt = soonAt >= 0 ? take(sentence, soonAt, soon(words, soonAt)!.next) : undefined
  if (nowAt && !isForLater(words, soonAt))
    return {at: {value: {now: true}, at: [nowAt]}, isOpen: false}
  const part = partOfDay(sentence)
  const days = daysIn(sentence, now)
  const day = dayIn(days, now)
  const at = [...(stretch ? [stretch] : []), ...days.at, ...takeParts(sentence)]
  // An hour says nothing of a day that was said, and that nobody understands.
  const isUnread = !day && (days.isOpen || days.mentions.length > 0 || leavesRange(sentence))
  // "Monday to Friday at 8" is every day, too.
  const {start, end} = endsOf(days.mentions)
  const isEachDay = isRepeated || (start !== undefined && end?.join === 'to')
  if (isUnread || days.isWrong || nowAt || isEachDay) return {isOpen: true}
  if (clock) {
    const time = instantOf(clock, day, part, now, usual)
    if (!time) return {isOpen: true}
    // The hour of the day that was said is over.
    const isOver =
      day !== undefined && part !== 'night' && clock.hour < 24 && localDateKey(time) !== day
    if (isOver && !isWeekdaySaid(days)) return {isOpen: true}
    if (isOver) time.setDate(time.getDate() + 6)
    return {at: {value: {iso: time.toISOString()}, at}, isOpen: false}
  }
  const isLeft = takeLeftHour(sentence)
  if (isOpen || days.isOpen || isLeft || (isUnclear && !part)) return {isOpen: true}
  if (!day && !part) return {isOpen: isNotNow}
  return {
    at: {
      value: {iso: guessOf(day, part ?? usual.part, now, usual).toISOString(), isGuess: true},
      at,
    },
    isOpen: false,
  }
}

const minutes = oneOf('min|mn|minute')
const isFarOff = oneOf('de|d|du|from|of|away|walk|a pied|من|mn|men')
/** "Le 1830" is a name. */
const article = oneOf('le|the')

/** "Gare 20mn" and "gare 1830" tell of a time, and nobody can be sure of which. */
function takeLeftHour(sentence: Sentence): boolean {
  const {words} = sentence
  const at = words.findIndex(({text, number}, index) => {
    if (number === undefined || !isFree(sentence, index)) return false
    const isHour = /^(?:[01][0-9]|2[0-3])[0-5][05]$/.test(text)
    const isLast = !words[index + 1] || words[index + 1]!.isMark
    const length = minutes(words, index + 1)
    return length
      ? !isFarOff(words, length.next)
      : isHour && isLast && !(numberedDoors(words, index - 1) ?? article(words, index - 1))
  })
  if (at >= 0) take(sentence, at, minutes(words, at + 1)?.next ?? at + 1)
  return at >= 0
}

/** What is left of the parts of the day belongs to no place: "to the station tomorrow morning". */
export function takeParts(sentence: Sentence) {
  return sentence.words.flatMap((_, index) => {
    const part = partsOfDay(sentence.words, index)
    return part && isFree(sentence, index, part.next) ? [take(sentence, index, part.next)] : []
  })
}

/** An hour for a day of which nobody has said one. */
function guessOf(
  day: string | undefined,
  part: Part | undefined,
  now: Date,
  {opens}: Pick<Usual, 'opens'>,
) {
  const isLater = day !== undefined && day > localDateKey(now)
  const time = isLater ? dateFromKey(day) : new Date(now)
  const isByNoon = isLater && opens > HOURS.morning
  time.setHours(HOURS[part ?? (isByNoon ? 'noon' : 'morning')], 0, 0, 0)
  // This evening, said at nine: soon.
  return +time > +now
    ? time
    : part === 'morning' && !day
      ? nextDay(time)
      : new Date(+now + 30 * MINUTE)
}
