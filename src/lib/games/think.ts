import {nextFrame} from '@/base/after-frame'

/** Decides at once. */
export function toEnd<T>(thinking: Generator<void, T>): T {
  for (;;) {
    const {done, value} = thinking.next()
    if (done) return value
  }
}

/** A few frames: touches and motion go on meanwhile. */
const SLICE_MS = 8

/** Decides the same between the frames. Undefined when nobody waits for it any more. */
export async function inFrames<T>(
  thinking: Generator<void, T>,
  isWanted: () => boolean,
  now: () => number = () => performance.now(),
): Promise<T | undefined> {
  for (;;) {
    await nextFrame()
    if (!isWanted()) return undefined
    const end = now() + SLICE_MS
    do {
      const {done, value} = thinking.next()
      if (done) return value
    } while (now() < end)
  }
}
