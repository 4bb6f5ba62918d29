import {createSerial} from '@/base/serial'
import {saveReadingProgress} from '@/lib/library/api/requests'
import type {ProgressReport} from '@/lib/library/api/types'
import {sendOrKeep, waitingOf} from '@/state/outbox/outbox'
import {currentAccount} from '@/state/session/current-account'
import {readingJob} from '../reading-job'
import {joined} from './progress-saver'

/** An older place must not arrive after a newer one. */
const inLine = createSerial()

/** What is read without a network goes out later, as one with what is read next. */
export async function tellProgress(report: ProgressReport) {
  const did = currentAccount.get()?.did
  if (!did) return
  await inLine(did, async () => {
    if (currentAccount.get()?.did !== did) return
    const kept = waitingOf(did, 'reading').find(
      ({job}) => job.report.documentSlug === report.documentSlug,
    )
    const whole = joined(kept?.job.report, report)
    await sendOrKeep(did, readingJob(whole), () => saveReadingProgress(whole))
  })
}
