import {type RefObject, useEffect} from 'react'

interface Scroller {
  getScrollableNode?: () => unknown
}

/** A browser keeps every touch that a scroll view could scroll by, unless its content says otherwise. */
export function useSpareDrags(scroller: RefObject<Scroller | null>, all: boolean) {
  useEffect(() => {
    const view = scroller.current?.getScrollableNode?.() as HTMLElement | undefined
    const content = view?.firstElementChild as HTMLElement | null | undefined
    if (!view || !content) return
    const share = () => {
      const atTop = all ? 'pan-x' : 'pan-x pan-down'
      content.style.touchAction = view.scrollTop > 1 ? 'auto' : atTop
    }
    share()
    view.addEventListener('scroll', share)
    return () => view.removeEventListener('scroll', share)
  }, [scroller, all])
}
