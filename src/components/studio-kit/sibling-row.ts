import {fromStart} from '@/components/kit/along'
import {readingOf} from '@/components/kit/reading'
import {tokens} from '@/components/theme'

interface Frame {
  x: number
  width: number
}

/** Where a row of pills stands. A scroll offset counts from the left edge of the content. */
export interface Row {
  width: number
  content: number
  frames: Map<string, Frame>
  x: number
  /** The same offset, counted from where reading starts. */
  start: number
  placed: boolean
  /** The user has moved the row by hand. */
  scrolled: boolean
}

export const newRow = (): Row => ({
  width: 0,
  content: 0,
  frames: new Map(),
  x: 0,
  start: 0,
  placed: false,
  scrolled: false,
})

const MARGIN = tokens.space.lg

const bound = ({width, content}: Row, x: number) =>
  Math.min(Math.max(0, x), Math.max(0, content - width))

const startOf = ({width, content}: Row, x: number, rtl: boolean) =>
  fromStart(x, content - width, rtl)

const offsetAt = (row: Row, start: number, rtl: boolean) =>
  bound(row, fromStart(start, row.content - row.width, rtl))

/** The nearest offset at which a pill is seen whole, with a margin. */
export function revealOffset(row: Row, offset: number, key: string | undefined): number {
  const frame = key === undefined ? undefined : row.frames.get(key)
  if (!frame) return bound(row, offset)
  const from = frame.x - MARGIN
  const to = frame.x + frame.width + MARGIN
  if (from < offset) return bound(row, from)
  return bound(row, to > offset + row.width ? to - row.width : offset)
}

/** Notes a move that the row makes itself. Gives the offset to scroll to, where it is another. */
export function moveTo(row: Row, target: number, rtl: boolean): number | undefined {
  const x = bound(row, target)
  const moves = Math.abs(x - row.x) >= 0.5
  row.x = x
  row.start = startOf(row, x, rtl)
  return moves ? x : undefined
}

/** After something was measured: where the row is to stand, or nothing while more is to come. */
export function settle(
  row: Row,
  selectedKey: string | undefined,
  rtl: boolean,
): number | undefined {
  if (row.width === 0 || row.content === 0) return undefined
  if (selectedKey !== undefined && !row.frames.has(selectedKey)) return undefined
  const base = offsetAt(row, row.placed ? row.start : 0, rtl)
  row.placed = true
  return moveTo(row, row.scrolled ? base : revealOffset(row, base, selectedKey), rtl)
}

/** A scroll event. One that belongs to an earlier layout tells nothing. */
export function scrolledTo(row: Row, x: number, content: number, rtl: boolean) {
  if (Math.abs(content - row.content) >= 1) return
  if (Math.abs(x - row.x) >= 1) row.scrolled = true
  row.x = x
  row.start = startOf(row, x, rtl)
}

/** The item that an arrow key leads to; nothing for any other key. */
export function keyTarget(key: string, at: number, count: number, rtl: boolean) {
  const next = Math.min(count - 1, at + 1)
  const previous = Math.max(0, at - 1)
  const [left, right] = readingOf(rtl).leftFirst(previous, next)
  if (key === 'ArrowRight') return right
  if (key === 'ArrowLeft') return left
  if (key === 'Home') return 0
  if (key === 'End') return count - 1
}
