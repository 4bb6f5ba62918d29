/** How far or how fast a finger must have gone for the card to follow it for good. */
const FAR = 60
const FAST = 700

type DragEnd = 'grow' | 'shrink' | 'leave' | 'settle'

/** What a drag asks for when the finger lifts; distance and velocity are negative upwards. */
export function dragEnd(distance: number, velocity: number, grown: number): DragEnd {
  'worklet'
  if (distance < -FAR || velocity < -FAST) return 'grow'
  if (distance > FAR || velocity > FAST) return grown > 0.5 ? 'shrink' : 'leave'
  return 'settle'
}

interface Room {
  /** The card's height at rest and when it is grown. */
  low: number
  high: number
  /** The most that the window has room for. */
  full: number
  keyboard: number
}

/** A pull beyond the end gives way less and less, and never more than this. */
const GIVE = 48

const rubber = (over: number) => {
  'worklet'
  return GIVE * (1 - 1 / (over / (2 * GIVE) + 1))
}

/**
 * Where the card stands: its height, and how far it lies below its place (above it, when negative).
 * Upwards it grows as far as there is room, downwards it sinks once it is at rest.
 */
export function layCard(room: Room, grown: number, drag: number) {
  'worklet'
  const low = Math.min(room.full, room.low + room.keyboard)
  const high = Math.max(low, Math.min(room.full, room.high + room.keyboard))
  const wanted = low + (high - low) * grown - drag
  if (wanted < low) return {height: low, shift: low - wanted}
  if (wanted > high) return {height: high, shift: -rubber(wanted - high)}
  return {height: wanted, shift: 0}
}

/** How long the rest of a way takes so that the card goes on as fast as the finger left it. */
export function settleTime(distance: number, velocity: number): number {
  'worklet'
  const pace = Math.abs(velocity)
  // An ease-out cubic starts three times as fast as its average.
  const time = pace > 0 ? (3000 * Math.abs(distance)) / pace : 320
  return Math.min(320, Math.max(180, time))
}
