import {type RefObject, useEffect, useEffectEvent} from 'react'

/** What lies over a list keeps the wheel from it: this hands on how far it was turned. */
export function useWheel(view: RefObject<unknown>, onTurn: (deltaY: number) => void) {
  const turn = useEffectEvent((event: WheelEvent) => onTurn(event.deltaY))
  useEffect(() => {
    const element = view.current as HTMLElement | null
    const listen = (event: WheelEvent) => turn(event)
    element?.addEventListener('wheel', listen, {passive: true})
    return () => element?.removeEventListener('wheel', listen)
  }, [view])
}
