import {useEffect, useEffectEvent, useState} from 'react'
import {backendNow} from '@/lib/api/mirvak/clock'
import {writeLeft} from '@/lib/live/flash-sale'

/** Tells each second how many milliseconds are left, until none are. */
function useLeft(endsAt: string | undefined, onLeft: (ms: number) => void) {
  const tell = useEffectEvent(onLeft)
  useEffect(() => {
    if (!endsAt) return tell(0)
    const tick = () => {
      const ms = Math.max(0, Date.parse(endsAt) - backendNow())
      tell(ms)
      if (!ms) clearInterval(timer)
    }
    const timer = setInterval(tick, 1000)
    tick()
    return () => clearInterval(timer)
  }, [endsAt])
}

/** The time that is left of a flash sale, told anew each second until it ends. */
export function useFlashCountdown(endsAt: string | undefined) {
  const [ms, setLeft] = useState(0)
  useLeft(endsAt, setLeft)
  return {remaining: ms ? writeLeft(ms) : '', isActive: ms > 0}
}

/** Whether a flash sale goes on. Who asks only that is not drawn each second. */
export function useIsFlashSale(endsAt: string | undefined) {
  const [isActive, setActive] = useState(false)
  useLeft(endsAt, ms => setActive(ms > 0))
  return isActive
}
