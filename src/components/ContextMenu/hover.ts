import type {SharedValue} from 'react-native-reanimated'

export interface Rect {
  x: number
  y: number
  width: number
  height: number
}

export interface Hoverable {
  id: string
  rect: Rect
}

export interface Finger {
  absoluteX: number
  absoluteY: number
}

/** A finger that rests rolls by less. */
const REST = 16

/** Whether the finger has moved from where it held the control: before, it has chosen nothing. */
export function hasMoved(from: Finger, to: Finger): boolean {
  'worklet'
  return Math.hypot(to.absoluteX - from.absoluteX, to.absoluteY - from.absoluteY) > REST
}

/** The first entry under the finger, once the list has moved down by the offset. */
export function getHoveredHoverable(
  {absoluteX, absoluteY}: Finger,
  hoverables: SharedValue<Record<string, Hoverable>>,
  offset: SharedValue<number>,
): string | null {
  'worklet'
  const down = offset.get()
  for (const {id, rect} of Object.values(hoverables.get())) {
    const left = rect.x
    const top = rect.y + down
    const inside =
      absoluteX >= left &&
      absoluteX <= left + rect.width &&
      absoluteY >= top &&
      absoluteY <= top + rect.height
    if (inside) return id
  }
  return null
}

/** Between the pressed control and the list. */
export const GAP = 8

interface Room {
  height: number
  top: number
  bottom: number
}

/**
 * Where the list stands: under the pressed control, which slides up for it as far as there is room. A
 * control that is too tall for that lies partly under the list.
 */
export function placeList(control: Rect, list: number, {height, top, bottom}: Room) {
  const end = height - bottom - GAP
  const under = control.y + control.height + GAP
  const over = Math.max(0, under + list - end)
  const slide = Math.min(over, Math.max(0, control.y - top - GAP))
  return {translation: -slide, top: Math.max(top + GAP, Math.min(under - slide, end - list))}
}
