import {clamp} from '@/base/between'

/** The stretch of a line's clock in which one word comes in; the next one starts as it ends. */
export const WORD_SPAN = 0.5

/** How much of a stroke is drawn, from 0 to 1. It sets off fast and comes to rest. */
export function drawnShare(t: number, t0: number, dur: number): number {
  'worklet'
  return 1 - (1 - clamp((t - t0) / dur)) ** 2
}

/** The dashes that show the first part of a stroke and nothing of the next dash. */
export function strokeAt(share: number, len: number, width: number) {
  'worklet'
  return {
    strokeDasharray: [len, len + 4 * width],
    strokeDashoffset: len * (1 - share),
    strokeOpacity: share > 0 ? 1 : 0,
  }
}

/** A word of a line: how far it is in, and how it goes with the line as `out` grows to 1. */
export function wordAt(reveal: number, at: number, out: number, rise: number) {
  'worklet'
  const r = clamp((reveal - at * WORD_SPAN) / WORD_SPAN)
  return {
    opacity: r * (1 - out),
    shift: (1 - r) * rise - out * rise * 0.4,
    blur: (1 - r) * 16 + out * 14,
  }
}
