/*
 * Turns each new batch of steps into sounds and haptics. An effect tied to seq passes the events
 * in order to handleEvent, which plays at once or, where the sound belongs to a later movement,
 * through a timer. Waiting timers share one set, so that leaving the table can silence them all.
 */
import {useEffect, useEffectEvent, useRef} from 'react'
import {MS} from '@/lib/games/look/table'
import {SEATS, teamOf} from '@/lib/mariass/seats'
import type {MariassEvent} from '@/lib/mariass/types'
import {useHaptics} from '@/state/preferences/useHaptics'
import type {TableSound} from '../games/card-table/sound/sounds'
import type {TableDriver} from './driver'

const END_MS = 1400

interface Input {
  driver: Pick<TableDriver, 'events' | 'me'>
  play: (sound: TableSound, volume?: number) => void
  /** The table opens with a deal that no step has told of. */
  isFresh: boolean
  /** New cards are on their way. */
  onDeal: () => void
}

/** What is heard and felt of each step, once. */
export function useTableEvents({driver: {events, me}, play, isFresh, onDeal}: Input) {
  const haptics = useHaptics()
  // A ref keeps the same set through all renders. Each timer takes itself out when it fires, so
  // only sounds still to come are left in it.
  const timers = useRef(new Set<ReturnType<typeof setTimeout>>())
  const us = teamOf(me)
  const later = (ms: number, sound: TableSound, volume: number) => {
    const timer = setTimeout(() => {
      timers.current.delete(timer)
      play(sound, volume)
    }, ms)
    timers.current.add(timer)
  }

  const hearDeal = (part: 1 | 2) => {
    // The second part of a deal brings just the card sounds, without a shuffle or haptic.
    if (part === 1) {
      haptics('Light')
      play('shuffle', 0.7)
    }
    // Each player's first card is heard.
    for (const at of SEATS) later(MS.dealCard + at * MS.dealStep, 'deal', 0.4)
  }

  const handleEvent = (event: MariassEvent) => {
    switch (event.type) {
      case 'deal':
        hearDeal(event.part)
        return onDeal()
      case 'bid':
        return play('bid', event.action === 'pass' ? 0.45 : 0.75)
      case 'contract':
        haptics('Medium')
        return play('contract', 0.8)
      case 'play':
        return play('play', event.seat === me ? 0.95 : 0.75)
      case 'trick':
        // The haptic comes at once and only for the player's own side, while the gathering sound
        // waits for the sweep.
        if (teamOf(event.winner) === us) haptics('Light')
        return later(MS.sweepWait, 'gather', 0.7)
      case 'emji':
        haptics('Heavy')
        return play('emji', 1)
      case 'sleep':
        haptics('Heavy')
        return play('emji', 0.6)
      case 'handOver': {
        const {capot, teis} = event.result
        // An ordinary end of a hand makes no sound here. Where capot and teis fall together, only
        // the capot is heard.
        if (!capot && !teis) return
        haptics('Heavy')
        return capot ? play('capot', 0.9) : play('emji', 0.8)
      }
      case 'matchOver':
        // Waits 1400 ms, so sounds of the same batch, such as that of a capot, come first.
        return later(END_MS, event.winner === us ? 'win' : 'lose', 0.8)
    }
  }
  const hear = useEffectEvent(() => {
    for (const event of events.list) handleEvent(event)
  })
  // A fresh table has no deal event to react to, so its deal is played directly on mount, without
  // calling onDeal.
  const open = useEffectEvent(() => {
    if (isFresh) hearDeal(1)
  })
  useEffect(() => open(), [])
  const {seq} = events
  useEffect(() => hear(), [seq])
  useEffect(() => {
    const waiting = timers.current
    return () => {
      for (const timer of waiting) clearTimeout(timer)
    }
  }, [])
}
