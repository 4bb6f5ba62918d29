import {useEffect, useEffectEvent, useState} from 'react'
import {headOf} from '@/lib/strings/text'

const TICK_MS = 16

/**
 * The part of a text that shows by now. With `retype` it is typed out letter by letter whenever it
 * changes, from where the new one differs from the old.
 */
export function useTyped(text: string, retype: boolean): string {
  const [typed, setTyped] = useState(retype ? '' : text)
  const shown = !retype ? text : text.startsWith(typed) ? typed : ''
  const shownNow = useEffectEvent(() => shown.length)
  useEffect(() => {
    if (!retype) return setTyped(text)
    let at = shownNow()
    if (at === text.length) return
    const step = Math.max(1, Math.round(text.length / 60))
    const timer = setInterval(() => {
      at = Math.min(text.length, at + step)
      setTyped(headOf(text, at))
      if (at >= text.length) clearInterval(timer)
    }, TICK_MS)
    return () => clearInterval(timer)
  }, [text, retype])
  return shown
}
