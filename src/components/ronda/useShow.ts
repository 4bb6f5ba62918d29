import {useEffect, useRef, useState} from 'react'
import type {Card} from '@/lib/ronda/deck'
import {CAPTURE_MS, MS} from '@/lib/ronda/look'
import type {EventBatch} from '@/lib/ronda/match/local'
import {type Seat, sideOf} from '@/lib/ronda/seats'
import type {RondaView} from '@/lib/ronda/view'
import {originOf, type RondaLayout, type Slot} from './layout/layout'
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
}

const NO_ENTRIES: ReadonlyMap<Card, Entry> = new Map()

/** Follows the match with the cards on the cloth: what was taken lies there until it has left. */
export function useShow(events: EventBatch, view: RondaView, layout: RondaLayout) {
  const {players} = view.rules
  /** Where the player's own cards left the hand. */
  const leaving = useRef(new Map<Card, Slot>())

  const begin = (): Show => {
    const still: Show = {
      ...{seq: events.seq, cards: view.hand.table, enter: NO_ENTRIES, capture: null, take: null},
      onWay: [],
    }
    const fromOf = (seat: Seat, card: Card): From => {
      const slot = leaving.current.get(card)
      if (seat === view.me && slot) {
        return {x: slot.x, y: slot.y, rot: slot.angle, scale: layout.hand.card / layout.tableCard}
      }
      return {...originOf(layout, seat), rot: -10, scale: 0.55}
    }
    for (const event of events.list) {
      if (event.type === 'deal' && event.table.length) {
        const from = {...layout.stocks[event.dealer], rot: 0, scale: 0.6}
        const first = event.size * players
        const enter = event.table.map((card, i): [Card, Entry] => [
          card,
          {from, delay: (first + i) * MS.dealStep},
        ])
        return {...still, enter: new Map(enter)}
      }
      if (event.type === 'lastTake') {
        const side = sideOf(event.seat, players)
        const onWay = layout.piles.map((_, at) => (at === side ? event.cards.length : 0))
        return {
          ...{...still, cards: event.cards, onWay},
          take: {cards: event.cards, pileTo: layout.piles[side]},
        }
      }
      if (event.type !== 'play') continue
      const {seat, card, capture} = event.play
      const from = fromOf(seat, card)
      if (!capture) return {...still, enter: new Map([[card, {from, delay: 0}]])}
      const {taken, stolen, from: robbed} = capture
      const side = sideOf(seat, players)
      const onWay = layout.piles.map((_, at) =>
        at === side ? taken.length + stolen.length + 1 : at === robbed ? -stolen.length : 0,
      )
      return {
        ...{...still, cards: event.before, onWay},
        capture: {
          ...{key: events.seq, card, from, taken, stolen, pileTo: layout.piles[side]},
          stolenFrom: robbed === null ? undefined : layout.piles[robbed],
        },
      }
    }
    return still
  }

  const [show, setShow] = useState(begin)
  if (show.seq !== events.seq) setShow(begin())
  const {seq, capture, take} = show
  const length = capture ? CAPTURE_MS : take ? MS.takeWait + MS.gather : 0
  const {table} = view.hand
  useEffect(() => {
    if (!length) return
    const timer = setTimeout(
      () =>
        setShow(now =>
          now.seq === seq
            ? {...now, cards: table, enter: NO_ENTRIES, capture: null, take: null, onWay: []}
            : now,
        ),
      length,
    )
    return () => clearTimeout(timer)
  }, [seq, length])

  const pileCount = (side: number) =>
    Math.max(0, (view.hand.piles[side]?.length ?? 0) - (show.onWay[side] ?? 0))
  return {
    ...{show, pileCount, isBusy: length > 0},
    leave: (card: Card, slot: Slot) => leaving.current.set(card, slot),
  }
}
