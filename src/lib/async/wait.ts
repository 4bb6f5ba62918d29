import {pause} from '@/base/pause'

export const timeout = pause

/** Gives a step a minimum duration, so that what is shown meanwhile does not flash by. */
export async function wait<T>(ms: number, promise: Promise<T>): Promise<T> {
  const [value] = await Promise.all([promise, timeout(ms)])
  return value
}
