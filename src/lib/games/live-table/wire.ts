import {isRecord} from '@/base/values'
import {isTame} from '@/lib/games/stored'
import {type Card, isCard} from '@/lib/ronda/deck'
import type {Seat} from '@/lib/ronda/seats'
import type {RondaCallsResult, RondaEvent, RondaState} from '@/lib/ronda/types'
import {eventsFor, spectatorView} from '@/lib/ronda/view'
import {safePicture} from '@/lib/voz/people/picture'
import {KNOCK_MS} from './guest-seat'

/** Tables of other versions are not understood. */
export const SEAT_WIRE = 1

const MOST_ID_LETTERS = 32
const OFFER_DIGITS = 10

interface Head {
  g: 'ronda'
  v: typeof SEAT_WIRE
}

/** The host offers the guest's place to one person. */
interface Knock extends Head {
  knock: true
  to: string
  id: string
  /** How long it still waits. */
  ms: number
}

/** The guest takes the place. */
interface Sit extends Head {
  sit: string
}

/** The guest's cards, for them alone. */
export interface HandMessage extends Head {
  hand: true
  key: string
  seq: number
  to: string
  cards: readonly Card[]
  called: RondaCallsResult | null
}

/** Host first, then guest. */
type Two<T> = readonly [T, T]

export interface TableMessage extends Head, ReturnType<typeof roomView> {
  key: string
  /** The number of the last step. */
  seq: number
  thinking: Seat | null
  clockMs: number | null
  names: Two<string>
  dids: Two<string | null>
  avatars: Two<string | null>
  /** The guest's play that was handled last. */
  answered: string | null
}

interface Play extends Head {
  key: string
  id: string
  seq: number
  card: Card
}

const HEAD: Head = {g: 'ronda', v: SEAT_WIRE}

export const withHead = <Body extends object>(body: Body) => ({...HEAD, ...body})

/** What anybody in the room may see of the match and of its last step. */
export const roomView = (state: RondaState, events: readonly RondaEvent[]) => ({
  view: spectatorView(state),
  events: eventsFor(events),
})

/** How long the turn still lasts; nothing where no clock runs. */
export const clockForRoom = (deadline: number | null, now: number) =>
  deadline === null ? null : Math.max(0, deadline - now)

export const newOfferId = () =>
  Math.random()
    .toString(36)
    .slice(2, 2 + OFFER_DIGITS)

function readOwn(message: unknown): Record<string, unknown> | undefined {
  if (typeof message !== 'object' || message === null) return
  const fields = message as Record<string, unknown>
  return fields.g === 'ronda' && fields.v === SEAT_WIRE ? fields : undefined
}

const isShortText = (value: unknown): value is string =>
  typeof value === 'string' && value.length > 0 && value.length <= MOST_ID_LETTERS

/** A play that says all that it must, for the game that is on the table. */
export function readPlay(message: unknown, key: string): Play | undefined {
  const fields = readOwn(message)
  if (!fields || fields.key !== key || !isShortText(fields.id)) return
  if (typeof fields.seq !== 'number' || !isCard(fields.card)) return
  return withHead({key, id: fields.id, seq: fields.seq, card: fields.card})
}

/** The guest has no cards for what the table shows: their line was down. */
export const isAsk = (message: unknown, key: string) => {
  const fields = readOwn(message)
  return fields?.ask === true && fields.key === key
}

export function readKnock(message: unknown, own: string): Knock | undefined {
  const fields = readOwn(message)
  if (fields?.knock !== true || fields.to !== own || !isShortText(fields.id)) return
  const {ms} = fields
  const left = typeof ms === 'number' && ms > 0 ? Math.min(ms, KNOCK_MS) : KNOCK_MS
  return withHead({knock: true as const, to: own, id: fields.id, ms: left})
}

export function readSit(message: unknown): Sit | undefined {
  const fields = readOwn(message)
  return isShortText(fields?.sit) ? withHead({sit: fields.sit}) : undefined
}

/** The guest's own cards. */
export function readHand(message: unknown, own: string): HandMessage | undefined {
  const fields = readOwn(message)
  const {hand, to, key, seq, cards, called} = fields ?? {}
  if (hand !== true || to !== own || typeof key !== 'string' || typeof seq !== 'number') return
  if (!Array.isArray(cards) || !cards.every(isCard)) return
  return withHead({
    hand: true as const,
    key,
    seq,
    to: own,
    cards,
    called: (called ?? null) as RondaCallsResult | null,
  })
}

const isTwo = <T>(value: unknown, isOne: (one: unknown) => one is T): value is Two<T> =>
  Array.isArray(value) && value.length === 2 && value.every(isOne)
const isText = (value: unknown) => typeof value === 'string'
const isTextOrNull = (value: unknown) => value === null || isText(value)
const isNumber = (value: unknown) => typeof value === 'number'
const isNumberOrNull = (value: unknown) => value === null || isNumber(value)
const areCards = (value: unknown): value is Card[] => Array.isArray(value) && value.every(isCard)

/** What is drawn of a match, whoever sent it. */
function isSeen(view: unknown): view is TableMessage['view'] {
  if (!isRecord(view) || !isRecord(view.rules) || !isRecord(view.hand)) return false
  const {rules, scores, phase, hand} = view
  const {counts, piles, table, cards, turn, dealer, deal, deals, stock, result} = hand
  return (
    rules.players === 2 &&
    isText(phase) &&
    isTwo(scores, isNumber) &&
    isTwo(counts, isNumber) &&
    isTwo(piles, areCards) &&
    [table, cards].every(areCards) &&
    [turn, dealer, deal, deals, stock].every(isNumber) &&
    (result === null || isRecord(result))
  )
}

/** The table, for everybody. */
export function readTable(message: unknown): TableMessage | undefined {
  const fields = readOwn(message)
  const {view, events, key, seq, clockMs, thinking, names, dids, avatars, answered} = fields ?? {}
  if (!isText(key) || !isNumber(seq) || !isNumberOrNull(clockMs)) return
  if (!Array.isArray(events) || !events.every(isRecord)) return
  if (!isTwo(names, isText) || !isTwo(dids, isTextOrNull) || !isTwo(avatars, isTextOrNull)) return
  if (!isSeen(view) || !isTame([view, events])) return
  const pictureOf = (seat: 0 | 1) => safePicture(avatars[seat]) ?? null
  return withHead({
    view,
    events: events as TableMessage['events'],
    key,
    seq,
    thinking: isNumber(thinking) ? thinking : null,
    clockMs,
    names,
    dids,
    avatars: [pictureOf(0), pictureOf(1)] as const,
    answered: isText(answered) ? answered : null,
  })
}
