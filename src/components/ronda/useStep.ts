/*
 * Plays the sounds, haptics and shouts of each event batch, and holds back the scores until the
 * cards have landed. A new `seq` starts `hear`, which walks the list and sets timers through
 * `later`; the timers then ring sounds or set state. A batch's timers outlive the next batch and
 * are cleared only on unmount. The returned scores are worked out at render, from the view's
 * totals and the points found in the current list.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {MS} from '@/lib/ronda/look'
import type {EventBatch} from '@/lib/ronda/match/local'
import {holdFor} from '@/lib/ronda/pace'
import {sideOf} from '@/lib/ronda/seats'
import type {RondaPlay} from '@/lib/ronda/types'
import type {RondaView} from '@/lib/ronda/view'
import {darbaWord} from '@/lib/ronda/words'
import {useHaptics} from '@/state/preferences/useHaptics'
import type {StampFace} from '../games/card-table/shout/Stamp'
import {useTableSound} from '../games/card-table/sound/useTableSound'

const CALLS_MS = 1500

export interface ShoutWords {
  key: number
  face: StampFace
  words: string
  points: string
  rains: boolean
}

/** What is heard, felt and shouted of each step, once, when the cards are there. */
export function useStep(events: EventBatch, view: RondaView, {sound}: {sound: boolean}) {
  const {t, i18n} = useLingui()
  const haptics = useHaptics()
  const ring = useTableSound(sound)
  const {rules, me, scores} = view
  const us = sideOf(me, rules.players)
  const {seq, list} = events
  const [shout, setShout] = useState<ShoutWords>()
  const [areCallsOn, setCallsOn] = useState(false)
  const [scored, setScored] = useState<number>()

  const timers = useRef(new Set<ReturnType<typeof setTimeout>>())
  // With no wait the task runs at once, within the same call, and leaves no timer behind. A timer
  // takes itself out of the set when it fires, so the set holds only those still pending.
  const later = (ms: number, task: () => void) => {
    if (ms <= 0) return task()
    const timer = setTimeout(() => {
      timers.current.delete(timer)
      task()
    }, ms)
    timers.current.add(timer)
  }

  const hearPlay = ({seat, capture, points}: RondaPlay) => {
    ring('play', seat === me ? 0.95 : 0.75)
    if (!capture) return
    later(MS.play + MS.takeWait, () => ring('gather', 0.7))
    const {darba, missa, from} = capture
    if (!darba && !missa) return
    // `from` is compared with the player's own side: a capture taken from it gets a red face and a
    // medium haptic, whatever its `darba`.
    const isRobbed = from === us
    later(MS.play, () => {
      if (isRobbed) haptics('Medium')
      if (darba === 3) haptics('Heavy')
      // A `darba` of 3 also brings the heavy haptic and the rain. A `missa` without `darba` rings
      // like a `darba` of 1, but on a paper face.
      ring(darba === 3 ? 'capot' : darba === 2 ? 'emji' : 'bid', 0.85)
      setShout({
        key: seq,
        face: isRobbed ? 'red' : darba >= 2 ? 'gold' : 'paper',
        words: darba ? `${darbaWord(darba, i18n._.bind(i18n))}!` : t`Missa!`,
        points: `+${i18n.number(points)}`,
        rains: darba === 3,
      })
    })
  }

  const hear = useEffectEvent(() => {
    // The time at which the current event's turn comes, as the sum of the holds before it. If
    // those come to 400 ms, calls show at 400 and go at 1900.
    let at = 0
    for (const event of list) {
      if (event.type === 'deal') {
        haptics('Light')
        ring('shuffle', 0.7)
      } else if (event.type === 'calls') {
        later(at, () => {
          ring('bid', 0.8)
          setCallsOn(true)
        })
        later(at + CALLS_MS, () => setCallsOn(false))
      } else if (event.type === 'play') hearPlay(event.play)
      else if (event.type === 'lastTake') later(MS.takeWait, () => ring('gather', 0.7))
      else if (event.type === 'matchOver') {
        later(at, () => ring(event.winner === us ? 'win' : 'lose', 0.8))
      }
      at += holdFor([event], rules.players)
    }
    // Marks the batch as scored once its first event is over, which lets the full scores through.
    const due = list[0]?.type === 'play' ? MS.play : holdFor(list.slice(0, 1), rules.players)
    later(due, () => setScored(seq))
  })
  useEffect(() => hear(), [seq])
  useEffect(() => {
    // The set is made once and never replaced, so this reference also holds the timers added after
    // mounting.
    const waiting = timers.current
    return () => {
      for (const timer of waiting) clearTimeout(timer)
      waiting.clear()
    }
  }, [])

  // The points that this batch adds to each side. With scores of 7 and 4 and a score event of 2
  // for side 0, this is 2 and 0, so the board reads 5 and 4 until `scored` reaches `seq`.
  const brought = scores.map((_, side) =>
    list.reduce(
      (sum, event) => sum + (event.type === 'score' && event.side === side ? event.points : 0),
      0,
    ),
  )
  return {
    shout,
    areCallsOn,
    /** The points of a step stand on the board when its cards lie there. */
    scores: scored === seq ? scores : scores.map((points, side) => points - brought[side]),
  }
}
