import {type RefObject, useEffect, useRef} from 'react'
import type {ListRef} from '@/components/List/List'
import {fractionOf, placeAt, placeOf, type Rows, START} from './place'
import {createRestore} from './restore'

type View = Pick<
  ListRef,
  | 'getAbsoluteLastScrollOffset'
  | 'getFirstItemOffset'
  | 'getFirstVisibleIndex'
  | 'getLayout'
  | 'getWindowSize'
  | 'scrollToIndex'
>

interface Options {
  list: RefObject<View | null>
  /** The rows of the text: what stands above and below it is none of it. */
  count: number
  /** What head and bar cover of the list. Nothing is read under them. */
  top: number
  bottom: number
}

/** Knows where somebody reads in a list, and brings them there again. */
export function usePlace({list, count, top, bottom}: Options) {
  const place = useRef(START)
  const restore = useRef<ReturnType<typeof createRestore>>(undefined)
  /** The list could not be brought there. Until somebody scrolls, that place is still theirs. */
  const isMissed = useRef(false)
  useEffect(() => () => restore.current?.cancel(), [])

  const look = (view: View) => {
    const rows: Rows = {
      count,
      layoutOf: row => view.getLayout(row),
      first: view.getFirstVisibleIndex(),
    }
    const offset = view.getAbsoluteLastScrollOffset()
    /** From the beginning of the text to the first line that can be read. */
    const depth = offset + top - view.getFirstItemOffset()
    return {rows, offset, depth}
  }

  return {
    /** The share that was read; all of it as soon as the last row shows. */
    read(): number {
      const view = list.current
      if (!view || !count) return 0
      const {height} = view.getWindowSize()
      // Under another screen a page has no height, and knows nothing of its rows.
      if (height > 0 && !isMissed.current) {
        const {rows, depth} = look(view)
        place.current = placeAt(depth, rows, place.current)
        const last = view.getLayout(count - 1)
        const end = depth - top + height - bottom
        if (last?.isHeightMeasured && last.y < end) return 1
      }
      return fractionOf(place.current, count)
    },
    /** Goes to where that share is read; without one, to where one was before the rows got other heights. */
    goTo(fraction: number | undefined, onEnd: () => void) {
      if (fraction !== undefined) place.current = placeOf(fraction, count)
      const target = place.current
      restore.current?.cancel()
      if (!target.row && !target.hidden) return onEnd()
      let stoodAt = Number.NaN
      restore.current = createRestore({
        scroll() {
          const view = list.current
          const {row, hidden} = target
          const viewOffset = hidden * (view?.getLayout(row)?.height ?? 0) - top
          void view?.scrollToIndex({index: row, viewOffset, animated: false})
        },
        isThere() {
          const view = list.current
          if (!view) return false
          const {rows, offset, depth} = look(view)
          isMissed.current = placeAt(depth, rows, target) !== target
          // Near its end a list can't go on: there it is enough that the row shows.
          const below = (rows.layoutOf(target.row)?.y ?? 0) - depth
          const isShown = below >= 0 && below < view.getWindowSize().height - top
          const isAtEnd = offset === stoodAt && isShown
          stoodAt = offset
          return isAtEnd || !isMissed.current
        },
        onEnd,
      })
      restore.current.attemptRestore()
    },
    /** A finger knows better. */
    letGo() {
      restore.current?.end()
      isMissed.current = false
    },
  }
}
