import {type RefObject, useEffect} from 'react'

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
export const SIDEWAYS_WITHIN = {dataSet: {touches: ''}}
