import {registerAccountReset} from '@/base/account-scope'
import type {ProgressReport} from '@/lib/library/api/types'

const WINDOW_MS = 5000

/** What was read is told to nobody but the account that read it. */
const drops = new Set<() => void>()
registerAccountReset('reading progress', () => {
  for (const drop of drops) drop()
})

/** Both as one: where one is now, and all the time since. What was finished stays so. */
export function joined(before: ProgressReport | undefined, report: ProgressReport): ProgressReport {
  const isCompleted = report.isCompleted ?? before?.isCompleted
  return {
    ...report,
    timeSpentSec: (before?.timeSpentSec ?? 0) + report.timeSpentSec,
    ...(isCompleted && {isCompleted}),
  }
}

/** Joins what is read within five seconds into one report. */
export function createProgressSaver(send: (report: ProgressReport) => void) {
  let pending: ProgressReport | undefined
  let timer: ReturnType<typeof setTimeout> | undefined

  const drop = () => {
    clearTimeout(timer)
    timer = undefined
    pending = undefined
    drops.delete(drop)
  }
  const flush = () => {
    const report = pending
    drop()
    if (report) send(report)
  }
  return {
    save(report: ProgressReport) {
      const isSame = pending?.documentSlug === report.documentSlug
      pending = joined(isSame ? pending : undefined, report)
      drops.add(drop)
      timer ??= setTimeout(flush, WINDOW_MS)
    },
    flush,
  }
}
