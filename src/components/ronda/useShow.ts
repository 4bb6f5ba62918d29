/*
 * Turns each batch of events into what the cloth shows while cards move. The view already holds
 * the outcome of the batch, so `begin` works out the cards and their flights from the events, and
 * a timer later puts the table of the view in their place. `seq` ties a show to its batch, and
 * `onWay` corrects the pile counts in the meantime. The place of an own card must reach `leave`
 * before its batch does, or the card starts from the seat.
 */
import {useEffect, useState} from 'react'
import type {Card} from '@/lib/ronda/deck'
import {CAPTURE_MS, MS} from '@/lib/ronda/look'
import type {EventBatch} from '@/lib/ronda/match/local'
import {dealMs} from '@/lib/ronda/pace'
import {type Seat, sideOf} from '@/lib/ronda/seats'
import type {RondaView} from '@/lib/ronda/view'
import {originOf, type RondaLayout} from './layout/layout'
import type {From} from './table-cards/Flying'
import type {CaptureShow, Entry, TakeShow} from './table-cards/TableCards'

interface Show {
  seq: number
  /** What lies on the cloth, with what is just leaving it. */
  cards: readonly Card[]
  enter: ReadonlyMap<Card, Entry>
  capture: CaptureShow | null
  take: TakeShow | null
  /** Cards that are on their way to a pile, or out of it, by side. */
  onWay: readonly number[]
  /** How long the cards are under way, in milliseconds. */
  length: number
}

const NO_ENTRIES: ReadonlyMap<Card, Entry> = new Map()

/** Follows the match with the cards on the cloth: what was taken lies there until it has left. */
export function useShow(events: EventBatch, view: RondaView, layout: RondaLayout) {
  const {players} = view.rules
  /** Where the player's own cards of this batch left the hand. */
  const [leaving] = useState(() => new Map<Card, From>())
  const {seq: step, list} = events
  // Effects run after rendering, so `begin` has read its places before a deal clears them. A card
  // that is dealt again must not start from an old place.
  useEffect(() => {
    if (list.some(({type}) => type === 'deal')) leaving.clear()
  }, [step])

  const begin = (): Show => {
    const still: Show = {
      seq: events.seq,
      cards: view.hand.table,
      enter: NO_ENTRIES,
      capture: null,
      take: null,
      onWay: [],
      length: 0,
    }
    const fromOf = (seat: Seat, card: Card): From => {
      const from = seat === view.me ? leaving.get(card) : undefined
      if (!from) return {...originOf(layout, seat), rot: -10, scale: 0.55}
      // Turns a scale relative to the hand card into one relative to the table card, so the size
      // doesn't jump: if hand cards are twice as wide, 1 becomes 2.
      return {...from, scale: ((from.scale ?? 1) * layout.hand.card) / layout.tableCard}
    }
    // The first deal, last take or play decides the show; events after it in the batch get no
    // motion.
    for (const event of events.list) {
      if (event.type === 'deal') {
        const from = {...layout.stocks[event.dealer], rot: 0, scale: 0.6}
        // The hands are dealt before the table: with 3 cards for each of 2 players, the first
        // table card waits 6 steps.
        const first = event.size * players
        const enter = event.table.map((card, i): [Card, Entry] => [
          card,
          {from, delay: (first + i) * MS.dealStep, isDealt: true},
        ])
        return {...still, enter: new Map(enter), length: dealMs(event, players)}
      }
      if (event.type === 'lastTake') {
        const side = sideOf(event.seat, players)
        const onWay = layout.piles.map((_, at) => (at === side ? event.cards.length : 0))
        return {
          ...still,
          cards: event.cards,
          onWay,
          take: {cards: event.cards, pileTo: layout.piles[side]},
          length: MS.takeWait + MS.gather,
        }
      }
      if (event.type !== 'play') continue
      const {seat, card, capture} = event.play
      const from = fromOf(seat, card)
      // A card that is just laid down flies in, but the length stays 0, so `isBusy` stays false.
      if (!capture) return {...still, enter: new Map([[card, {from, delay: 0}]])}
      const {taken, stolen, from: robbed} = capture
      const side = sideOf(seat, players)
      // The view has moved these cards already. The taker's count is held back by the whole catch
      // and the played card, and a negative number gives the robbed side its cards back: two taken
      // and three stolen by side 0 from side 1 make [6, -3].
      const onWay = layout.piles.map((_, at) =>
        at === side ? taken.length + stolen.length + 1 : at === robbed ? -stolen.length : 0,
      )
      return {
        ...still,
        cards: event.before,
        onWay,
        capture: {
          key: events.seq,
          card,
          from,
          taken,
          stolen,
          pileTo: layout.piles[side],
          stolenFrom: robbed === null ? undefined : layout.piles[robbed],
        },
        length: CAPTURE_MS,
      }
    }
    return still
  }

  const [show, setShow] = useState(begin)
  // Set while rendering, so React renders again before it commits and no frame pairs the new view
  // with the old show. The new show carries the same `seq`, which ends the loop.
  if (show.seq !== events.seq) setShow(begin())
  const {seq, length} = show
  const {table} = view.hand
  // With length 0 there is nothing to tidy up. Otherwise the comparison of `seq` keeps a timer
  // from ending a newer show, and the cleanup cancels it when a new batch comes early.
  useEffect(() => {
    if (!length) return
    const timer = setTimeout(
      () =>
        setShow(now =>
          now.seq === seq
            ? {...now, cards: table, capture: null, take: null, onWay: [], length: 0}
            : now,
        ),
      length,
    )
    return () => clearTimeout(timer)
  }, [seq, length])

  const pileCount = (side: number) =>
    Math.max(0, (view.hand.piles[side]?.length ?? 0) - (show.onWay[side] ?? 0))
  return {
    show,
    pileCount,
    isBusy: length > 0,
    leave: (card: Card, from: From) => void leaving.set(card, from),
  }
}
