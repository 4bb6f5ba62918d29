import {type Ref, useImperativeHandle, useLayoutEffect, useRef, useState} from 'react'
import type {ListRef} from './List'

/** So much of a list stands ready below the screen's edge until somebody scrolls, in points. */
const READY = 300
/** So far from the screen rows are drawn from then on. */
const USUAL = 250
/** A head that differs by less brings no other rows: nothing is drawn anew for it. */
const LITTLE = 20

/**
 * How far ahead a list draws. Most pages are left from where they opened: until somebody scrolls, little more is
 * drawn than they see.
 */
export function useReach<Item>(
  ref: Ref<ListRef<Item>> | undefined,
  headerOffset: number,
  whole = USUAL,
) {
  const list = useRef<ListRef<Item>>(null)
  useImperativeHandle(ref, () => list.current as ListRef<Item>)
  const [head, setHead] = useState(headerOffset)
  const [isMoved, setMoved] = useState(false)
  // A head that has become lower lets rows onto the screen without any scrolling: to search, say.
  useLayoutEffect(() => {
    const now = list.current?.getFirstItemOffset() ?? head
    if (head - now > LITTLE) setHead(now)
  })
  return {
    list,
    drawDistance: isMoved ? whole : reachBelow(head),
    onLoad() {
      const now = list.current?.getFirstItemOffset() ?? 0
      if (Math.abs(now - head) > LITTLE) setHead(now)
    },
    onMoved: () => setMoved(true),
  }
}

/**
 * The list draws a screen and twice its reach from its first row on, whatever stands above that row: a high
 * head would bring as many rows that nobody sees. What is on the screen is drawn in any case.
 */
export const reachBelow = (head: number) => (READY - head) / 2
