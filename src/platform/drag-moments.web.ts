import {useEffect, useRef} from 'react'
import type {ScrollEvent, ScrollHandlers} from 'react-native-reanimated'

type Handlers = ScrollHandlers<Record<string, unknown>>

/** A finger that stood still for so long gives the list no speed. */
const STILL = 80

/** A browser tells of scrolling alone: what a finger makes of it is found out here. Goes into the list. */
export function useDragMoments(handlers: Handlers): object {
  const stop = useRef<() => void>(undefined)
  useEffect(() => () => stop.current?.(), [])
  return {
    onTouchStart({currentTarget}: {currentTarget: HTMLElement}) {
      stop.current?.()
      stop.current = followDrag(currentTarget, handlers)
    },
  }
}

/** Follows a list from the touch that may move it until it rests. */
function followDrag(view: HTMLElement, {onBeginDrag, onEndDrag, onMomentumEnd}: Handlers) {
  let last = {top: view.scrollTop, at: performance.now(), speed: 0}
  let hasBegun = false
  const context = {}
  const moment = (speed = 0) =>
    ({contentOffset: {x: 0, y: last.top}, velocity: {x: 0, y: speed}}) as ScrollEvent

  const scroll = () => {
    if (!hasBegun) onBeginDrag?.(moment(), context)
    hasBegun = true
    const at = performance.now()
    const top = view.scrollTop
    last = {top, at, speed: (top - last.top) / Math.max(1, at - last.at)}
  }
  const up = ({touches}: TouchEvent) => {
    if (touches.length > 0) return
    window.removeEventListener('touchend', up)
    window.removeEventListener('touchcancel', up)
    if (!hasBegun) return stop()
    onEndDrag?.(moment(performance.now() - last.at < STILL ? last.speed : 0), context)
  }
  const rest = () => {
    if (!hasBegun) return
    stop()
    onMomentumEnd?.(moment(), context)
  }
  const stop = () => {
    view.removeEventListener('scroll', scroll)
    view.removeEventListener('scrollend', rest)
    window.removeEventListener('touchend', up)
    window.removeEventListener('touchcancel', up)
  }
  view.addEventListener('scroll', scroll)
  view.addEventListener('scrollend', rest)
  window.addEventListener('touchend', up)
  window.addEventListener('touchcancel', up)
  return stop
}
