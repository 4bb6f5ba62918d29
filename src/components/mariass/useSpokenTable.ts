/*
 * Puts the moves at the table into sentences for a screen reader. One effect speaks for each new
 * batch of steps, known by its seq, and another when the turn comes to the player. Both read names
 * and language through effect events, so a change in those alone announces nothing.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {useNamed} from '@/components/kit/named'
import type {Seat} from '@/lib/mariass/seats'
import {cardWords} from '@/lib/mariass/words'
import {isolated} from '@/lib/strings/text'
import {announce} from '@/platform/accessibility'
import type {TableDriver} from './driver'

interface Input {
  driver: Pick<TableDriver, 'events' | 'me'>
  nameOf: (seat: Seat) => string
  isMyTurn: boolean
}

/** Tells a screen reader what the others play, who takes a trick, and when it is the player's turn. */
export function useSpokenTable({driver: {events, me}, nameOf, isMyTurn}: Input) {
  const {t, i18n} = useLingui()
  const named = useNamed()
  const tell = useEffectEvent(() => {
    const told = events.list.flatMap(event => {
      // The player's own cards are left out, but a trick is told whoever takes it.
      if (event.type === 'play' && event.seat !== me) {
        const who = isolated(nameOf(event.seat))
        const card = cardWords(event.card, words => i18n._(words))
        return named(who, card)
      }
      if (event.type !== 'trick') return []
      const who = isolated(nameOf(event.winner))
      return t`${who} takes the trick`
    })
    // The whole batch goes out as one announcement, because several in quick succession can cut
    // each other off.
    if (told.length) announce(told.join('. '))
  })
  const {seq} = events
  useEffect(() => tell(), [seq])
  const call = useEffectEvent(() => announce(t`Your turn`))
  useEffect(() => {
    if (isMyTurn) call()
  }, [isMyTurn])
}
