import {localDateKey, shiftKey} from '@/lib/days'
import {
  away,
  type Days,
  dateAt,
  daysOf,
  isDay,
  months,
  type Named,
  namedAt,
  of,
  the,
  weekdays,
} from './dates'
import {changeAfter, changes, inSoLong, type Length, lasting, lengthAt} from './lengths'
import {type Heard, isFree, type Sentence, type Stretch, take} from './sentence'
import {lexicon, oneOf, type Word} from './words'

export interface NightSpan {
  /** The first night. */
  from: string
  /** The day of leaving. */
  to: string
}

const MOST_NIGHTS = 59

/** What is said of a time, but names no day that one could book. */
const vague = lexicon([
  [
    'next month|this month|mois prochain|ce mois|الشهر القادم|الشهر المقبل|هذا الشهر|هاد الشهر|الشهر الجاي|chhar jay|had chhar',
    true,
  ],
  ['this week|cette semaine|هذا الاسبوع|هاد السيمانه|هاد الاسبوع|had simana|had ssimana', true],
  [
    'summer|winter|spring break|this spring|in spring|in autumn|en ete|cet ete|l ete|en hiver|cet hiver|au printemps|en automne|في الصيف|هاد الصيف|fsif|f sif|في الشتاء|في الربيع',
    true,
  ],
  [
    'easter|paques|eid|aid|l aid|laid|l3id|العيد|ramadan|رمضان|the holidays|les vacances|العطله|l3otla',
    true,
  ],
  ['in a few days|dans quelques jours|بعد ايام|bientot', true],
] as const)
const nextYear = oneOf(
  'next year|the next year|following year|l annee prochaine|annee prochaine|l an prochain|an prochain|السنه القادمه|السنه المقبله|السنه الجايه|العام القادم|العام المقبل|العام الجاي|عام جاي|l3am jay|l3am ljay|3am jay',
)
/** These take a day out: "not tonight but tomorrow", "any day except Sunday". */
const without = oneOf(
  'not|except|except for|excluding|other than|instead of|anything but|pas|sauf|excepte|hormis|au lieu de|a part|' +
    'ليس|ماشي|ما عدا|ماعدا|باستثناء|بدل|بدلا من|من غير|الا|machi|mashi|machy|men ghir|mn ghir|bla',
)
const why = oneOf('why|pourquoi|لماذا|علاش|3lach')
const either = oneOf('or|nor|ni|او|ولا|wla')
/** "In March", "au mois de mars". By themselves many months are other words, too. */
const inMonth = oneOf(
  'in|en|for|during|over|around|the first week of|first week of|the last week of|the second week of|premiere semaine de|derniere semaine de|اول اسبوع من|early|late|mid|end of|debut|fin|mi|au mois de|mois de|courant|pour|في شهر|شهر|خلال شهر|في|f|fi|chhar|f chhar',
)

/** In Moroccan "ou" is "and", and in French "or". */
const inFrench = oneOf(
  'le|lundi|mardi|mercredi|jeudi|vendredi|samedi|dimanche|demain|apres demain|' +
    'janvier|fevrier|mars|avril|mai|juin|juillet|aout|septembre|octobre|novembre|decembre',
)

