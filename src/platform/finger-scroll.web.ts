import {type RefObject, useEffect, useEffectEvent} from 'react'
import {setTouchAction} from './scroll-touches.web'

interface Scroller {
  getScrollableNode?: () => unknown
}

/** Less than this, and the finger has not begun to scroll. */
const SLOP = 6
/** What a list that was let go keeps of its speed from one millisecond to the next. */
const GLIDE = 0.998

/** A browser gives a touch to one only, so here the finger moves the list by hand. */
export function useFingerScroll(
  scroller: RefObject<Scroller | null>,
  on: boolean,
  isHeld: () => boolean,
  isSwiped = false,
) {
  const held = useEffectEvent(isHeld)
  useEffect(() => {
    const view = scroller.current?.getScrollableNode?.() as HTMLElement | undefined
    if (!on || !view) return
    let finger: {id: number; y: number; at: number; far: boolean} | undefined
    let speed = 0
    let frame = 0

    const glide = (before: number) => {
      frame = requestAnimationFrame(now => {
        view.scrollTop += speed * (now - before)
        speed *= GLIDE ** (now - before)
        if (Math.abs(speed) > 0.02) glide(now)
      })
    }
    const down = (event: PointerEvent) => {
      cancelAnimationFrame(frame)
      speed = 0
      finger = {id: event.pointerId, y: event.clientY, at: event.timeStamp, far: false}
    }
    const move = (event: PointerEvent) => {
      if (event.pointerId !== finger?.id) return
      const way = finger.y - event.clientY
      if (!finger.far && Math.abs(way) < SLOP) return
      const time = Math.max(1, event.timeStamp - finger.at)
      finger = {...finger, y: event.clientY, at: event.timeStamp, far: true}
      speed = held() ? 0 : way / time
      if (!held()) view.scrollTop += way
    }
    const up = (event: PointerEvent) => {
      if (event.pointerId !== finger?.id) return
      const rested = event.timeStamp - finger.at > 80
      finger = undefined
      if (!rested && speed !== 0) glide(performance.now())
    }

    setTouchAction(view, isSwiped ? 'none' : 'pan-x')
    view.addEventListener('pointerdown', down)
    window.addEventListener('pointermove', move)
    window.addEventListener('pointerup', up)
    window.addEventListener('pointercancel', up)
    return () => {
      cancelAnimationFrame(frame)
      setTouchAction(view, 'auto')
      view.removeEventListener('pointerdown', down)
      window.removeEventListener('pointermove', move)
      window.removeEventListener('pointerup', up)
      window.removeEventListener('pointercancel', up)
    }
  }, [scroller, on, isSwiped])
}

/** In a browser a press ends when something around it scrolls. */
export function letGoOfPresses() {
  document.body.dispatchEvent(new Event('scroll'))
}
