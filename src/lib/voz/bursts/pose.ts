/*
 * Works out a burst's look from its age alone: it grows past its size within 160 ms, settles by
 * 260 and fades at the end, while a ring spreads and vanishes.
 */
import {clamp} from '@/base/between'
import {BURST_FADE_AT} from './live'
import {BURST_DRIFT} from './place'

interface BurstPose {
  scale: number
  opacity: number
  rise: number
  ring: {scale: number; opacity: number}
}

/** How a burst stands so many milliseconds after it was heard. */
export function burstPose(age: number, isStill: boolean): BurstPose {
  'worklet'
  const inOut = (share: number) =>
    share < 0.5 ? 2 * share * share : 1 - 2 * (1 - share) * (1 - share)
  const out = (share: number) => 1 - (1 - share) * (1 - share)

  const fade = inOut(clamp((age - BURST_FADE_AT) / 400))
  if (isStill) {
    // The lower of fading in and fading out wins.
    const opacity = Math.min(clamp(age / 200), 1 - fade)
    return {scale: 1, opacity, rise: 0, ring: {scale: 0.6, opacity: 0}}
  }
  // This ends at 0.4 + 0.75 = 1.15, just where the settling starts, so the size doesn't jump.
  const popped = 0.4 + 0.75 * out(clamp(age / 160))
  const scale = age <= 160 ? popped : 1 + 0.15 * (1 - inOut(clamp((age - 160) / 100)))
  const ring = out(clamp(age / 450))
  return {
    scale,
    opacity: 1 - fade,
    rise: BURST_DRIFT * fade,
    ring: {scale: 0.6 + ring, opacity: 0.55 * (1 - ring)},
  }
}
