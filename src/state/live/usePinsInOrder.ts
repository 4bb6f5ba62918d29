import {useEffect, useEffectEvent, useState} from 'react'
import {backendNow} from '@/lib/api/mirvak/clock'
import type {LivePin} from '@/lib/live/api/live-shopping'
import {inOrder, isOnFlash} from '@/lib/live/flash-sale'

/** The pins as they are shown. `onSaleOver` is told when a flash sale ends: its price holds no longer. */
export function usePinsInOrder(pins: readonly LivePin[], onSaleOver: () => void) {
  const [now, setNow] = useState(backendNow)
  const ends = pins.filter(pin => isOnFlash(pin, now)).map(pin => Date.parse(pin.flashEndsAt!))
  const next = ends.length ? Math.min(...ends) : undefined
  const over = useEffectEvent(() => {
    setNow(Math.max(next ?? 0, backendNow()))
    onSaleOver()
  })
  useEffect(() => {
    if (next === undefined) return
    const timer = setTimeout(over, Math.max(0, next - backendNow()))
    return () => clearTimeout(timer)
  }, [next])
  return inOrder(pins, now)
}
