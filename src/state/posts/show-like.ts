import {recordOwnLike} from '@/state/cache/own-engagement'
import {unsentOf} from '@/state/outbox/outbox'
import {addressOf} from '@/state/outbox/records'
import {currentAccount} from '@/state/session/current-account'

/** Shows a like as it was last pressed, whatever the network knows of it by now. */
export function showLike(did: string, postUri: string) {
  if (currentAccount.get()?.did !== did) return
  const last = unsentOf(did, 'record').findLast(({job}) => job.postUri === postUri)?.job
  if (last) recordOwnLike(postUri, last.record && addressOf(did, last))
}

/** The same for all that wait. What was shown for a while counts less than what the network tells. */
export function showLikes(did: string) {
  for (const {job} of unsentOf(did, 'record')) showLike(did, job.postUri)
}
