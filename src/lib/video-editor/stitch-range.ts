import {clamp} from '@/base/between'
import {LONGEST_STITCH_MS, SHORTEST_STITCH_MS} from './limits'

/** A part of a video, in milliseconds. */
export interface Range {
  startMs: number
  endMs: number
}

/** What of a range a finger has: one of its ends, or all of it. */
export type RangePart = 'start' | 'end' | 'whole'

const FIRST_MS = 10_000

export const firstRange = (lengthMs: number): Range => ({
  startMs: 0,
  endMs: Math.min(lengthMs, FIRST_MS),
})

/** The range after a part of it was moved, as long as a stitch can be, and inside the video. */
export function moveRange(
  {startMs, endMs}: Range,
  part: RangePart,
  byMs: number,
  lengthMs: number,
): Range {
  'worklet'
  const shortest = Math.min(SHORTEST_STITCH_MS, lengthMs)
  if (part === 'start') {
    const start = clamp(startMs + byMs, Math.max(0, endMs - LONGEST_STITCH_MS), endMs - shortest)
    return {startMs: start, endMs}
  }
  if (part === 'end') {
    const end = clamp(
      endMs + byMs,
      startMs + shortest,
      Math.min(lengthMs, startMs + LONGEST_STITCH_MS),
    )
    return {startMs, endMs: end}
  }
  const start = clamp(startMs + byMs, 0, lengthMs - (endMs - startMs))
  return {startMs: start, endMs: start + endMs - startMs}
}
