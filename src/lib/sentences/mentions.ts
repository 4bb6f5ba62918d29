import type {Named} from './calendar'
import {about} from './clock'
import {countedDays, dateAt, namedAt, the} from './dates'
import {inSoLong, type Length, lasting, lengthAt} from './lengths'
import {isFree, type Sentence} from './sentence'
import {oneOf, type Word} from './words'

/** In Moroccan "ou" is "and", and in French "or". */
const inFrench = oneOf(
  'le|lundi|mardi|mercredi|jeudi|vendredi|samedi|dimanche|demain|apres demain|' +
    'janvier|fevrier|mars|avril|mai|juin|juillet|aout|septembre|octobre|novembre|decembre',
)

export const joins = {
  or: oneOf(
    'or|or the|or on|or on the|ou bien|ou bien le|او|او يوم|ولا|اولا|wla|wla nhar|wella|wella nhar|walla|walla nhar|awla|awla nhar|ola|ola nhar',
  ),
  from: oneOf(
    'from|from the|starting|starting from|starting on|beginning|as of|du|des|a partir de|a partir du|a partir d|a compter du|de|d|من|من يوم|ابتداء من|انطلاقا من|بدايه من|mn|men|mn nhar|between|entre|entre le|بين|bin|ma bin|arriving|arriving on|arrivee|arrivee le|check in|checking in|checking in on|check in on',
  ),
  // Who sets out ends a stay only where its beginning was said.
  to: oneOf(
    'to|to the|au|a|-|–|—|/|الي|الي يوم|الي غايه|ل|l|l nhar|la|tal|و حتي|on part|on part le|nous partons|nous partons le|نغادر|نغادر يوم|نمشيو|nmchiw|nmchiw nhar',
  ),
  until: oneOf(
    'until|until the|till|till the|til|through|thru|jusqu au|jusqu a|jusqua|jusquau|jusqu|حتي|حتي يوم|حتي ل|حتال|حتال نهار|لغايه|الي غايه|تال|تل|7ta l|hta l|7tal|htal|7ta|hta',
  ),
  leaving: oneOf(
    'departing|repars|repartir|repartons|on repart|المغادره|leaving|leave|leave on|leaving on|checkout|check out|check out on|checking out|checking out on|out|out on|depart|depart le',
  ),
  back: oneOf(
    'returning|returning on|back on|coming back|coming back on|reviens|revenons|on revient|on revient le|retour|retour le',
  ),
  and: oneOf('and|and the|et|et le|و|o|w|ou|&|+'),
  on: oneOf(
    'ليله|night of|the night of|nights of|the nights of|nuit du|la nuit du|nuits de|les nuits de|nuits du|les nuits du|lilt|aller retour|on|on the|for|for the|le|pour|pour le|في|يوم|نهار|في يوم|ف|f|nhar|l nhar|ب|by|ce',
  ),
}
type Join = keyof typeof joins

/** A day that is named, with what leads to it. */
export interface Mention {
  join?: Join
  day: Named | null
  /** A number that could be anything: it is a day beside another one, or behind what leads to one. */
  isBare?: boolean
  /** In Arabic "to the 2nd" and "for two" are the same: "نهار 3 لجوج". */
  isForSome?: boolean
  /** All of its week. */
  isWeek?: boolean
  from: number
  /** Where its own words begin. */
  own: number
  next: number
}

/** Words that lead to a date even where no month is said: "le 3", "on the 3", "يوم 3". */
const leadsToDate = oneOf(
  'on the|the|le|au|du|يوم|نهار|في يوم|nhar|l nhar|jusqu au|until the|till the|from the|to the|arriving|arrivee',
)
const dayWord = oneOf('nhar|youm|نهار|يوم')
/** Then it is no date: "the 3 of us", "the 3rd floor". */
export const otherThings = oneOf(
  'thing|week|weekend|semaine|quinzaine|month|mois|days|half|floor|time|street|avenue|etage|fois|arrondissement|person|personne|people|bed|lit|double|single|twin|adult|adulte|suite|star|etoile|room|chambre|of us|th|km|min|minute|hour|heure|h|am|pm|dh|dhs|mad|euro|€|$|%|نجوم|غرف|درهم',
)

/** "The 3rd floor", "the first week": without its month a number can be that of anything. */
const isThing = (words: readonly Word[], day: Named | null, next: number) =>
  day !== null &&
  'day' in day &&
  !day.month &&
  (otherThings(words, next) !== undefined ||
    (first(words, next - 1) !== undefined && lengthAt(words, next) !== undefined))
/** "The first two weeks". */
const first = oneOf('first|premier|premiere')

const nightOf = oneOf('lila dyal|lila d|llila dyal|llila d|ليله ديال|الليله ديال|ليله د|الليله د')
const weekOf = oneOf('la semaine du|semaine du|the week of|week of|اسبوع')

