import {dateAt, months, the} from './dates'
import {isVague} from './days'
import {type Change, type Edit, edit, type Span, textOf} from './in-place-of'
import {numberAt} from './numbers'
import {forSome} from './people'
import {type Part, partAt, type Telling} from './said-parts'
import type {Turn} from './turns'
import {unclearAt} from './unclear-times'
import {oneOf, type Word} from './words'

/** "2 people, no, 3", "for 8 pm, no, for 9": the number alone is another one. */
export function numberInstead(
  sentence: Telling,
  before: readonly Part[],
  turn: Turn,
): Change | undefined {
  const {words} = sentence
  const first = forSome(words, turn.next)?.next ?? turn.next
  const number = numberAt(words, first)
  const behind = words[number?.next ?? 0]
  if (!number || number.isArticle) return undefined
  const old = before.flatMap(part => numberIn(words, part) ?? []).at(-1)
  if (old === undefined) return undefined
  // "In 10 minutes, no, 20 minutes".
  const isAgain = isSameNoun(behind, words[numberAt(words, old)!.next])
  if (behind && !behind.isMark && !isAgain && !partAt(sentence, number.next)) return undefined
  // "7:30, no, 8" is eight.
  const isTime =
    words[old + 1]?.isGlued && words[old + 2]?.isGlued && words[old + 2]?.number !== undefined
  const span: Span = [old, isTime ? old + 3 : numberAt(words, old)!.next]
  const text = textOf(sentence, [first, number.next])
  return {edits: [edit(sentence, span, text)], next: isAgain ? number.next + 1 : number.next}
}

/** "1 hour" and "2 hours". */
const isSameNoun = (one?: Word, other?: Word) =>
  one?.forms.some(({text}) => other?.forms.some(form => form.text === text)) === true

const inThe = oneOf('in|of|en|de|d|في|f')

/** "The 3rd of January, no, February". */
export function monthInstead(
  sentence: Telling,
  before: readonly Part[],
  turn: Turn,
): Change | undefined {
  const {words} = sentence
  const first = inThe(words, turn.next)?.next ?? turn.next
  const month = months(words, first)
  const old = before.findLast(({kind}) => kind === 'day')
  if (!month || !old || dateAt(words, first)) return undefined
  const text = textOf(sentence, [first, month.next])
  const edits: Edit[] = []
  for (let at = old.from; at < old.next; at++)
    if (months(words, at)) edits.push(edit(sentence, [at, at + 1], text))
  if (edits.length) return {edits, next: month.next}
  // "On the 3rd, no, in February", but "on Saturday, no, in February" names no day any more.
  const isDate = old.days?.every(({day}) => day && 'day' in day)
  const whole = textOf(sentence, [turn.next, month.next])
  const last: Span = isDate ? [old.next - 1, old.next] : [old.from, old.next]
  const instead = isDate ? `${textOf(sentence, last)} ${text}` : whole
  return {edits: [edit(sentence, last, instead)], next: month.next}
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

const later = oneOf('later')

/** "At 8, no, after work", "Saturday, no, next month": what was taken back holds no more, and nothing else is known. */
export function openInstead(
  {words}: Telling,
  before: readonly Part[],
  {next, isPaused}: Turn,
): Change | undefined {
  const hour = before.findLast(({kind}) => kind === 'hour')
  const day = before.findLast(({kind}) => kind === 'day')
  const isDay = isVague(words, next) || isVague(words, the(words, next)?.next ?? next)
  // "At 8, no later" is at eight.
  const isUnclear = unclearAt(words, next) !== undefined && (isPaused || !later(words, next))
  const old = isDay ? day : isUnclear ? (hour ?? day) : undefined
  return old && {edits: [edit({words}, [old.from, old.next], '')], next}
}