const joins = {
  or: oneOf('or|or the|or on|or on the|ou bien|ou bien le|او|او يوم|ولا|wla|wla nhar'),
  from: oneOf(
    'from|from the|starting|starting from|starting on|beginning|as of|du|des|a partir de|a partir du|a partir d|a compter du|de|d|من|من يوم|ابتداء من|انطلاقا من|بدايه من|mn|men|mn nhar|between|entre|entre le|بين|arriving|arriving on|arrivee|arrivee le|check in|checking in|checking in on|check in on',
  ),
  to: oneOf('to|to the|au|a|-|–|—|/|الي|الي يوم|الي غايه|ل|l|la|tal|و حتي'),
  until: oneOf(
    'until|until the|till|till the|til|through|thru|jusqu au|jusqu a|jusqua|jusquau|jusqu|حتي|حتي يوم|لغايه|الي غايه|تال|تل|7ta l|hta l|7tal|htal|7ta|hta|departing|returning|repars|repartons|on repart|reviens|revenons|المغادره|leaving|leave|leave on|leaving on|checkout|check out|check out on|checking out|checking out on|out|out on|depart|depart le|back on|retour le',
  ),
  and: oneOf('and|and the|et|et le|و|o|w|ou|&|+'),
  on: oneOf(
    'ليله|night of|the night of|nuit du|la nuit du|lilt|on|on the|for|for the|le|pour|pour le|في|يوم|نهار|في يوم|ف|f|nhar|l nhar|ب|by|ce',
  ),
}
type Join = keyof typeof joins

interface Mention {
  join?: Join
  day: Named | null
  /** A number that could be anything: it is a day beside another one, or behind what leads to one. */
  isBare?: boolean
  /** All of its week. */
  isWeek?: boolean
  from: number
  next: number
}

/** These lead to a date even where no month is said: "le 3", "on the 3", "يوم 3". */
const leadsToDate = oneOf(
  'on the|the|le|au|du|يوم|نهار|في يوم|nhar|l nhar|jusqu au|until the|till the|from the|to the|arriving|arrivee',
)
/** Then it is no date: "the 3 of us", "the 3rd floor". */
const otherThings = oneOf(
  'week|weekend|days|half|floor|time|street|avenue|etage|fois|arrondissement|person|personne|people|bed|lit|double|single|twin|adult|adulte|suite|star|etoile|room|chambre|of us|th|km|min|minute|h|am|pm|dh|dhs|mad|euro|€|$|%|نجوم|غرف|درهم',
)

/** "The 3rd floor", "the first week": without its month a number can be that of anything. */
const isThing = (words: readonly Word[], day: Named | null, next: number) =>
  day !== null && 'day' in day && !day.month && otherThings(words, next) !== undefined

/** "Place du 20 août" and "avenue du 11 janvier" are where they are all year. */
const streets = oneOf(
  'avenue|av|boulevard|bd|blvd|place|rue|street|square|quartier|lycee|ecole|ساحه|شارع|زنقه|حي|درب|derb|hay|7ay|zan9a',
)

const nightOf = oneOf('lila dyal|lila d|llila dyal|llila d|ليله ديال|الليله ديال|ليله د|الليله د')
const weekOf = oneOf('la semaine du|semaine du|the week of|week of|اسبوع')
const ofStreet = oneOf('du|de|d|of')

