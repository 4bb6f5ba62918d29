/*
 * Turns each batch of table events into one announcement for a screen reader. An event becomes
 * zero or more phrases, the phrases of a batch are joined into one text, and that text is
 * announced when the batch number changes. A render with the same number says nothing again, even
 * if names or language have changed.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import type {EventBatch} from '@/lib/ronda/match/local'
import type {Seat} from '@/lib/ronda/seats'
import type {RondaEvent} from '@/lib/ronda/types'
import {callWord, cardName, rankPlural} from '@/lib/ronda/words'
import {isolated} from '@/lib/strings/text'
import {announce} from '@/platform/accessibility'
import {describePlay} from './describe'

interface Input {
  events: EventBatch
  /** The player's own seat, whose cards need no telling. */
  self: Seat
  nameOf: (seat: Seat) => string
}

/** Tells a screen reader what is dealt and called, and what the others play and take. */
export function useSpokenTable({events, self, nameOf}: Input) {
  const {t, i18n} = useLingui()
  const {listed} = useReading()
  const named = useNamed()
  const words = i18n._.bind(i18n)
  const tell = (event: RondaEvent): string[] => {
    // A deal that puts no cards on the table falls through to the last check and gives no phrase.
    if (event.type === 'deal' && event.table.length) {
      const names = listed(event.table.map(card => cardName(card, words)))
      return [t`On the table: ${names}`]
    }
    if (event.type === 'calls') {
      return event.result.calls.map(({seat, kind, rank}) =>
        named(
          isolated(nameOf(seat)),
          listed([callWord(kind, words), rank !== null && rankPlural(rank, words)]),
        ),
      )
    }
    // The empty list vanishes in `flatMap`, so a batch of only the player's own plays is silent.
    if (event.type !== 'play' || event.play.seat === self) return []
    const {seat, card, capture} = event.play
    const played = named(isolated(nameOf(seat)), cardName(card, words))
    return capture ? [played, describePlay({capture}, words)] : [played]
  }
  const tellAll = useEffectEvent(() => {
    const told = events.list.flatMap(tell)
    if (told.length) announce(told.join('. '))
  })
  const {seq} = events
  // `seq` alone starts it; the effect event still reads the newest `events`, `nameOf` and
  // language.
  useEffect(() => tellAll(), [seq])
}
