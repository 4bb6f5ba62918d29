import {type RefObject, useEffect} from 'react'

interface Focusable {
  focus(): void
}

const MOST_FRAMES = 30

/**
 * A browser gives the focus to nothing that is hidden, as a field is that is about to slide in: it is
 * asked again until the field shows.
 */
export function useAutoFocus(
  field: RefObject<Focusable | null> | null | undefined,
  wanted: boolean,
) {
  useEffect(() => {
    if (!wanted) return
    let frame = 0
    const ask = (left: number) => {
      const input = field?.current as HTMLElement | null | undefined
      input?.focus({preventScroll: true})
      if (!input || document.activeElement === input || !left) return
      frame = requestAnimationFrame(() => ask(left - 1))
    }
    ask(MOST_FRAMES)
    return () => cancelAnimationFrame(frame)
  }, [field, wanted])
}
