import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {markOf} from '@/components/mariass/throws/ThrownThing'
import type {Seat} from '@/lib/mariass/seats'
import type {Heard} from '@/state/mariass/online/line'

const MOST = 6

interface Thing {
  key: number
  mark: string
  from: Seat
  to: Seat
}

/** What flies over the table. Each thing that was heard of flies once, and none of somebody who is muted. */
export function useThings(heard: readonly Heard[], isMuted: (seat: Seat) => boolean) {
  const [things, setThings] = useState<readonly Thing[]>([])
  const last = useRef(0)
  const take = useEffectEvent(() => {
    const fresh = heard.filter(({key}) => key > last.current)
    last.current = heard.at(-1)?.key ?? last.current
    const thrown = fresh.flatMap(({key, seat, said}) => {
      const {kind, value, to} = said
      // Whoever watches has no place to throw from.
      if (kind !== 'throw' || seat === null || to === null || isMuted(seat)) return []
      return [{key, mark: markOf(value), from: seat, to}]
    })
    if (thrown.length) setThings(now => [...now, ...thrown].slice(-MOST))
  })
  useEffect(() => take(), [heard])
  return {things, onLanded: (key: number) => setThings(now => now.filter(one => one.key !== key))}
}
