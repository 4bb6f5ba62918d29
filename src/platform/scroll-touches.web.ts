import {type RefObject, useEffect} from 'react'
import {pageProps} from './page-props'

interface Scroller {
  getScrollableNode?: () => unknown
}

let rule: HTMLStyleElement | undefined

/** The gestures of a scroll view write its style anew, so this has to stand above it. */
export function setTouchAction(view: HTMLElement, action: string) {
  if (!rule) {
    rule = document.createElement('style')
    rule.textContent = '[data-touches]{touch-action:var(--touches)!important}'
    document.head.append(rule)
  }
  view.dataset.touches = ''
  view.style.setProperty('--touches', action)
}

/** A browser keeps every touch that a scroll view could scroll by, unless the view says otherwise. */
export function useSpareDrags(scroller: RefObject<Scroller | null>, all: boolean) {
  useEffect(() => {
    const view = scroller.current?.getScrollableNode?.() as HTMLElement | undefined
    if (!view) return
    const share = () => {
      const atTop = all ? 'pan-x' : 'pan-x pan-down'
      setTouchAction(view, view.scrollTop > 1 ? 'auto' : atTop)
    }
    share()
    view.addEventListener('scroll', share)
    return () => view.removeEventListener('scroll', share)
  }, [scroller, all])
}

/** What the view around it shares is inherited by whoever carries the mark. */
export const SIDEWAYS_WITHIN = pageProps({dataSet: {touches: ''}})

const runsSideways = (element: Element) =>
  element.scrollWidth > element.clientWidth &&
  ['auto', 'scroll'].includes(getComputedStyle(element).overflowX)

/** A browser would give them to the next scroll view around, or to nobody. Strips in it keep theirs. */
export function useDragsAlong(view: RefObject<unknown>) {
  useEffect(() => {
    const element = view.current as HTMLElement | null
    if (!element) return
    let start: Touch | undefined
    let isAlong: boolean | undefined
    const down = ({touches, target}: TouchEvent) => {
      start = touches[0]
      isAlong = undefined
      for (let at = target as Element | null; at && at !== element; at = at.parentElement) {
        if (runsSideways(at)) isAlong = false
      }
    }
    const move = (event: TouchEvent) => {
      const [touch] = event.touches
      if (!touch || !start) return
      const x = touch.clientX - start.clientX
      const y = touch.clientY - start.clientY
      isAlong ??= Math.abs(x) > Math.abs(y)
      if (isAlong && event.cancelable) event.preventDefault()
    }
    element.addEventListener('touchstart', down, {passive: true})
    element.addEventListener('touchmove', move, {passive: false})
    return () => {
      element.removeEventListener('touchstart', down)
      element.removeEventListener('touchmove', move)
    }
  }, [view])
}
