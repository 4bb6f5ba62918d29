import type {Any} from '../engine/realm'

interface Size {
  width: number
  height: number
}

/** How a view is moved and made larger, from its middle. Turns are left out. */
export function moveOf(transform: Any, {width, height}: Size) {
  const move = {x: 0, y: 0, wide: 1, high: 1}
  if (!Array.isArray(transform)) return move
  const part = (value: Any, of: number) =>
    String(value).endsWith('%') ? (Number.parseFloat(value) / 100) * of : Number(value)
  for (const one of transform) {
    for (const [name, value] of Object.entries(one) as [string, Any][]) {
      if (name === 'translateX') move.x += part(value, width) * move.wide
      if (name === 'translateY') move.y += part(value, height) * move.high
      if (name === 'scale' || name === 'scaleX') move.wide *= value
      if (name === 'scale' || name === 'scaleY') move.high *= value
    }
  }
  return move
}
