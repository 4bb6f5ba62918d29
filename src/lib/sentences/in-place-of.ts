import {endsSomething, isLast, type Mention} from './mentions'
import {numberAt} from './numbers'
import {sumAt} from './people'
import {articles, isLedOnto, type Part, type PartKind} from './said-parts'
import type {Sentence} from './sentence'
import {towns} from './towns'
import {dishes, telling} from './trades'
import type {Turn} from './turns'
import {oneOf, type Word} from './words'

/** Words of a sentence, up to the first one behind them. */
export type Span = readonly [first: number, next: number]

export interface Edit {
  from: number
  to: number
  text: string
}
/** What comes in the place of something else, and the first word behind it. */
export interface Change {
  edits: Edit[]
  next: number
  /** What is said for the first time there. */
  more?: string
}
export const textOf = ({text, words}: Sentence, [first, next]: Span) =>
  text.slice(words[first]!.from, words[next - 1]!.to)

export const edit = (
  {words}: Pick<Sentence, 'words'>,
  [first, next]: Span,
  text: string,
  onto = 0,
): Edit => ({
  from: words[first]!.from + onto,
  to: words[next - 1]!.to,
  text,
})

const SAME: Partial<Record<PartKind, PartKind>> = {count: 'people', from: 'place'}
/** Whoever says anew where they start has not taken back where to. */
export const isSame = (part: Part, old: Part) =>
  (SAME[part.kind] ?? part.kind) === (SAME[old.kind] ?? old.kind) &&
  (part.kind !== 'from' || old.kind === 'from') &&
  (old.kind !== 'from' || part.own === part.from || part.kind === 'from')

/** How a day is named: by its date, as a weekday, by how far away it is. */
const shapeOf = (mention?: Mention) => Object.keys(mention?.day ?? {})[0]

/** Which words of a part another one replaces. */
export function wordsOfOld(sentence: Sentence, old: Part, part: Part): Span {
  const isLed = part.isName
    ? isLedOnto(sentence.words[part.own]!)
    : part.own > part.from && !old.isName
  const whole: Span = [isLed ? old.from : old.own, old.next]
  if (part.kind === 'people' && old.kind === 'people')
    return sameInSum(sentence, old, part) ?? whole
  const [day, ...more] = part.days ?? []
  const last = old.days?.at(-1)
  const isRange = last !== undefined && (last.join === 'to' || isLast(last))
  // "From Monday to Wednesday, no, Thursday" begins on Monday, and "from 3 to 5 January, no, tomorrow" tomorrow.
  const isAlike = day?.join !== undefined || shapeOf(day) === shapeOf(last)
  if (!day || !isRange || more.length || !isAlike) return whole
  if (day.join === 'from') return [old.from, old.days![0]!.next]
  if (day.join && !endsSomething(day)) return whole
  return [day.join ? last.from : last.own, last.next]
}

/** "2 adults and 1 kid, no, 2 kids" are two adults still. */
function sameInSum(sentence: Sentence, old: Part, part: Part): Span | undefined {
  const some = sumAt(sentence, part.own)
  if (!some || some.isSum) return undefined
  for (let at = old.next - 1; at > old.own; at--) {
    const one = sumAt(sentence, at)
    if (one?.next === old.next && numberAt(sentence.words, at))
      return one.children > 0 === some.children > 0 ? [at, old.next] : undefined
  }
  return undefined
}

const near = oneOf('near|pres|vers|قرب|7da|hda')
const within = oneOf('in|at|dans|في|ف|f')

/** "In Fes, actually in the medina", "no, near the gate": it tells more of the town. */
export function isWithin(
  {text, words}: Sentence,
  town: Part,
  {isName, from, own}: Part,
  {isSoft}: Turn,
) {
  const isTown = towns(words, town.own) !== undefined
  const first = text[words[town.own]!.from]!
  const isCalled = isTown || first !== first.toLowerCase()
  const isSpot = articles(words, own) !== undefined
  if (!isName) return false
  if (isSpot && near(words, from)) return isSoft || isTown
  // "At home, actually at the hotel" is another place.
  if (isSpot && within(words, from)) return isCalled
  return isSoft && isTown && own === from
}

/** The first words of all, with nothing that leads to them. */
const isWhole = ({isName, own}: Part) => isName === true && own === 0

const one = oneOf('a|an|un|une|شي|chi|wahd')
/** "Tajine", "2 tacos". */
export function isDish(words: readonly Word[], at: number) {
  const count = numberAt(words, at)
  const noun = count?.isArticle === false ? count.next : at
  return telling(words, noun)?.value.kind === 'food' || dishes(words, noun) !== undefined
}

/**
 * What a name without anything that leads to it takes the place of: the one just before, or, with only times
 * and people between, what is like it. "To the airport at 5, no, the station", "pizza at 8, no, a burger".
 */
function nameInstead(
  {words}: Sentence,
  {own}: Part,
  before: readonly Part[],
  {from}: Turn,
): Part | undefined {
  const places = before.filter(({kind}) => kind === 'place' || kind === 'from')
  const beside = places.findLast(({next}) => next === from)
  const isThing = one(words, own) !== undefined || isDish(words, own)
  if (!isThing && (beside || !articles(words, own))) return beside
  const isAlike = (place: Part) =>
    isThing === (isWhole(place) && !(articles(words, place.own) && !one(words, place.own)))
  const old = places.findLast(isAlike)
  const isTold = (at: number) =>
    words[at]!.isMark || before.some(part => part.from <= at && at < part.next)
  for (let at = old?.next ?? from; at < from; at++) if (!isTold(at)) return beside
  return old ?? beside
}

/** The part that another one takes the place of. */
export function oldFor(
  sentence: Sentence,
  part: Part,
  before: readonly Part[],
  turn: Turn,
): Part | undefined {
  const {from, own, isName} = part
  // "Gare de Rabat, no, gare Agdal" is one name in place of another.
  const all = isName ? before.find(one => one.next === turn.from && isWhole(one)) : undefined
  const isLoose = isName && own === from && !isLedOnto(sentence.words[from]!)
  return isLoose
    ? (all ?? nameInstead(sentence, part, before, turn))
    : (before.findLast(one => isSame(part, one) && !isWhole(one)) ?? all)
}