/** Finds the day at a place of the sentence, with what leads to it. */
function mentionAt(sentence: Sentence, at: number): Mention | undefined {
  const {words} = sentence
  const before = ofStreet(words, at - 1) ? at - 2 : at - 1
  if (streets(words, before)) return undefined
  const dayFrom = (start: number) => {
    const named = namedAt(sentence, start)
    const date = dateAt(words, start)
    // "1 week" begins with no day.
    if (!named && date?.isBare && lengthAt(words, start)) return undefined
    const day = date && !date.isBare && (named?.next ?? 0) <= date.next ? date : (named ?? date)
    if (!day || !isFree(sentence, start, day.next)) return undefined
    // "Monday the 4th", "lundi 4 janvier": the date tells more.
    const isWeekday = named === day && 'weekday' in named.value
    const comma = words[day.next]?.text === ',' ? day.next + 1 : day.next
    const more = isWeekday ? dateAt(words, the(words, comma)?.next ?? comma) : undefined
    const isLong = more?.isBare && lengthAt(words, comma)
    const isMore =
      more &&
      !isLong &&
      !otherThings(words, more.next) &&
      (!more.isBare || (comma === day.next && words[comma]!.number !== undefined))
    if (isMore && isFree(sentence, start, more.next)) {
      const {value, isBare} = more
      const on = 'weekday' in day.value! ? day.value.weekday : undefined
      const isUnsure = isBare && value && 'day' in value
      return {...more, value: isUnsure ? {...value, on} : value, isBare: false}
    }
    return {...day, isBare: date === day && date.isBare}
  }
  const ofNight = nightOf(words, at)
  const night = ofNight && dayFrom(ofNight.next)
  if (night) return {join: 'on', day: night.value, from: at, next: night.next}
  const direct = dayFrom(at)
  if (direct) {
    const {value, next, pre, isBare} = direct
    if (isThing(words, value, next)) return undefined
    const join = pre.endsWith('ل') ? 'to' : pre === 'و' ? 'and' : undefined
    return {day: value, from: at, next, ...(isBare && {isBare}), ...(join && {join})}
  }
  const ofWeek = weekOf(words, at)
  const first = ofWeek && dayFrom(ofWeek.next)
  if (first) return {day: first.value, from: at, next: first.next, isWeek: true}
  let best: Mention | undefined
  for (const join of Object.keys(joins) as Join[]) {
    const lead = joins[join](words, at)
    if (!lead || (best && lead.next <= best.from)) continue
    const start = the(words, lead.next)?.next ?? lead.next
    const day = dayFrom(lead.next) ?? dayFrom(start)
    if (!day) continue
    const isDate = leadsToDate(words, at) ?? leadsToDate(words, lead.next - 1)
    const isBare = day.isBare && !isDate
    // "Du 20 au 23 janvier à 3": a date comes behind "au".
    if (day.isBare && words[at]!.text === 'a' && lead.next === at + 1) continue
    if (isThing(words, day.value, day.next)) continue
    // Where its own words begin; what leads to it is taken out, too.
    const isFrench = inFrench(words, at + 1) ?? inFrench(words, day.next - 1)
    const meant = words[at]!.text === 'ou' && isFrench ? 'or' : join
    best = {join: meant, day: day.value, from: lead.next, next: day.next, ...(isBare && {isBare})}
  }
  return best && {...best, from: at}
}

const isDated = (mention?: Mention) => !!mention?.day && 'day' in mention.day
const isOther = (mention?: Mention) => mention?.join === 'or'
const endsSomething = (mention?: Mention) =>
  mention?.join === 'to' || mention?.join === 'until' || mention?.join === 'and' || isOther(mention)

/** A number is a day only beside another one: "20 to 23 January", "du 20 au 23". */
function isSure(mention: Mention, before: Mention | undefined, after: Mention | undefined) {
  if (!mention.isBare) return true
  const isBeside = before?.next === mention.from && isDated(before)
  // "Du 27 au 29 à 2": one end is enough.
  const isEnd = isBeside && endsSomething(mention) && !endsSomething(before)
  if (isEnd) return !before.isBare || before.join === 'from'
  const isFollowed = after?.from === mention.next && endsSomething(after)
  return isFollowed && (!after.isBare || mention.join === 'from')
}

/** "Dans 3 jours", "in two weeks". */
function waitingAt({words}: Sentence, at: number): Mention | undefined {
  const lead = inSoLong(words, at)
  const length = lead && lengthAt(words, lead.next)
  return length && length.value < 366 && !length.isNights
    ? {day: {in: length.value}, from: at, next: length.next}
    : undefined
}

interface Times {
  mentions: Mention[]
  /** In nights. */
  length?: number
  /** That many come on top of those there are, or go. */
  more?: 1 | -1
  /** Something was said that names no day, or none that there is. */
  isOpen: boolean
  /** Another day would do as well: "on Monday or Tuesday". */
  isGuess: boolean
  /** A date that no calendar has: what else is said is not what is meant. */
  isWrong: boolean
  at: Stretch[]
}

