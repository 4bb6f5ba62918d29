import {clamp} from '@/base/between'
import type {ProgressReport} from '@/lib/library/api/types'

export const REPORT_INTERVAL = 400
const MOST_SECONDS = 120
const COMPLETED_ABOVE = 0.95

interface Options {
  documentSlug: string
  show(progress: number): void
  save(report: ProgressReport): void
  /** Sends what was saved. */
  flush(): void
}

/** Follows how far somebody has read, and for how long. Times are those of the clock on the wall. */
export function createReporter({documentSlug, show, save, flush}: Options) {
  let latest = 0
  let acceptedAt = Number.NEGATIVE_INFINITY
  /** Reading is counted from here on; not at all without it. */
  let countedUntil: number | undefined

  /** The seconds that were not counted yet. What is left of the last one counts with the next. */
  const credit = (now: number, from: number) => {
    const seconds = Math.max(0, Math.floor((now - from) / 1000))
    const isRegular = now >= from && seconds <= MOST_SECONDS
    countedUntil = isRegular ? from + seconds * 1000 : now
    return Math.min(seconds, MOST_SECONDS)
  }
  const saveLatest = (now: number) => {
    if (countedUntil === undefined) return
    const timeSpentSec = credit(now, countedUntil)
    const isCompleted = latest > COMPLETED_ABOVE
    save({documentSlug, scrollPct: latest, timeSpentSec, ...(isCompleted && {isCompleted})})
  }

  return {
    /** Somebody reads from there on: what is reported from now on is saved. */
    begin(fraction: number) {
      latest = clamp(fraction)
      show(latest)
      countedUntil ??= Date.now()
    },
    reportProgress(fraction: number) {
      latest = clamp(fraction)
      const now = Date.now()
      const since = now - acceptedAt
      if (since >= 0 && since < REPORT_INTERVAL) return
      acceptedAt = now
      show(latest)
      saveLatest(now)
    },
    /** Nobody reads on for now. */
    rest(fraction: number) {
      latest = clamp(fraction)
      saveLatest(Date.now())
      countedUntil = undefined
      flush()
    },
  }
}

export type Reporter = ReturnType<typeof createReporter>
