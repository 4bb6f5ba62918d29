import {between} from './between'

/** Where somebody sits, in the table's own measure. */
export interface Position {
  x: number
  y: number
}

/** As loud as they are up to `near`, `floor` from `far` on, and evenly quieter on the way. */
export const ROLLOFF = {near: 0.15, far: 0.9, floor: 0.2}

const isUsable = (position: Position | undefined): position is Position =>
  Number.isFinite(position?.x) && Number.isFinite(position?.y)

/** How much of a voice reaches the other place. Without both places all of it does. */
export function proximityGain(
  a: Position | undefined,
  b: Position | undefined,
  {near, far, floor}: typeof ROLLOFF = ROLLOFF,
): number {
  if (!isUsable(a) || !isUsable(b)) return 1
  const least = between(floor)
  const distance = Math.hypot(a.x - b.x, a.y - b.y)
  if (distance <= near) return 1
  if (distance >= far || far <= near) return least
  return 1 - ((distance - near) / (far - near)) * (1 - least)
}

interface GainInput {
  volume: number
  muted: boolean
  /** The table's sound is off. */
  deafened: boolean
  proximity?: number
}

/** How loud somebody is played here, from 0 to 1. */
export const peerGain = ({volume, muted, deafened, proximity = 1}: GainInput) =>
  deafened || muted ? 0 : between(volume) * between(proximity)
