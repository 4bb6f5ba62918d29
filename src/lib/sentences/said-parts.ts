import {partsOfDay} from './clock'
import {months, the} from './dates'
import {lasting, lengthAt} from './lengths'
import {endsSomething, type Mention, mentionAt} from './mentions'
import {numberAt} from './numbers'
import {forSome, sumAt, weAre} from './people'
import {isVerb, rooms} from './places'
import {isFree, type Sentence, says} from './sentence'
import {hourAt} from './times'
import {towns} from './towns'
import {telling, things, weak} from './trades'
import {turnsAt, turnsSoon} from './turns'
import {oneOf, type Word} from './words'

export type PartKind =
  'people' | 'rooms' | 'length' | 'hour' | 'half' | 'day' | 'place' | 'from' | 'trade' | 'count'

/** Words that tell one thing: "on Saturday", "3 people", "at 8", "in Fes". */
export interface Part {
  kind: PartKind
  from: number
  /** Where its own words begin, behind those that lead to it. */
  own: number
  next: number
  /** How much Arabic has written onto the first of its own. */
  onto?: number
  days?: readonly Mention[]
  isName?: boolean
}

const fromWords = oneOf('from|depuis|de|d|من|mn|men')
const placeWords = oneOf(
  'to|into|in|at|near|towards|a|au|aux|en|vers|pour|dans|jusqu a|الي|في|ل|f|l|fi|tal',
)
export const articles = oneOf(
  'a|an|the|un|une|le|la|les|l|des|du|de|d|my|our|mon|ma|notre|شي|chi|wahd',
)
const moreRooms = oneOf('double|single|big|small|family|belle|belles|petite|petites|grande|grandes')
/** So many words can tell which trade: "a small quiet guesthouse". */
const MOST_BETWEEN = 2

/** "The 9th". */
function theDayAt(sentence: Sentence, from: number): Mention | undefined {
  const own = the(sentence.words, from)?.next
  const day = own === undefined ? undefined : mentionAt(sentence, own)
  return day && {...day, from, own: from}
}

/** Days that stand together: "from the 3rd to the 5th". A number alone may be anything. */
function daysAt(sentence: Sentence, from: number): Part | undefined {
  const {words} = sentence
  const days: Mention[] = []
  for (let next = from; ; next = days.at(-1)!.next) {
    // "Nhar sebt la nhar l7ed" is no range, and "mn sebt la nhar l7ed" is one.
    if (days.length && days[0]!.join !== 'from' && turnsAt(words, next)) break
    const day = mentionAt(sentence, next) ?? theDayAt(sentence, next)
    // "Sebt l 4 d nas" is no range.
    const isOther = day?.isBare && (!endsSomething(day) || sumAt(sentence, day.own) !== undefined)
    if (!day || (days.length > 0 && isOther)) break
    days.push(day)
  }
  const [first, second] = days
  // "Two nights, no, three from Saturday" are three nights.
  if (!first || (first.isBare && !endsSomething(second))) return undefined
  return {kind: 'day', from, own: first.own, next: days.at(-1)!.next, days}
}

function placeAt(words: readonly Word[], from: number): Part | undefined {
  const start = fromWords(words, from)
  const lead = start ?? placeWords(words, from)
  const own = lead?.pre === '' ? lead.next : from
  const town = towns(words, own) ?? towns(words, from)
  if (!town) return undefined
  const kind = start && own > from ? 'from' : 'place'
  return {kind, from, own: towns(words, own) ? own : from, next: town.next, onto: town.pre.length}
}

function tradeAt(words: readonly Word[], from: number): Part | undefined {
  const first = articles(words, from)?.next ?? from
  const last = first > from ? first + MOST_BETWEEN : first
  for (let at = first; at <= last && words[at] && !words[at]!.isMark; at++) {
    const trades = [telling(words, at), weak(words, at), things(words, at)]
    const next = Math.max(...trades.map(trade => trade?.next ?? 0))
    if (next) return {kind: 'trade', from, own: from, next}
  }
  return undefined
}

function roomsAt(words: readonly Word[], from: number): Part | undefined {
  const count = numberAt(words, from)
  if (!count || count.isArticle) return undefined
  const room = rooms(words, moreRooms(words, count.next)?.next ?? count.next)
  return room && {kind: 'rooms', from, own: from, next: room.next}
}

function peopleAt(sentence: Sentence, from: number): Part | undefined {
  const {words} = sentence
  const own = (weAre(words, from) ?? forSome(words, from))?.next ?? from
  const sum = sumAt(sentence, own)
  if (sum) return {kind: 'people', from, own, next: sum.next}
  const count = numberAt(words, own)
  const isCount = count && !count.isArticle && (own > from || count.pre.endsWith('ل'))
  return isCount ? {kind: 'count', from, own, next: count.next} : undefined
}