/** Where the days end that do not count: "not tonight", "except on Friday or Saturday". */
function withoutDays(sentence: Sentence, at: number): number | undefined {
  const {words} = sentence
  const lead = without(words, at)
  if (lead?.pre !== '' || why(words, at - 1)) return undefined
  let next: number | undefined
  for (let from = lead.next; from < words.length; from = either(words, next)?.next ?? next) {
    const mention = mentionAt(sentence, from)
    if (!mention || mention.isBare || (next === from && !endsSomething(mention))) break
    next = mention.next
  }
  return next
}

/** "From 30 December to 2 January next year": the first of these lies in the year before. */
function inYear(mentions: readonly Mention[], year: number): Mention[] {
  const monthOf = ({day}: Mention) => (day && 'day' in day ? day.month : undefined)
  const last = mentions.flatMap(one => monthOf(one) ?? []).at(-1) ?? 12
  return mentions.map(mention => {
    const {day} = mention
    const month = monthOf(mention)
    return month && day && 'day' in day && !day.year
      ? {...mention, day: {...day, year: month > last ? year - 1 : year}}
      : mention
  })
}

/** All that a sentence says of days, taken out of it. */
export function daysIn(sentence: Sentence, now: Date): Times {
  const {words} = sentence
  const at: Stretch[] = []
  let isOpen = false
  let month: number | undefined
  let isNextYear = false
  let isDenied = false
  let more: Times['more']
  const found: Mention[] = []
  const lengthsFound: Length[] = []
  for (let index = 0; index < words.length; index++) {
    if (!isFree(sentence, index)) continue
    const waiting = waitingAt(sentence, index)
    const length = waiting ? undefined : lengthAt(words, index)
    if (length && isFree(sentence, index, length.next)) {
      const isNamed = length.next === index + 1 && weekdays(words, length.next)
      if (!isNamed) lengthsFound.push(length)
      const isLed =
        index > 0 &&
        isFree(sentence, index - 1) &&
        (lasting(words, index - 1) ?? changes(words, index - 1))
      const start = isLed ? index - 1 : index
      const next = changeAfter(words, length.next)?.next ?? length.next
      for (let word = start; word < next; word++) more ??= changes(words, word)?.value
      at.push(take(sentence, start, next))
      index = next - 1
      continue
    }
    const mention = waiting ?? mentionAt(sentence, index)
    const isWeekend = mention?.day && 'weekend' in mention.day
    const ofMonth = isWeekend && monthWithoutDay(words, mention.next)
    if (ofMonth) {
      // "The first weekend of January".
      isOpen = true
      at.push(take(sentence, index, ofMonth.next))
      index = ofMonth.next - 1
      continue
    }
    if (mention) {
      found.push(mention)
      index = mention.next - 1
      continue
    }
    const denied = withoutDays(sentence, index)
    if (denied) {
      isDenied = true
      at.push(take(sentence, index, denied))
      index = denied - 1
      continue
    }
    const year = nextYear(words, index)
    if (year) {
      isNextYear = true
      at.push(take(sentence, index, year.next))
      index = year.next - 1
      continue
    }
    const lead = inMonth(words, index)
    const named = lead && months(words, lead.next)
    const unclear = vague(words, index) ?? named ?? (lead && vague(words, lead.next))
    if (unclear) {
      isOpen = true
      month ??= named?.value
      at.push(take(sentence, index, unclear.next))
      index = unclear.next - 1
    }
  }
  const said = found.filter((one, index) => isSure(one, found[index - 1], found[index + 1]))
  for (const {from, next} of said) at.push(take(sentence, from, next))
  const mentions = withWeekends(words, firstOnes(said))
  // "Monday next week" and "Saturday this weekend" are one day.
  const inWeek = mentions.findIndex(({day}) => day && ('week' in day || 'weekend' in day))
  const week = mentions[inWeek]?.day
  const inIt = mentions[1 - inWeek]
  const isRange = mentions.some(endsSomething)
  if (mentions.length === 2 && week && !isRange && inIt?.day && 'weekday' in inIt.day) {
    inIt.day = {...inIt.day, isNext: 'week' in week || ('weekend' in week && week.isNext)}
    mentions.splice(inWeek, 1)
  }
  const isWrong = mentions.some(({day}) => day === null)
  // "3 days, 2 nights" are two.
  const length = (lengthsFound.find(one => one.isNights) ?? lengthsFound[0])?.value
  const dated = mentions.map(one => inThat(one, month))
  // Without a day beside it, neither "next year" nor "not on Sunday" names one.
  isOpen ||= (isNextYear || isDenied) && dated.length === 0
  return {
    mentions: isNextYear && dated.length ? inYear(dated, now.getFullYear() + 1) : dated,
    length,
    more,
    isOpen,
    isGuess: said.some(isOther),
    isWrong,
    at,
  }
}

