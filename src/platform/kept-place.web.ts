import type {FlashListRef} from '@shopify/flash-list'
import {useLayoutEffect, useRef} from 'react'
import type {Keyed} from './kept-place'

/** New rows are measured in several passes. */
const SETTLES_WITHIN_MS = 500
/** The reader goes somewhere else. */
const MOVES = ['wheel', 'touchmove', 'pointerdown']

interface Place {
  key: string
  /** Below the top of the page, in points. */
  y: number
}

/**
 * In a browser the list takes back its own correction for rows that came in above, as soon as it knows
 * their heights. So the row at the top is held until they are all measured, unless the reader scrolls on.
 */
export function useKeptPlace(getList: () => FlashListRef<unknown> | null, rows: readonly Keyed[]) {
  const before = useRef<{first?: string; last?: string; place?: Place; isHeld?: boolean}>({})
  useLayoutEffect(() => {
    const {first, last, place, isHeld} = before.current
    const ends = {first: rows[0]?.key, last: rows.at(-1)?.key}
    const isMoved = first !== ends.first || (isHeld && last === ends.last)
    const stop = place && isMoved ? hold(getList, rows, place) : undefined
    return () => {
      const held = stop?.()
      // The page still stands as it did with these rows.
      before.current = {...ends, place: held ?? placeOf(getList(), rows), isHeld: !!held}
    }
  }, [rows])
}

const nodeOf = (list: FlashListRef<unknown>) => list.getScrollableNode() as HTMLElement

function placeOf(list: FlashListRef<unknown> | null, rows: readonly Keyed[]): Place | undefined {
  if (!list || !rows.length) return
  const index = Math.max(0, list.computeVisibleIndices().startIndex)
  const layout = list.getLayout(index)
  return layout && rows[index] && {key: rows[index].key, y: layout.y - nodeOf(list).scrollTop}
}

/** Gives the place back while it is still held. */
function hold(getList: () => FlashListRef<unknown> | null, rows: readonly Keyed[], place: Place) {
  const index = rows.findIndex(({key}) => key === place.key)
  const node = getList() && nodeOf(getList()!)
  const until = performance.now() + SETTLES_WITHIN_MS
  let frame = 0
  let isHeld = !!node && index >= 0
  const release = () => {
    isHeld = false
    cancelAnimationFrame(frame)
    for (const name of MOVES) document.removeEventListener(name, release)
  }
  const step = () => {
    const y = getList()?.getLayout(index)?.y
    if (!node || y === undefined || performance.now() > until) return release()
    if (Math.abs(y - place.y - node.scrollTop) >= 1) node.scrollTop = y - place.y
    frame = requestAnimationFrame(step)
  }
  if (isHeld) {
    for (const name of ['wheel', 'touchmove'])
      node?.addEventListener(name, release, {passive: true})
    step()
  }
  return () => {
    const held = isHeld ? place : undefined
    release()
    return held
  }
}
