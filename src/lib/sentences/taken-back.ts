import {months} from './dates'
import {denialAt, denialBefore, denies} from './denied'
import {endsSomething} from './mentions'
import {numberAt} from './numbers'
import {forSome, sumAt} from './people'
import {
  articles,
  isLedOnto,
  nameAt,
  namesOf,
  type Part,
  type PartKind,
  partAt,
  partsOf,
  type Telling,
} from './said-parts'
import {type Sentence, sentenceOf} from './sentence'
import {withAddresses} from './streets'
import {towns} from './towns'
import {type Turn, turnAt, turnsAt} from './turns'
import {oneOf, type Word} from './words'

const but = oneOf('but|mais|بل|ولكن|لكن|walakin|walakine|lakin|wlakin')
const noName = oneOf(
  'i|me|us|we|him|her|them|you|moi|vous|toi|lui|bit|little|peu|late|thanks|thank you|please|problem|hurry|rush|need|worries|idea|way|one|more|merci|je|on|nous|probleme|شكرا|مشكل|chokran|mochkil',
)

interface Edit {
  from: number
  to: number
  text: string
}
/** What comes in the place of something else, and the first word behind it. */
interface Change {
  edits: Edit[]
  next: number
  /** What is said for the first time there. */
  more?: string
}
type Span = readonly [first: number, next: number]

const textOf = ({text, words}: Sentence, [first, next]: Span) =>
  text.slice(words[first]!.from, words[next - 1]!.to)

const edit = ({words}: Sentence, [first, next]: Span, text: string, onto = 0): Edit => ({
  from: words[first]!.from + onto,
  to: words[next - 1]!.to,
  text,
})

const SAME: Partial<Record<PartKind, PartKind>> = {count: 'people', from: 'place'}
/** Whoever says anew where they start has not taken back where to. */
const isSame = (part: Part, old: Part) =>
  (SAME[part.kind] ?? part.kind) === (SAME[old.kind] ?? old.kind) &&
  (part.kind !== 'from' || old.kind === 'from') &&
  (old.kind !== 'from' || part.own === part.from || part.kind === 'from')

/** Which words of a part another one replaces. */
function replaced(sentence: Sentence, old: Part, part: Part): Span {
  const isLed = part.isName
    ? isLedOnto(sentence.words[part.own]!)
    : part.own > part.from && !old.isName
  const whole: Span = [isLed ? old.from : old.own, old.next]
  if (part.kind === 'people' && old.kind === 'people')
    return sameInSum(sentence, old, part) ?? whole
  const [day, ...more] = part.days ?? []
  const last = old.days?.at(-1)
  const isRange = last?.join === 'to' || last?.join === 'until'
  // "From Monday to Wednesday, no, Thursday" begins on Monday.
  if (!day || !isRange || more.length) return whole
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

/** What is told behind a turn. Without anything that leads to it a name must look like one. */
function partBehind(sentence: Telling, at: number, turn: Turn): Part | undefined {
  const {text, words} = sentence
  const part = partAt(sentence, at)
  if (part) {
    const isNoun = part.kind === 'trade' && !articles(words, at)
    return isNoun && turn.isWithout && at === turn.next ? undefined : part
  }
  const name = sentence.ofBusiness ? undefined : nameAt(sentence, at)
  if (!name || noName(words, articles(words, name.own)?.next ?? name.own)) return undefined
  const {from} = words[name.own]!
  const isCapital = text[from] !== text[from]!.toLowerCase()
  const isFirst = at === turn.next
  const isLed = name.own > at || isLedOnto(words[at]!)
  const isSaid = isLed || (isFirst && (isCapital || articles(words, at) || turn.isPaused))
  return isSaid ? name : undefined
}

const beside = oneOf('in|near|at|dans|pres|vers|في|قرب|ف|f|7da|hda')

/** "In Fes, actually in the medina", "no, near the gate": it tells more of the town. */
function isWithin({words}: Sentence, town: Part, {isName, from, own}: Part, {isSoft}: Turn) {
  const isBeside = beside(words, from) !== undefined && articles(words, own) !== undefined
  const isTown = towns(words, town.own) !== undefined
  return isName === true && (isBeside ? isSoft || isTown : isSoft && isTown)
}

/** The first words of all, with nothing that leads to them. */
const isWhole = ({isName, own}: Part) => isName === true && own === 0

const one = oneOf('a|an|un|une|شي|chi|wahd')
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
  if (beside || !articles(words, own)) return beside
  const old = places.findLast(place => isWhole(place) === (one(words, own) !== undefined))
  const isTold = (at: number) =>
    words[at]!.isMark || before.some(part => part.from <= at && at < part.next)
  for (let at = old?.next ?? from; at < from; at++) if (!isTold(at)) return undefined
  return old
}

/** "The 5th of March, no, the 6th" is in March, too. */
function monthOf(sentence: Sentence, old: Part | undefined, {days = []}: Part): string {
  const {words} = sentence
  const isOpen = days.length > 0 && days.every(({day}) => day && 'day' in day && !day.month)
  if (!isOpen || !old?.days) return ''
  for (let at = old.own; at < old.next; at++)
    if (months(words, at)) return ` ${textOf(sentence, [at, at + 1])}`
  return ''
}

