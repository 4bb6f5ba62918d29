import {MINUTE} from '@/base/time'

/** Each run of the app has its own moments, so that not all phones ask in the same second. */
const BEGAN = Date.now()

/**
 * A `refetchInterval` for what is kept up to date while nobody does anything. All that is asked so many minutes
 * apart is asked in the same moments: in between the phone's radio can sleep.
 */
export const together = (minutes: number) => () => untilNext(minutes * MINUTE, Date.now() - BEGAN)

/** A timer can be a moment early: what it asks for must not be asked for once more on time. */
const EARLY_MS = 5

export function untilNext(every: number, since: number) {
  const left = every - (((since % every) + every) % every)
  return left > EARLY_MS ? left : left + every
}
