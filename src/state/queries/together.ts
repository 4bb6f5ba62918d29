import {focusManager} from '@tanstack/react-query'
import {MINUTE} from '@/base/time'
import {queryClient} from './client'

/** Each run of the app has its own moments, so that not all phones ask in the same second. */
const BEGAN = Date.now()

/** For a query: no timer at all. */
const NEVER = Number.POSITIVE_INFINITY

/**
 * A `refetchInterval` for what is kept up to date while nobody does anything. All that is asked so many minutes
 * apart is asked in the same moments: in between, and in a pocket, the phone can sleep.
 */
export const together = (minutes: number) => () =>
  focusManager.isFocused() ? untilNext(minutes * MINUTE, Date.now() - BEGAN) : NEVER

/** A query sets its timer when something becomes of it: leaving the app, and coming back, has to be told. */
focusManager.subscribe(() => {
  for (const {observers} of queryClient.getQueryCache().getAll()) {
    for (const observer of observers) observer.setOptions(observer.options)
  }
})

/** A timer can be a moment early: what it asks for must not be asked for once more on time. */
const EARLY_MS = 5

export function untilNext(every: number, since: number) {
  const left = every - (((since % every) + every) % every)
  return left > EARLY_MS ? left : left + every
}