/** "Saturday for 2, no, Sunday for 3": what is said anew, each in the place of its kind. */
function partsInstead(sentence: Telling, before: readonly Part[], turn: Turn): Change | undefined {
  let left = before
  const edits: Edit[] = []
  let more = ''
  let {next} = turn
  for (let part = partBehind(sentence, next, turn); part; part = partBehind(sentence, next, turn)) {
    const {words} = sentence
    const {from, own, isName, days = []} = part
    const isLoose = isName && own === from && !isLedOnto(words[from]!)
    // "Gare de Rabat, no, gare Agdal" is one name in place of another.
    const all = isName ? left.find(one => one.next === turn.from && isWhole(one)) : undefined
    const old = isLoose
      ? (all ?? nameInstead(sentence, part, left, turn))
      : (left.findLast(one => isSame(part!, one) && !isWhole(one)) ?? all)
    // Days from one to another leave no place for a number of nights.
    const length = days.length > 1 ? left.findLast(({kind}) => kind === 'length') : undefined
    if (old && isWithin(sentence, old, part, turn)) return undefined
    if (!edits.length && !old && !length) return undefined
    const text = textOf(sentence, [isName ? own : from, part.next]) + monthOf(sentence, old, part)
    // "للمطار، لا، المحطة" is "ل المحطة".
    const isOnto = isName && old?.isName && isLedOnto(words[old.own]!) && !isLedOnto(words[own]!)
    if (old) {
      const onto = isOnto ? 1 : own === from && !part.onto ? old.onto : 0
      edits.push(edit(sentence, replaced(sentence, old, part), isOnto ? ` ${text}` : text, onto))
      left = left.filter(one => one.next <= old.from || one.from >= old.next)
    }
    if (length) edits.push(edit(sentence, [length.from, length.next], old ? '' : text))
    if (!old && !length) more += ` ${textOf(sentence, [from, part.next])}`
    next = part.next
  }
  return edits.length ? {edits, next, more} : undefined
}

/** "2 people, no, 3", "for 8 pm, no, for 9": the number alone is another one. */
function numberInstead(sentence: Telling, before: readonly Part[], turn: Turn): Change | undefined {
  const {words} = sentence
  const first = forSome(words, turn.next)?.next ?? turn.next
  const number = numberAt(words, first)
  const behind = words[number?.next ?? 0]
  if (!number || number.isArticle) return undefined
  if (behind && !behind.isMark && !partAt(sentence, number.next)) return undefined
  const old = before.flatMap(part => numberIn(words, part) ?? []).at(-1)
  if (old === undefined) return undefined
  // "7:30, no, 8" is eight.
  const isTime =
    words[old + 1]?.isGlued && words[old + 2]?.isGlued && words[old + 2]?.number !== undefined
  const span: Span = [old, isTime ? old + 3 : numberAt(words, old)!.next]
  const text = textOf(sentence, [first, number.next])
  return {edits: [edit(sentence, span, text)], next: number.next}
}

/** Where the number of a part stands that a later one can replace. */
function numberIn(words: readonly Word[], {kind, own, next, days}: Part): number | undefined {
  if (kind === 'place' || kind === 'from' || kind === 'trade') return undefined
  const first = days?.at(-1)?.own ?? own
  const numbers = words.flatMap((_, at) =>
    at >= first && at < next && numberAt(words, at)?.isArticle === false ? [at] : [],
  )
  return kind === 'people' ? numbers.at(-1) : numbers[0]
}

/** "Not at 7 but at 8", "3 people, not 2": what is denied, where the same is told elsewhere. */
function deniedAt(
  sentence: Telling,
  parts: readonly Part[],
  from: number,
  first: number,
): Change | undefined {
  const {words} = sentence
  const number = numberAt(words, first)
  const part = partAt(sentence, first)
  const next = part?.next ?? number?.next ?? from
  const other = but(words, words[next]?.text === ',' ? next + 1 : next)
  if (number && !number.isArticle && other && numberAt(words, other.next))
    return {edits: [], next: other.next}
  // Days are denied one by one, and trades in their own way.
  if (!part || part.kind === 'day' || part.kind === 'trade') return undefined
  const isTold = parts.some(
    one => (one.next <= from || one.from >= next) && isSame(one, part) && isSame(part, one),
  )
  return isTold ? {edits: [], next: other?.next ?? next} : undefined
}

/** What is changed first. */
function changeIn(sentence: Telling): Edit[] | undefined {
  const {words} = sentence
  const parts = partsOf(sentence)
  const meant = [...parts, ...namesOf(sentence)].filter(
    ({from}) => denialBefore(words, from) === undefined,
  )
  let turns = 0
  for (let from = 0; from < words.length && turns < MOST_TURNS; from++) {
    const turn = turnAt(sentence, from)
    const first = turn ? undefined : denialAt(words, from)
    if (turn || first) turns++
    const before = turn ? meant.filter(({next}) => next <= from) : []
    const change = turn
      ? (partsInstead(sentence, before, turn) ?? numberInstead(sentence, before, turn))
      : first && deniedAt(sentence, parts, from, first)
    if (change) {
      const {edits, next, more = ''} = change
      return [...edits, edit(sentence, [from, next], more)]
    }
    if (turn) from = turn.next - 1
  }
  return undefined
}

/** Nobody corrects themselves more often. */
const MOST_CHANGES = 4
/** Nor says "no" so often. */
const MOST_TURNS = 8

/**
 * A sentence without what was taken back in it: "on Saturday, no, Sunday" is "on Sunday". Every reader
 * begins with it, so none has to know of it. Its text is then another one, too.
 */
export function withoutTakenBack(sentence: Sentence, ofBusiness = false): Sentence {
  let said = sentence
  for (let change = 0; change < MOST_CHANGES && mayChange(said); change++) {
    const edits = changeIn({...withAddresses(said), ofBusiness})
    if (!edits) break
    let {text} = said
    for (const {from, to, text: own} of edits.toSorted((a, b) => b.from - a.from))
      text = text.slice(0, from) + own + text.slice(to)
    said = sentenceOf(text)
  }
  return said
}

const mayChange = ({words}: Sentence) =>
  words.some((_, at) => turnsAt(words, at) || denies(words, at) !== undefined)
