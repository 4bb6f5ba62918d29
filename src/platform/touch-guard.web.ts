/*
 * Swallows a click in the view when the pointer went too far since its press, or when the view
 * refused at the press or refuses now. The returned `ref` hands over the element, and an effect
 * listens on it in the capture phase, ahead of what lies inside.
 */
import {useEffect, useEffectEvent, useState} from 'react'
import type {HostInstance} from 'react-native'

export const TAP_SLOP = 10

/** A browser presses by clicks, and sees one at the end of a drag, too. */
export function useTouchGuard(refuses: () => boolean) {
  const [view, setView] = useState<HostInstance | null>(null)
  // Calls the latest `refuses` without the listeners being set anew at each render.
  const isRefused = useEffectEvent(refuses)
  useEffect(() => {
    const element = view as unknown as HTMLElement | null
    if (!element) return
    let down: PointerEvent | undefined
    let wasRefused = false
    const press = (event: PointerEvent) => {
      down = event
      wasRefused = isRefused()
    }
    const click = (event: MouseEvent) => {
      // A click with no press before it, as from a keyboard, counts as 0 pixels. A move by 6 and 8
      // makes 10, still a tap.
      const way = down ? Math.hypot(event.clientX - down.clientX, event.clientY - down.clientY) : 0
      const isTap = way <= TAP_SLOP && !wasRefused && !isRefused()
      down = undefined
      wasRefused = false
      if (isTap) return
      event.stopPropagation()
      event.preventDefault()
    }
    element.addEventListener('pointerdown', press, true)
    element.addEventListener('click', click, true)
    return () => {
      element.removeEventListener('pointerdown', press, true)
      element.removeEventListener('click', click, true)
    }
  }, [view])
  return {ref: setView}
}
