import {useEffect, useState} from 'react'
import {backendNow} from '@/lib/api/mirvak/clock'
import {writeLeft} from '@/lib/live/flash-sale'

/** The time that is left of a flash sale, told anew each second until it ends. */
export function useFlashCountdown(endsAt: string | undefined) {
  const [left, setLeft] = useState({remaining: '', isActive: false})
  useEffect(() => {
    if (!endsAt) return setLeft(({remaining}) => ({remaining, isActive: false}))
    const tick = () => {
      const ms = Date.parse(endsAt) - backendNow()
      const isActive = ms > 0
      setLeft({remaining: isActive ? writeLeft(ms) : '', isActive})
      if (!isActive) clearInterval(timer)
    }
    const timer = setInterval(tick, 1000)
    tick()
    return () => clearInterval(timer)
  }, [endsAt])
  return left
}
