import {ARROW_HALF_SIZE, ARROW_SIZE, MIN_EDGE_SPACE} from './constants'

export interface Rect {
  x: number
  y: number
  width: number
  height: number
}

interface Room {
  width: number
  height: number
  top: number
  bottom: number
}

/** Between the arrow's tip and the target. */
const GAP = ARROW_SIZE / 3
/** How far an arrow sticks out of its bubble: the half diagonal of the square that it is. */
const TIP = ARROW_SIZE / 1.25 - 1

/** Where a bubble stands: on the wished side of its target, or on the other if only that has room. */
export function placeBubble(
  target: Rect,
  bubble: {width: number; height: number},
  room: Room,
  wish: 'top' | 'bottom',
) {
  const away = bubble.height + TIP + GAP
  const fitsAbove = target.y - away >= room.top
  const fitsBelow = target.y + target.height + away <= room.height - room.bottom
  const above = wish === 'top' ? fitsAbove || !fitsBelow : !fitsBelow && fitsAbove
  const middle = target.x + target.width / 2
  const most = room.width - MIN_EDGE_SPACE - bubble.width
  const left = Math.max(MIN_EDGE_SPACE, Math.min(most, middle - bubble.width / 2))
  const corner = ARROW_SIZE + ARROW_HALF_SIZE
  return {
    side: above ? ('top' as const) : ('bottom' as const),
    left,
    top: above ? target.y - away : target.y + target.height + GAP + TIP,
    /** The arrow's middle, within the bubble. */
    arrow: Math.max(corner, Math.min(bubble.width - corner, middle - left)),
  }
}
