import type {ProgressReport} from '@/lib/library/api/types'
import {registerJob} from '@/state/outbox/jobs'

/** How far somebody has read in a text of the library. */
interface ReadingJob {
  kind: 'reading'
  report: ProgressReport
}

declare module '@/state/outbox/jobs' {
  interface Jobs {
    reading: ReadingJob
  }
}

registerJob('reading', {line: 'own', about: ({report}) => report.documentSlug})

export const readingJob = (report: ProgressReport): ReadingJob => ({kind: 'reading', report})