function monthWithoutDay(words: readonly Word[], next: number) {
  const at = of(words, next)?.next ?? next
  return dateAt(words, at) ? undefined : months(words, at)
}

/** Of several days that would do, the first. "3 or 4 January" are of one month. */
const firstOnes = (said: readonly Mention[]) =>
  said.flatMap((one, index) => {
    const other = said[index + 1]
    const month = isOther(other) && other?.day && 'day' in other.day ? other.day.month : undefined
    return isOther(one) && index ? [] : [inThat(one, month)]
  })

/** "The weekend of 9 January" is no range, and more than that day. */
function withWeekends(words: readonly Word[], mentions: Mention[]): Mention[] {
  const index = mentions.findIndex(({day}) => day && 'weekend' in day)
  const [ends, date, end] = mentions.slice(index, index + 3)
  if (index < 0 || !ends?.day || !date?.day || !('day' in date.day) || endsSomething(end))
    return mentions
  const ofIt = of(words, ends.next)?.next ?? ends.next
  const isBeside = [ends.next, ofIt, the(words, ofIt)?.next].includes(date.from)
  if (!isBeside || endsSomething(date)) return mentions
  const day = {weekend: true, around: date.day} as const
  return mentions.toSpliced(index, 2, {...ends, day, next: date.next})
}

/** "In March, from the 5th to the 8th". */
function inThat(mention: Mention, month?: number): Mention {
  const {day} = mention
  const isInMonth = month && day && 'day' in day && !day.month
  return isInMonth ? {...mention, day: {...day, month}} : mention
}

/** "Week-end 9-10 janvier": the dates tell more. */
const isOfWeekend = ({day}: Mention, date: Mention) =>
  day !== null && 'weekend' in day && isDated(date)

/** The first day that is named, and the last where one is. */
function endsOf(mentions: readonly Mention[]) {
  let start: Mention | undefined
  let end: Mention | undefined
  for (const mention of mentions) {
    const {join} = mention
    if (join === 'until') end ??= mention
    else if (!join && start?.next === mention.from && !isOfWeekend(start, mention)) end ??= mention
    else if (start && (join === 'to' || join === 'and')) end ??= mention
    // "Today I need a room for Friday": what leads to a day tells which is meant.
    else if (
      !start ||
      isOfWeekend(start, mention) ||
      (!start.join && !isDated(start) && (join === 'on' || join === 'from'))
    )
      start = mention
  }
  return {start, end}
}

export interface SaidNights extends NightSpan {
  /** How many they are was not said. */
  isGuess?: boolean
}

export interface DaysContext {
  /** The day from which counted nights start. */
  from?: string
  /** The day of leaving so far: "2 more nights" begin there. */
  to?: string
}

