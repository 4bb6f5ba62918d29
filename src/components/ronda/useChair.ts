import {useEffect, useEffectEvent, useState} from 'react'
import type {Card} from '@/lib/ronda/deck'
import {isMyTurn} from '@/lib/ronda/view'
import type {CardPlace} from '../games/card-table/fan/useFanTouch'
import type {TableDriver} from './driver'

/** A play that nobody answers for so long can be made again. */
const ANSWER_MS = 6000

interface Pending {
  card: Card
  at: CardPlace
  /** The step that it answers. */
  seq: number
}

interface Options {
  driver: TableDriver
  watching: boolean
  /** Cards are still under way. */
  isBusy: boolean
  /** A card leaves the hand from here. */
  onLeaves: (card: Card, at: CardPlace) => void
}

/** The card that the player lifts, and the one that they have played. */
export function useChair({driver, watching, isBusy, onLeaves}: Options) {
  const {view, events} = driver
  const {seq} = events
  const [lifted, lift] = useState<Card | null>(null)
  // A card that is played while others still fly waits for them, and then for the table's answer.
  const [asked, setAsked] = useState<Pending>()
  const pending = asked?.seq === seq ? asked : undefined
  const put = useEffectEvent(({card, at}: Pending) => {
    onLeaves(card, at)
    if (!driver.play(card)) setAsked(undefined)
  })
  const isDue = !!pending && !isBusy
  useEffect(() => {
    if (!isDue || !pending) return
    put(pending)
    const timer = setTimeout(setAsked, ANSWER_MS, undefined)
    return () => clearTimeout(timer)
  }, [isDue, pending])

  const myTurn = !watching && isMyTurn(view)
  return {
    myTurn,
    /** Nothing is under way, and the table waits for this player. */
    isMine: myTurn && !isBusy && !pending,
    selected: lifted && view.hand.cards.includes(lifted) ? lifted : null,
    lift,
    pending: pending?.card ?? null,
    play(card: Card, at: CardPlace) {
      lift(null)
      if (!pending) setAsked({card, at, seq})
    },
  }
}
