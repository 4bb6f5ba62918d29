/*
 * Builds the timed calls about partners: pieces shared, split or lost, and a seat's `tamenka`.
 * `newsCallsFor` first collects the deaths of shared pieces, then walks the events, and a
 * `tamenka` can strike one of those deaths off the list. What remains on the list is added at the
 * end. The names go into the messages twice, isolated for the sentence and joined with a lam as
 * further values.
 */
import {msg, plural} from '@lingui/core/macro'
import {isEdition2} from '../engine/lookups'
import type {SigEvent, SigState} from '../engine/types'
import type {CallWords, IsMine, TimedWords, Translate} from './call'
import {iso, lamJoined, sayWith} from './inline'
import {redoufWord} from './redouf'
import {SAY} from './say'

/** `delay`: when it shows, in milliseconds from the start of the step's animation. */
export interface VozNews {
  event: SigEvent
  delay: number
}

export interface SigDeath {
  /** The piece's id. */
  piece: number
  delay: number
}

interface SharedDeath {
  delay: number
  owners: number[]
}

/** The calls about what happens between partners. `state` is the match after the step. */
export function newsCallsFor(
  news: VozNews[],
  state: SigState,
  names: string[],
  translate: Translate,
  isMine: IsMine,
  deaths: SigDeath[] = [],
): TimedWords[] {
  // A list of this call's own, which the loop shortens; it must be complete before the first event
  // is looked at.
  const shared = sharedDeaths(state, deaths)
  const calls: TimedWords[] = []
  for (const {event, delay} of news) {
    if (event.type === 'tamenka') {
      // The seat's own call tells of the piece, too.
      const told = shared.findIndex(
        death => death.delay === delay && death.owners.includes(event.seat),
      )
      // One `tamenka` removes one death at most, and only with the same delay and the seat among
      // the owners. A death at 300 stays beside a `tamenka` at 700, and both are told.
      if (told >= 0) shared.splice(told, 1)
      const words: CallWords = {big: SAY.tamenka, small: names[event.seat] ?? '', tone: 'ember'}
      calls.push({delay, words})
      continue
    }
    const small = redoufLine(event, state, names, translate, isMine)
    // Events without a line, such as `redouf`, are skipped here.
    if (small === null) continue
    const tone = event.type === 'redouf-off' ? 'plain' : 'gold'
    calls.push({delay, words: {big: redoufWord(translate), small, tone, long: true}})
  }
  // The deaths stand after the news whatever their delay is, so the result isn't sorted by time.
  return [
    ...calls,
    ...shared.map(({delay, owners}): TimedWords => {
      const small = sharedLine(owners, names, translate, isMine)
      return {delay, words: {big: redoufWord(translate), small, tone: 'ember'}}
    }),
  ]
}

function sharedDeaths(state: SigState, deaths: SigDeath[]): SharedDeath[] {
  if (!isEdition2(state) || state.rules.sharib) return []
  return deaths.flatMap(({piece: id, delay}) => {
    const piece = state.pieces[id]
    // An id without a piece gives undefined, which is not below 0, so it ends as an empty list.
    // The same holds for a piece that is still alive.
    const owners = piece?.at < 0 ? (piece.owners ?? []) : []
    return owners.length >= 2 ? [{delay, owners}] : []
  })
}

function redoufLine(
  event: SigEvent,
  state: SigState,
  names: string[],
  translate: Translate,
  isMine: IsMine,
): string | null {
  const message = redoufMessage(event, state, names, isMine)
  // The second check narrows the type, so that `for` and `by` can be read below.
  if (!message || !('for' in event)) return null
  // These values are for languages that write "to" into the name; the messages here don't use
  // them.
  const [toName, toBy] = [event.for, event.by].map(seat => lamJoined(names[seat] ?? ''))
  return sayWith(translate, message, {toName, toBy})
}

function redoufMessage(event: SigEvent, state: SigState, names: string[], isMine: IsMine) {
  if (!('for' in event)) return null
  // `name` is always the seat in `for`, and `by` the one that acted. A missing name becomes an
  // empty string, not "undefined".
  const [name, by] = [event.for, event.by].map(seat => iso(names[seat] ?? ''))
  const mine = isMine(event.by)
  switch (event.type) {
    case 'redouf-made': {
      const count = event.pieces.length
      return mine
        ? msg`${plural(count, {
            one: `You and ${name} share a piece`,
            other: `You and ${name} share # pieces`,
          })}`
        : msg`${plural(count, {
            one: `${by} and ${name} share a piece`,
            other: `${by} and ${name} share # pieces`,
          })}`
    }
    case 'redouf-split': {
      // `event.mine` holds pieces, while the `mine` above tells whether the acting seat is the
      // viewer's.
      const count = event.mine.length
      return mine
        ? msg`${plural(count, {
            one: `A piece of your own; ${name} keeps what you shared`,
            other: `# pieces of your own; ${name} keeps what you shared`,
          })}`
        : msg`${plural(count, {
            one: `A piece for ${by}; ${name} keeps what they shared`,
            other: `# pieces for ${by}; ${name} keeps what they shared`,
          })}`
    }
    case 'redouf-off':
      // `state` is the match after the step, so a piece just freed for the seat counts already. A
      // piece shared with this same partner doesn't.
      return hasOwnWithout(state, event.for, event.by)
        ? msg`${name} has a piece again`
        : msg`No piece left to share`
    default:
      return null
  }
}

/** Some living piece is the seat's and not the partner's. */
const hasOwnWithout = (state: SigState, seat: number, partner: number) =>
  state.pieces.some(
    ({at, owners}) => at >= 0 && owners?.includes(seat) && !owners.includes(partner),
  )

function sharedLine(
  [first, second]: number[],
  names: string[],
  translate: Translate,
  isMine: IsMine,
): string {
  const [one, other] = [first, second].map(seat => iso(names[seat] ?? ''))
  // Both seats are the viewer's or neither is, so there is no "you" to set against a partner, and
  // both names are told.
  if (isMine(first) === isMine(second)) {
    return translate(msg`The piece of ${one} and ${other} is gone`)
  }
  // Exactly one of the two is the viewer's here, so the name left is the partner's.
  const name = isMine(first) ? other : one
  return translate(msg`The piece that you shared with ${name} is gone`)
}