/** The nights that the days of a sentence mean. */
function nightsIn(
  {mentions, length, more, isOpen, isWrong}: Times,
  now: Date,
  {from, to}: DaysContext = {},
): SaidNights | undefined {
  const today = localDateKey(now)
  const {start, end} = endsOf(mentions)
  if (isWrong) return undefined
  if (length !== undefined && (length < 1 || length > MOST_NIGHTS)) return undefined
  if (!start && !end) {
    if (length === undefined || isOpen) return undefined
    const first = from ?? today
    if (more && from && to) {
      const last = shiftKey(to, more * length)
      return last > from ? {from, to: last} : undefined
    }
    return {from: first, to: shiftKey(first, length)}
  }
  // "1 night, leaving Sunday" begins on Saturday.
  const leaving =
    !start && length !== undefined && end?.day ? daysOf(end.day, today)?.from : undefined
  const arrival = leaving && shiftKey(leaving, -length!)
  if (arrival && arrival >= today) return {from: arrival, to: leaving}
  const days = start?.day ? firstOf(start, end, today) : {from: from ?? today, nights: 1}
  if (!days) return undefined
  const first = days.from
  if (length !== undefined) return {from: first, to: shiftKey(first, length)}
  if (!end?.day)
    return start?.isWeek
      ? {from: first, to: shiftKey(first, 7), isGuess: true}
      : {from: first, to: shiftKey(first, days.nights), ...(days.isGuess && {isGuess: true})}
  const isWith = end.join === 'and' && start?.join !== 'from'
  // "Tonight and tomorrow": both are seen from today.
  const isNextTwice = 'isNext' in end.day && start?.day && 'isNext' in start.day && start.day.isNext
  const isWeeksTwice = 'weeks' in end.day && start?.day && 'weeks' in start.day
  const endDay = isNextTwice || isWeeksTwice ? {...end.day, isNext: false, weeks: 0} : end.day
  const last = daysOf(endDay, 'in' in end.day ? today : shiftKey(first, 1))?.from
  if (!last || last < first || (last === first && !isWith)) return undefined
  return {from: first, to: isWith ? shiftKey(last, 1) : last}
}

/** The first day of some. It lies in the month of the last one where it has none itself. */
function firstOf({day}: Mention, end: Mention | undefined, today: string): Days | undefined {
  const first = day!
  const last = end?.day
  const isOpen = 'day' in first && !first.month && last && 'day' in last && last.month
  if (!isOpen) return daysOf(first, today)
  const month = first.day < last.day ? last.month! : ((last.month! + 10) % 12) + 1
  const year = last.year && month > last.month! ? last.year - 1 : last.year
  return daysOf({day: first.day, month, ...(year && {year})}, today)
}

/** The first day that a sentence names. */
export function dayIn({mentions}: Times, now: Date): string | undefined {
  const {start} = endsOf(mentions)
  return start?.day ? daysOf(start.day, localDateKey(now))?.from : undefined
}

/** The nights of a sentence, taken out of it. */
export function readNights(sentence: Sentence, now: Date, context?: DaysContext) {
  const days = daysIn(sentence, now)
  const nights = nightsIn(days, now, context)
  const isSaid = days.isOpen || days.mentions.length > 0 || days.length !== undefined
  const value = nights && days.isGuess ? {...nights, isGuess: true} : nights
  const heard: Heard<SaidNights> | undefined = value && {value, at: days.at}
  return {nights: heard, isOpen: isSaid && !nights}
}

/** Whether a day is named there. */
export const dayFollows = (words: readonly Word[], at: number) =>
  (away(words, at) ?? weekdays(words, at) ?? months(words, at)) !== undefined

export const isWeekdaySaid = ({mentions}: Times) => {
  const day = endsOf(mentions).start?.day
  return !!day && 'weekday' in day
}

/** Something looks like days, and nobody has understood it: "Fes 26-28", "Fes january". */
export const leavesDays = (sentence: Sentence) =>
  sentence.words.some(({text, number}, at, words) => {
    if (!isFree(sentence, at)) return false
    if (text.length > 4 && months(words, at)) return true
    const other = words[at + 2]?.number
    const isRange = number && other && words[at + 1]!.text === '-' && isFree(sentence, at, at + 3)
    return !!isRange && isDay(number) && isDay(other) && !otherThings(words, at + 3)
  })
