import type {WindowRect} from '@/state/handoffs/photo-flight'

const mix = (from: number, to: number, progress: number) => {
  'worklet'
  return from + (to - from) * progress
}

/** A rectangle on its way to another, as a place on the screen. */
export function rectBetween(from: WindowRect, to: WindowRect, progress: number) {
  'worklet'
  return {
    left: mix(from.x, to.x, progress),
    top: mix(from.y, to.y, progress),
    width: mix(from.width, to.width, progress),
    height: mix(from.height, to.height, progress),
  }
}

export function radiusBetween(radius: {from: number; to: number} | undefined, progress: number) {
  'worklet'
  return radius ? mix(radius.from, radius.to, progress) : 0
}

const FADE = {from: 0.35, to: 0.8}

/** The words appear once most of the ground is there for them. */
export function wordsOpacity(ground: number) {
  'worklet'
  return Math.min(1, Math.max(0, (ground - FADE.from) / (FADE.to - FADE.from)))
}
