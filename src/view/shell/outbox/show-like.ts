import {recordOwnLike} from '@/state/cache/own-engagement'
import {unsentOf} from '@/state/outbox/outbox'
import {addressOf} from '@/state/outbox/records'

/** Shows a like as it was last pressed, whatever the network knows of it by now. */
export function showLike(did: string, postUri: string) {
  const last = unsentOf(did, 'record').findLast(({job}) => job.postUri === postUri)?.job
  if (last) recordOwnLike(postUri, last.record && addressOf(did, last))
}