/** Finds the day at a place of the sentence, with what leads to it. */
export function mentionAt(sentence: Sentence, at: number): Mention | undefined {
  const {words} = sentence
  const dayFrom = (start: number) => {
    const named = namedAt(sentence, start)
    const date = dateAt(words, start)
    // "1 week" begins with no day.
    if (!named && date?.isBare && lengthAt(words, start)) return undefined
    // "Nhar tlata w 3chrin" is the 23rd, and no Tuesday.
    const isDate =
      date && (date.isBare ? date.next > (named?.next ?? 0) : date.next >= (named?.next ?? 0))
    const day = isDate ? date : (named ?? date)
    if (!day || !isFree(sentence, start, day.next)) return undefined
    // "Monday the 4th", "lundi 4 janvier": the date tells more.
    const isWeekday = named === day && named.value !== null && 'weekday' in named.value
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
  if (night) return {join: 'on', day: night.value, from: at, own: ofNight.next, next: night.next}
  const direct = dayFrom(at)
  if (direct) {
    const {value, next, pre, isBare} = direct
    if (isThing(words, value, next)) return undefined
    const join = pre.endsWith('ل') ? 'to' : pre === 'و' ? 'and' : undefined
    const isForSome = isBare && join === 'to'
    return {day: value, from: at, own: at, next, isBare, isForSome, ...(join && {join})}
  }
  const ofWeek = weekOf(words, at)
  const first = ofWeek && dayFrom(ofWeek.next)
  if (first) return {day: first.value, from: at, own: ofWeek.next, next: first.next, isWeek: true}
  let best: Mention | undefined
  for (const join of Object.keys(joins) as Join[]) {
    const lead = joins[join](words, at)
    if (!lead || (best && lead.next <= best.own)) continue
    const start = (the(words, lead.next) ?? dayWord(words, lead.next))?.next ?? lead.next
    const day = dayFrom(lead.next) ?? dayFrom(start)
    // "L nhar wa7d" is one day.
    const isLong = lead.next > at + 1 && lengthAt(words, lead.next - 1)
    if (!day || isLong) continue
    const isDate = [at, lead.next - 1, start - 1].some(index => leadsToDate(words, index))
    const isBare = day.isBare && !isDate
    // "Du 20 au 23 janvier à 3": a date comes behind "au".
    if (day.isBare && words[at]!.text === 'a' && lead.next === at + 1) continue
    if (isThing(words, day.value, day.next)) continue
    // Where its own words begin; what leads to it is taken out, too.
    const isFrench = inFrench(words, at + 1) ?? inFrench(words, day.next - 1)
    const meant = words[at]!.text === 'ou' && isFrench ? 'or' : join
    const {value, next} = day
    const isForSome = isBare && words[at]!.text === 'l'
    best = {join: meant, day: value, from: at, own: lead.next, next, isBare, isForSome}
  }
  return best
}

/** The date of a day that has a name: "Christmas". */
export const feastOf = ({day}: Mention) => (day && 'day' in day && day.isFeast ? day : undefined)
export const isDated = (mention?: Mention) => !!mention?.day && 'day' in mention.day
export const isOther = (mention?: Mention) => mention?.join === 'or'
export const isLast = (mention?: Mention) =>
  mention?.join === 'until' || mention?.join === 'leaving' || mention?.join === 'back'
export const endsSomething = (mention?: Mention) =>
  mention?.join === 'to' || isLast(mention) || mention?.join === 'and' || isOther(mention)

const dayOf = (mention?: Mention) => (mention?.day && 'day' in mention.day ? mention.day.day : 0)

/** A number is a day only beside another one: "20 to 23 January", "du 20 au 23". */
export function isSure(mention: Mention, before: Mention | undefined, after: Mention | undefined) {
  if (!mention.isBare) return true
  const isBeside = before?.next === mention.from && isDated(before)
  // "Du 27 au 29 à 2": one end is enough.
  const isEnd = isBeside && endsSomething(mention) && !endsSomething(before)
  const isSome = mention.isForSome && before?.join !== 'from' && dayOf(mention) <= dayOf(before)
  if (isSome) return false
  if (isEnd) return !before.isBare || before.join === 'from'
  const isFollowed = after?.from === mention.next && endsSomething(after)
  // "حنا ربعة لراس العام" are four, for New Year.
  const isForFeast = isFollowed && after.own === after.from && feastOf(after) !== undefined
  return isFollowed && ((!after.isBare && !isForFeast) || mention.join === 'from')
}

const fromNow = oneOf('from now|from today')
/** "A week from Friday" and "a week on Friday" are the day a week later, or a week that begins then. */
const weekFrom = oneOf('from|on')
const weeks = oneOf('week')

function waitingFrom(sentence: Sentence, at: number): Mention | undefined {
  const {words} = sentence
  const length = lasting(words, at - 1) ? undefined : lengthAt(words, at)
  if (!length || length.isNights) return undefined
  const now = fromNow(words, length.next)
  if (now) return {...inDays(length), from: at, own: at, next: now.next}
  const day = weeks(words, length.next - 1) ? mentionAt(sentence, length.next) : undefined
  const isUnclear = weekFrom(words, length.next) && day?.day && !isDated(day)
  return isUnclear ? {day: null, from: at, own: at, next: day.next} : undefined
}

const inDays = ({value, months}: Length) => ({day: months ? {in: 0, months} : {in: value}})

/** "Dans 3 jours", "in two weeks", "3 days from now". */
export function waitingAt(sentence: Sentence, at: number): Mention | undefined {
  const {words} = sentence
  const lead = inSoLong(words, at)
  const weekends = countedDays(words, lead?.next ?? at, lead !== undefined)
  if (weekends) return {day: null, from: at, own: at, next: weekends.next}
  const length = lead && lengthAt(words, about(words, lead.next)?.next ?? lead.next)
  if (!lead) return waitingFrom(sentence, at)
  if (!length || length.value >= 366 || length.isNights) return undefined
  return {...inDays(length), from: at, own: at, next: length.next}
}
