import {months} from './dates'
import {denialAt, denialBefore, denies} from './denied'
import {
  type Change,
  type Edit,
  edit,
  isDish,
  isSame,
  isWithin,
  oldFor,
  textOf,
  wordsOfOld,
} from './in-place-of'
import {numberAt} from './numbers'
import {
  articles,
  isLedOnto,
  nameAt,
  namesOf,
  type Part,
  partAt,
  partsOf,
  type Telling,
} from './said-parts'
import {type Sentence, sentenceOf} from './sentence'
import {withAddresses} from './streets'
import {monthInstead, numberInstead, openInstead} from './times-instead'
import {isSigh, type Turn, turnAt, turnsAt} from './turns'
import {oneOf} from './words'

const but = oneOf('but|mais|بل|ولكن|لكن|walakin|walakine|lakin|wlakin')
const noName = oneOf(
  'i|me|us|we|him|her|them|you|moi|vous|toi|lui|bit|little|peu|late|thanks|thank you|please|problem|hurry|rush|need|worries|idea|way|one|more|merci|je|on|nous|probleme|شكرا|مشكل|chokran|mochkil',
)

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
  // "No pizza", but "no, two pizzas".
  const isMeant = !turn.isWithout || numberAt(words, at) !== undefined
  const isNamed = isCapital || articles(words, at) || (isDish(words, at) && isMeant)
  const isSaid = isLed || (isFirst && (isNamed || turn.isPaused))
  return isSaid ? name : undefined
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
    const old = oldFor(sentence, part, left, turn)
    // Days from one to another leave no place for a number of nights.
    const length = days.length > 1 ? left.findLast(({kind}) => kind === 'length') : undefined
    if (old && isWithin(sentence, old, part, turn)) return undefined
    if (!edits.length && !old && !length) return undefined
    // "À la gare, non, à Fès" has its "à" already.
    const isLed = isName || (old?.isName && old.own > old.from)
    const text = textOf(sentence, [isLed ? own : from, part.next]) + monthOf(sentence, old, part)
    // "للمطار، لا، المحطة" is "ل المحطة".
    const isBare = !isLedOnto(words[own]!) && !part.onto && (isName || own === from)
    const isOnto = isBare && old?.isName && isLedOnto(words[old.own]!)
    if (old) {
      const onto = isOnto ? 1 : own === from && !part.onto ? old.onto : 0
      edits.push(edit(sentence, wordsOfOld(sentence, old, part), isOnto ? ` ${text}` : text, onto))
      left = left.filter(one => one.next <= old.from || one.from >= old.next)
    }
    if (length) edits.push(edit(sentence, [length.from, length.next], old ? '' : text))
    if (!old && !length) more += ` ${textOf(sentence, [from, part.next])}`
    next = part.next
  }
  return edits.length ? {edits, next, more} : undefined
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
  const meant = [...parts, ...namesOf(sentence, parts)].filter(
    ({from}) => denialBefore(words, from) === undefined,
  )
  let turns = 0
  for (let from = 0; from < words.length && turns < MOST_TURNS; from++) {
    const turn = turnAt(sentence, from)
    const first = turn ? undefined : denialAt(words, from)
    if (turn || first) turns++
    const before = turn ? meant.filter(({next}) => next <= from) : []
    const change = turn
      ? (openInstead(sentence, before, turn) ??
        partsInstead(sentence, before, turn) ??
        numberInstead(sentence, before, turn) ??
        monthInstead(sentence, before, turn))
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
  let said = withoutSighs(sentence)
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

function withoutSighs(sentence: Sentence): Sentence {
  const {text, words} = sentence
  if (!words.some((_, at) => isSigh(sentence, at))) return sentence
  const kept = words.map(({from}, at) =>
    isSigh(sentence, at) ? '' : text.slice(from, words[at + 1]?.from),
  )
  return sentenceOf(text.slice(0, words[0]!.from) + kept.join(''))
}

const mayChange = ({words}: Sentence) =>
  words.some((_, at) => turnsAt(words, at) || denies(words, at) !== undefined)
