import {type RefObject, useEffect, useEffectEvent} from 'react'

/** What lies over a list keeps the wheel from it: this hands on how far it was turned. */
export function useWheel(view: RefObject<unknown>, onTurn: (deltaY: number) => void) {
  const turn = useEffectEvent((deltaY: number) => onTurn(deltaY))
  useEffect(() => {
    const element = view.current as HTMLElement | null
    const listen = (event: WheelEvent) => turn(event.deltaY)
    // The Tab key, too, leads to what lies below the window or under the bar at its foot.
    const follow = ({target}: FocusEvent) => {
      const stop = target as Element
      const {bottom} = stop.getBoundingClientRect()
      const isLow = bottom > 0.8 * window.innerHeight
      if (isLow && stop.matches(':focus-visible')) turn(bottom - window.innerHeight / 2)
    }
    element?.addEventListener('wheel', listen, {passive: true})
    element?.addEventListener('focusin', follow)
    return () => {
      element?.removeEventListener('wheel', listen)
      element?.removeEventListener('focusin', follow)
    }
  }, [view])
}