/** A sentence that is looked through. Only where it tells of a business, a taxi and a clinic are trades. */
export interface Telling extends Sentence {
  ofBusiness: boolean
}

/** What a sentence tells at one of its words. */
export function partAt(sentence: Telling, from: number): Part | undefined {
  const {words, ofBusiness} = sentence
  if (!words[from] || words[from].isMark || !isFree(sentence, from)) return undefined
  const people = peopleAt(sentence, from)
  if (people?.kind === 'people') return people
  const own = lasting(words, from)?.next ?? from
  const length = lengthAt(words, own)
  if (length) return {kind: 'length', from, own, next: length.next}
  const day = daysAt(sentence, from)
  if (day) return day
  const hour = hourAt(sentence, from)
  if (hour) return {kind: 'hour', from, ...hour}
  const half = partsOfDay(words, from)
  if (half) return {kind: 'half', from, own: from, next: half.next}
  const trade = ofBusiness ? tradeAt(words, from) : undefined
  return roomsAt(words, from) ?? placeAt(words, from) ?? trade ?? people
}

export function partsOf(sentence: Telling): Part[] {
  const parts: Part[] = []
  for (let at = 0; at < sentence.words.length; ) {
    const part = partAt(sentence, at)
    if (part) parts.push(part)
    at = part?.next ?? at + 1
  }
  return parts
}

const MOST_OF_NAME = 5
/** "La gare de Rabat" is one name. Without its stroke "l" is Moroccan, and leads to one. */
const joinsName = oneOf('de|d|du|of|la|le|l')
const isJoined = ({text, words}: Sentence, at: number) =>
  joinsName(words, at) !== undefined &&
  (words[at]!.text !== 'l' || "'’".includes(text[words[at]!.to] ?? ' '))

/** Arabic writes "to the" and "in the" onto a name: "للمحطة", "فالدار". */
export const isLedOnto = ({text}: Word) => /^(?:لل|[فب]ال)../.test(text)

/** "L'aéroport" has an article, and without its accent "à" is an English one, too: "a burger". */
function isArticle({text, words}: Sentence, at: number) {
  const {text: word, from, to} = words[at]!
  if (word === 'l') return "'’".includes(text[to] ?? ' ')
  const isPlain = word === 'a' && text[from]!.toLowerCase() === 'a'
  return isPlain && !(towns(words, at + 1) ?? articles(words, at + 1))
}

/** "To open a shop" leads nowhere. */
const verbs = oneOf(
  'open|start|sell|make|go|get|be|have|book|eat|stay|sleep|run|rent|find|reserve|order|see|buy|set up',
)

/** The name of a place that no list has, by what leads to it: "to the station". It ends where something else is told. */
export function nameAt(sentence: Telling, from: number): Part | undefined {
  const {words} = sentence
  if (!words[from]) return undefined
  const start = fromWords(words, from)
  const lead = isArticle(sentence, from) ? undefined : (start ?? placeWords(words, from))
  const own = lead?.pre === '' ? lead.next : from
  const isNone = verbs(words, own) || months(words, own) || isVerb(sentence, own)
  if (own > from && isNone) return undefined
  const last = Math.min(words.length, own + MOST_OF_NAME)
  let next = own
  for (; next < last && !words[next]!.isMark && !turnsSoon(words, next); next++) {
    const isLead =
      isLedOnto(words[next]!) || (fromWords(words, next) ?? placeWords(words, next))?.pre === ''
    if (next > own && isLead && !isJoined(sentence, next) && !isArticle(sentence, next)) break
    const part = partAt(sentence, next)
    if (part && part.kind !== 'place' && part.kind !== 'from') break
  }
  if (next <= own) return undefined
  return {kind: start && own > from ? 'from' : 'place', from, own, next, isName: true}
}

const orders = oneOf('taxi|cab|ride|course|trajet|طاكسي|تاكسي|رحله')

/** The names in a sentence beside its parts. Its first words can be one without anything that leads to them. */
export function namesOf(sentence: Telling, parts: readonly Part[]): Part[] {
  const {words} = sentence
  const names: Part[] = []
  for (let at = 0; at < words.length; ) {
    const told = parts.find(({from, next}) => from <= at && at < next)
    const isPlace = !told || told.kind === 'place' || told.kind === 'from'
    const name = isPlace ? nameAt(sentence, at) : undefined
    const isLed = name && (name.own > at || isLedOnto(words[at]!))
    if (isLed) names.push(name)
    at = (isLed ? name : isPlace ? undefined : told)?.next ?? at + 1
  }
  const first = nameAt(sentence, 0)
  const isName = first?.own === 0 && !says({words: words.slice(0, first.next)}, orders)
  return isName ? [...names, first] : names
}
