import {useMemo} from 'react'
import type {SigEvent, SigState} from '@/lib/voz/engine/types'
import {mirrorFeed, mirrorState} from '@/lib/voz/hosted/mirror'
import type {VozFeed} from '@/state/voz/driver/match'

interface Shown {
  seq: number
  state: SigState
  events: SigEvent[]
  before: SigState
}

export interface OwnSide {
  state: SigState
  feed: VozFeed
  /** The viewer's seat; a watcher has none. */
  seat: number | null
  /** The viewer's side is the second one. */
  isTurned: boolean
}

/**
 * Whoever plays on the second side sees the match turned round: their own side near. So do they while the house
 * plays their seat, `held`.
 */
export function useOwnSide(
  {seq, state, events, before}: Shown,
  seat: number | null,
  held: number | null = null,
): OwnSide {
  const isTurned = state.seats[seat ?? held ?? -1]?.team === 1
  return useMemo(() => {
    const feed = {seq, events, before}
    return isTurned
      ? {state: mirrorState(state), feed: mirrorFeed(feed), seat, isTurned}
      : {state, feed, seat, isTurned}
  }, [seq, state, events, before, seat, isTurned])
}

interface Hosted extends Shown {
  dids: readonly (string | null)[]
  held: readonly (string | null)[]
}

/** The same in a match that somebody's phone hosts. */
export function useHostedSide(match: Hosted, me: string | null): OwnSide {
  const placeIn = (dids: Hosted['dids']) => {
    const at = me ? dids.indexOf(me) : -1
    return at < 0 ? null : at
  }
  return useOwnSide(match, placeIn(match.dids), placeIn(match.held))
}
