/*
 * Gives each person without a team a place on the smaller side, and lets guests ask for another
 * side over the line. Both ways end in the caller's setTeam, and the sides are worked out anew
 * from people on each render.
 */
import {useEffect, useEffectEvent, useRef} from 'react'
import {SIG_SIDE_MAX} from '@/lib/voz/engine/errors'
import type {Team} from '@/lib/voz/engine/types'
import {type HostedPerson, splitSides} from '@/lib/voz/hosted/sides'
import type {HostedLine} from '@/state/voz/hosted/line'
import {readGuest} from '@/state/voz/hosted/wire'

/** Guests can't make the host say more than the server takes from one phone. */
const SEAT_PAUSE_MS = 250

/** On the host's phone: whoever comes sits down where fewer are, and can change sides. */
export function useSeats(
  people: readonly HostedPerson[],
  {isUp, onData}: Pick<HostedLine, 'isUp' | 'onData'>,
  setTeam: (did: string, team: Team) => void,
) {
  const sides = splitSides(people)
  const standing = people.flatMap(({did, team}) => (team === null ? did : []))
  const seatAll = useEffectEvent(() => {
    const sizes = sides.map(({length}) => length)
    for (const did of standing) {
      // A tie goes to side 0: from 1 and 1, two newcomers make 2 and 2.
      const team = sizes[1] < sizes[0] ? 1 : 0
      if (sizes[team] >= SIG_SIDE_MAX) return
      sizes[team]++
      setTeam(did, team)
    }
  })
  // As text, it restarts the effect only when those standing change, not with each new array.
  const who = standing.join(' ')
  useEffect(() => {
    if (isUp && who) seatAll()
  }, [isUp, who])

  const sit = (did: string, side: Team) => {
    const there = sides[side]
    if (there.length < SIG_SIDE_MAX && !there.some(one => one.did === did)) setTeam(did, side)
  }
  const heardAt = useRef(0)
  const take = useEffectEvent((data: unknown, from: string) => {
    const word = readGuest(data)
    // One clock for all guests: a wish that comes too soon is dropped, not kept.
    if (word?.kind !== 'side' || Date.now() - heardAt.current < SEAT_PAUSE_MS) return
    heardAt.current = Date.now()
    sit(from, word.side)
  })
  useEffect(() => onData((data, from) => take(data, from)), [onData])
  return sit
}
