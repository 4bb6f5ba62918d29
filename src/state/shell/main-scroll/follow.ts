/** Where a drag began: the list's offset, and how far the header had slid away by then. */
export interface DragStart {
  offset: number
  mode: number
}

/** The header slides with the finger: its own height of travel moves it in or out. */
export function followingMode(start: DragStart, offset: number, headerHeight: number): number {
  'worklet'
  return Math.min(1, Math.max(0, start.mode + (offset - start.offset) / headerHeight))
}

/** Whether the header rests hidden once the list has come to rest. */
export function restsHidden(
  start: DragStart,
  offset: number,
  mode: number,
  headerHeight: number,
): boolean {
  'worklet'
  if (offset < headerHeight) return false
  return offset > start.offset || mode >= 0.5
}
