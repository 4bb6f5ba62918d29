import {useEffect, useState} from 'react'
import type {SigHeard} from '@/lib/voz/api/line/types'
import {type BurstEntry, type BurstSlots, burstsOf} from '@/lib/voz/bursts/live'

/** What was said a moment ago, and still shows. One timer waits for the first of them to end. */
export function useBursts(
  heard: readonly SigHeard[],
  muted?: ReadonlySet<string>,
  slots?: BurstSlots,
): BurstEntry[] {
  const [noted, setNoted] = useState(Date.now)
  const now = Math.max(noted, heard.at(-1)?.at ?? 0)
  const live = burstsOf(heard, now, muted, slots)
  const next = live.length ? Math.min(...live.map(({endsAt}) => endsAt)) : undefined
  useEffect(() => {
    if (next === undefined) return
    const timer = setTimeout(
      () => setNoted(Math.max(Date.now(), next)),
      Math.max(0, next - Date.now()),
    )
    return () => clearTimeout(timer)
  }, [next])
  return live
}
